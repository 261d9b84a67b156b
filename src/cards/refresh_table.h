#pragma once

double refreshed_card(double card);  // what a boss turns it into; itself where he only empties the hand
