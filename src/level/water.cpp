/*
 * Gives a lift of 0 for every x it is asked about.
 */
#include "water.h"

double water_bob(double) { return 0; }
