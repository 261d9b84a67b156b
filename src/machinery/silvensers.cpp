/*
 * Describes two machines purely as data for RowShooter: shots feed its fire(), while rings and
 * ring_shot feed the volley that act() releases for a star shard.
 */
#include "kinds.h"
#include "projectiles/kinds.h"
#include "row_shooter.h"

// Throwers of silver and of ice. A star shard brings their shots in from all sides.

const ShooterKind silvenser{{{"Silvenser", &kind::Machine, make<RowShooter>, {.sprite = sprSilvenser}}},
                            {.reload = 34,
                             .shots = {{.projectile = &kind::Knife, .damage = 30, .infinite_pierce = true}},
                             .post = sprIronPillar,
                             .head = sprSilvenserHead,
                             .rings = 3,
                             .ring_shot = {.projectile = &kind::Knife, .damage = 40, .infinite_pierce = true}}};
// The object behind this reference has to be a ShooterKind, because RowShooter::shooter() casts
// the kind back to one.
const MachineKind& kind::Silvenser = silvenser;

// The usual arrow comes first and the freezing bolt is the rarer one. Four rings of 120 make 480
// bolts, against 360 knives above.
const ShooterKind real_silvenser{
    {{"RealSilvenser", &kind::Machine, make<RowShooter>, {.sprite = sprRealSilvenser}},
     {.glow = {.size = 40, .colour = colour::blue, .while_unable = true}}},
    {.reload = 20,
     .shots = {{.projectile = &kind::IceArrow, .damage = 30},
               {.projectile = &kind::IceBolt, .damage = 30, .freezing = true, .one_in = 7}},
     .post = sprIronPillar,
     .head = sprSilvenserHead2,
     .rings = 4,
     .ring_shot = {.projectile = &kind::IceBolt, .damage = 20, .freezing = true}}};
const MachineKind& kind::RealSilvenser = real_silvenser;
