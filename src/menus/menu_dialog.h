#pragma once

void open_menu();                         // of the level that is played
void open_options(double depth = -1000);  // the settings, from the main menu or a map
