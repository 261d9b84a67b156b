#pragma once

// Coffins, statues, spawners and racks come to free cells of the field: round a mean column, in any row, and fewer of
// them the more there are.
void summon_coffin(double column, double spread, int count);
void summon_gargoyle_statue(double column, double spread, int count);
void summon_spawner(double column, double spread, int count);
void summon_weapon_rack(double column, double spread, int count);
void summon_monk(double column, double spread, int count);
void summon_selfexplode(double column, double spread, int count, int side);  // on the side of who calls them
