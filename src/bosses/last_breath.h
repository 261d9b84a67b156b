#pragma once

// A boss who goes down takes his monsters along, and mostly all others as well.
void kill_monsters();
void kill_monsters(int side);
