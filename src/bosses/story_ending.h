#pragma once

// Some bosses close a chapter. The first time the story goes on with a talk and there is no other reward.
bool ends_story();  // not yet told on this level
void end_story();   // what the win brings, and the end of the player's part
