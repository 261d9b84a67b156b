#include "short_circuit.h"

#include "assets.h"
#include "runtime/sound.h"
#include "weapon.h"

void short_circuit(Weapon& machine) {
  machine.charged = true;
  if (!machine.mechanical || machine.electric || machine.shorted) return;
  machine.shorted = true;
  machine.shorted_timer = 240;
  if (!sound_is_playing(sndPowerOff)) sound_play(sndPowerOff, {.priority = 10});
}
