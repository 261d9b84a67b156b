#pragma once

double satellite_blast();  // how far one reaches that bursts on the ground
