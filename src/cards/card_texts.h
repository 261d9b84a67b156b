#pragma once
#include <string>

// What the player reads about a card.
std::string card_get_name(double card);
std::string card_get_tooltips(double card);
std::string card_get_extra(double card);  // the machine that an upgrade is built on; mostly empty
std::string card_get_tips(double card);   // why it is no good choice for this level; mostly empty
bool card_get_dark(double card);          // darkened in the choice, for the same reasons
