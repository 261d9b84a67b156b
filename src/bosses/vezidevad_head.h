#pragma once
#include "combat/boss.h"

// The castle's lady fights with her head alone: it flies off, becomes one for each row, and sweeps lasers over them.
// Nothing harms the heads; they fall when she falls.
extern const BossKind vezidevad;
void throw_vezidevad_head(const Boss& lady, double x, double height, double angle, bool second);
