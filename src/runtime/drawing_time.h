#pragma once

// Without a graphics card the processor draws, and in a large window a battle would come late on an old one. There the
// picture stays as small as the game's own, and is enlarged when it is shown.
namespace drawing_time {
bool take();                   // looks once, for a few milliseconds; false: often enough
void settle();                 // from now on `allows` goes by what was found
bool allows(double scale);     // so many pixels to one of the game's, even in a full battle
inline double of_a_layer = 0;  // seconds for one picture over 800 x 600; next to nothing with a graphics card
}  // namespace drawing_time
