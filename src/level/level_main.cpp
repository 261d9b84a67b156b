/*
 * Defines the kind by which level_main() finds the controller.
 */
#include "level_main.h"

const Kind kind::LevelMain{"LevelMain", nullptr, make<::LevelMain>};
