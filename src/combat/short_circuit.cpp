#include "short_circuit.h"

#include "assets.h"
#include "runtime/sound.h"
#include "weapon.h"

void short_circuit(Weapon& machine) {
  machine.charged = true;
  if (!machine.Mech || machine.pro_electricity || machine.shorted) return;
  machine.shorted = true;
  machine.shortCD = 240;
  if (!sound_is_playing(sndPowerOff)) sound_play(sndPowerOff, {.priority = 10});
}
