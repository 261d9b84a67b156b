#pragma once

class Cell;
class Picking;

bool may_place(const Cell& cell, const Picking& hand);  // the card in it; a machine there may have to make way
