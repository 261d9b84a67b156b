/*
 * Holds a drawing function with an empty body: calling it changes nothing.
 */
#include "level_name.h"

#include "core/game_state.h"
#include "core/progress.h"
#include "core/texts.h"
#include "enemy_controller.h"
#include "named_kind.h"
#include "phases.h"
#include "runtime/canvas.h"
#include "runtime/random.h"

void draw_level_name(const LevelMain&) {}
