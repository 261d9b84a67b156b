// They raise walls of bones before themselves and in the rows beside them (bone_walls.cpp).
#include "monsters/calls.h"
#include "monsters/kinds.h"

// Both casters below share this row and differ only in the wall they pass. The first wait has
// equal ends, 150 and 150, and so no spread; later ones lie between 350 and 500. With a height of
// -80 the wall starts below the ground.
static CallRow raising(MonsterId wall) {
  return {.first = {150, 150},
          .then = {350, 500},
          .cast = 30,
          .rest = 12,
          .called = {{wall}},
          .rows = CallRow::FurtherOnHardest,
          .ahead = 80,
          .height = -80,
          .in_time_stop = true,
          .spell = {sndBone1, sndDeathBoneWall, sndBoneRise1}};
}

static const MonsterKind necromancer{{"Necromancer", &kind::Enemy, make<Humanoid>, {.sprite = sprNecromancer}},
                                     {.hp = 500,
                                      .speed = -2.0 / 3,
                                      .material = Material::Bone,
                                      .fall_resistance = 8848,
                                      .abilities = {with<Calls>(raising(MonsterId::BoneWall))},
                                      .cries = sounds::skeleton_cries}};
// The same calls as the necromancer with another wall. The light's .up is 1 / 1.18, about 0.85;
// the decimal in the divisor keeps it a fraction.
static const MonsterKind evil_mage{{"EvilMage", &kind::Enemy, make<Humanoid>, {.sprite = sprEvilMage}},
                                   {.hp = 600,
                                    .speed = -2.0 / 3,
                                    .material = Material::Bone,
                                    .fire_resistance = true,
                                    .fall_resistance = 8848,
                                    .abilities = {with<Calls>(raising(MonsterId::WitherBoneWall))},
                                    .light = {.size = 10, .colour = colour::blue, .ahead = -5, .up = 1 / 1.18},
                                    .cries = sounds::wither_skeleton_cries}};
