#pragma once
#include <epoxy/gl.h>

#include <array>
#include <cstdint>
#include <span>

#include "canvas.h"

// Shaders that only change colours are worked out for each triangle, as a colour laid over the picture, so that they
// cost no call of their own.
struct Wash {
  std::array<uint8_t, 4> colour{0, 0, 0, 255};  // red, green, blue added; how much of the picture stays
  bool as_light = false;                        // the picture's own light and shade stay in what is added
};
bool is_wash(Shader shader);
Wash make_wash(Shader shader, std::span<const float> values);

// Moves a point of a picture that swells and shrinks.
Point expand(std::span<const float> values, double x, double y);

struct Program {
  GLuint id = 0;
  GLint target_size = -1, values = -1, seconds = -1, density = -1;
};
const Program& program(Shader shader, bool textured);  // made when first used
const Program& tinting_program();                      // for pictures in a tint or as light: nearly all
void forget_programs();
