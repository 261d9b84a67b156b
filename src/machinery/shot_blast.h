#pragma once
#include "combat/machine.h"

// Every shot of its side bursts where it flies, with three times its strength, and flies on. Where there is none the
// machine itself does.
void burst_all_shots(const Machine& machine);
