#pragma once

// A driver translates each combination of shader, blending and kind of texture when something is first drawn with it.
// Without a graphics card that takes 20 ms and more, so it is done ahead, one a frame, while the first screens are
// shown: no battle has to stop for it. Then the fonts are opened, and the drawing is timed.
bool warm_up_one_more();  // false: all is done
