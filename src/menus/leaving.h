#pragma once

void leave_level();         // for the map; a battle that has begun is saved first
void resume_saved_level();  // the answer to the question of a saved level
