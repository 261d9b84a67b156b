#pragma once
#include "bullet.h"
#include "enemy.h"
#include "machine.h"

// How things come to the field. `z` is a ground line: that of row r is row_ground(r).
double row_ground(int row);  // where monsters of that row walk

// A monster that walks at once, on the monsters' side unless told otherwise. nullptr for what is no type.
Enemy* enemy_create(double x, double z, MonsterId type, int side = 1 - global::OwnParty);

// What cards place on the cell at a point.
Machine& machine_create(double x, double z, const Kind& machine);
Enemy* monster_card_create(double x, double z, MonsterId type);

Bullet& bullet_create(double x, double z, double height, const Kind& kind, double damage, double xspeed,
                      double yspeed = 0, double zspeed = 0, int side = global::OwnParty);
// Hurts all round the struck one, unless that is hard.
bool damage_sputter(Bullet& bullet, const Combatant* struck, double damage, DamageType type);

// Blasts: explosions.cpp. `y` is the point on the screen: z - y is its height.
struct Blast {
  double x, y, z;
  int side = global::OwnParty;  // whose blast it is: the others are hurt
  double radius = 0;
};
enum class BlastSides { Others, Both };
bool in_blast(const Combatant& candidate, const Blast& blast, BlastSides sides = BlastSides::Others);
void explode(const Blast& blast, double damage, DamageType type = DamageType::Plain,
             DeathReason reason = DeathReason::Ordinary);
// Withers all of both sides; hurts only bosses.
void explode_withering(const Blast& blast, double damage, DamageType type, DeathReason reason, double wither_time);

// What falls to the ground
FieldObject& item_create(double x, double z, double height, KindName item);
void star_shard_create(double x, double y);
void reward_item_create(double x, double z, double height, bool certain);
void enemy_drop_item(Enemy& monster);
Instance* enemy_drop_armour(double x, double y, double depth, double xscale, double yscale, int armour_type);
