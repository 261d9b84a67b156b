#pragma once

// Holes in the air, from each of which one monster steps. The level decides who.
void open_nightmare_portal(double x, int row);
void open_nightmare_portals(int count);  // in the right half; the first three in different columns
