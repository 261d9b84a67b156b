#pragma once

// What the random level rolls for itself. All 0 on every other level.
struct RandomLevel {
  double rolled_waves = 0, rolled_waves_to_flag = 0, rolled_growth = 0;
  double rolled_saucers = 0, rolled_slime_saucers = 0, rolled_blindness = 0, rolled_coffins = 0, rolled_fog = 0,
         rolled_spawners = 0, rolled_satellites = 0, rolled_thunder = 0, rolled_rain = 0, rolled_darkness = 0,
         rolled_racks = 0, rolled_chaos = 0, rolled_yard = 0, rolled_lava_hall = 0, rolled_inner_hall = 0,
         rolled_pirates = 0, rolled_gargoyles = 0;  // hazards
  double chaos = 0;                                 // shown on the field
};

// Rolls the waves and hazards of the random level, and how chaotic they are together.
RandomLevel roll_random_level(int difficulty);
double chaos_of(const RandomLevel& level);
