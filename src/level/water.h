#pragma once

// How far the waves of the room's pools lift what floats at x; 0 without a pool.
double water_bob(double x);
