/*
 * Charges the machine first, whatever it is; the early return then keeps a running timer from
 * being restarted.
 */
#include "short_circuit.h"

#include "assets.h"
#include "machine.h"
#include "runtime/sound.h"

void short_circuit(Machine& machine) {
  machine.charged = true;
  if (!machine.mechanical || machine.electric || machine.shorted) return;
  machine.shorted = true;
  machine.shorted_timer = 240;
  if (!sound_is_playing(sndPowerOff)) sound_play(sndPowerOff, {.priority = 10});
}
