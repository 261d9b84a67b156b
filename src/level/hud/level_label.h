#pragma once
class LevelMain;

// The lettering of a battle: which level this is, and how hard.
void draw_lettering(const LevelMain& level);
