#pragma once

class Cell;
class Picking;

bool may_place(const Cell& cell, const Picking& hand);  // the card in it; a machine there may have to make way
int upgrade_base(double card);                          // the card whose machine it is built on; 0: it is no upgrade
