#pragma once

// Games of their own, in which some fighters follow other rules.
bool player_sends_monsters();  // against machines that stand there already
bool player_strikes();         // with a mallet, against which nothing hides anybody
bool one_machine_steered();    // all that the player has: the keys move it over the field
