#pragma once

class Picking;

// The pickaxe, the drive hand and the star shard work on the machine under the mouse: it lights up, a press uses them.
void use_tool(const Picking& hand);
