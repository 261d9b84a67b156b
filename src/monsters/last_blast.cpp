/*
 * Deals the blasts one by one as separate hits, shows them as a single explosion and removes the
 * body at once, so that it doesn't lie there dying.
 */
#include "last_blast.h"

#include "combat/bursts.h"
#include "combat/factories.h"
#include "level/level_table.h"

void blow_up(Humanoid& killed, const LastBlastRow& blast) {
  const double middle = killed.middle();
  for (int left = situation().difficulty == difficulty::hardest ? blast.on_hardest : blast.blasts; left > 0; --left)
    explode({killed.x, middle, killed.z, killed.party, blast.radius}, blast.damage);
  burst_explosion(killed.x, middle, blast.radius, 64, 64);
  killed.remove();
}
