#pragma once
#include "pieces.h"

void chess_deal_damage(Chess& receiver, int damage);
void chess_destroy(Familiar& familiar);
void familiar_detect_place(Familiar& familiar);  // a mine under it goes off
double chess_blast_radius(const Chess& bomb);
