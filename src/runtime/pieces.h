#pragma once
#include "sheets.h"

// Rectangles and strips of a picture, from a sheet or a surface.

// All that a target holds. It is shown as it stands now, whatever is drawn into it later.
SheetFrame whole(Target& target);
// Placed so that the picture's point `from` comes to (x, y), about which it scales and turns.
void draw_piece(const SheetFrame& frame, const Box& piece, Point from, double x, double y, const Look& look);
void draw_picture_strip(const SheetFrame& frame, double width, double height, std::span<const Vertex> vertices);
