#pragma once

class Combatant;

// Drags monsters and shots together over a fighter: all at once, or in a vortex that lasts so many frames.
void gravitate(const Combatant& below, double vortex = 0);
int carcasses_held();  // lumps of a giant in the sphere that has caught most of them
