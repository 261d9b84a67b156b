#pragma once
#include <vector>

class Cell;
class Enemy;
class Machine;

// What a person who knows the machines sees at a glance: where a card does the most good, and who deserves a star
// shard.
namespace tactics {
bool makes_sense(const Cell& cell, int card);   // it may lie there, and will last
bool asks_for_pad(const Cell& cell, int card);  // it would, were there a lily pad on the water
bool fights(int card);                          // again and again, unlike a bomb
bool is_wall(int card);
bool lasts(int card);                          // no bomb, nor what acts at once
const Cell* cell_for_wall(int row, int card);  // right before the monsters of the row; nullptr: too late
std::vector<int> rows_by_need(int card);       // the most urgent first
bool answers(int card, const Enemy& monster);  // it would aim at it
std::vector<const Enemy*> unanswered();        // of each row the nearest who is well on his way and whom nobody fights
bool monsters_outnumber(int row);              // those of the player there
const Machine* dispensable_producer(int row);  // nullptr: what it makes is still needed
Cell* best_cell_for_bomb(double card);         // nullptr: nobody wastes it now
const Cell* middle_of_crowd();                 // nullptr: there is none
double health_here();                          // of the monsters, but for those beside a burning bomb
const Machine* hungriest_machine(bool hands_are_full);
const Machine* machine_to_feed(int card);  // of these machines one that can take a star shard
}  // namespace tactics
