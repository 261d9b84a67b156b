#pragma once

void open_options(double depth = -1000);  // the settings, from the main menu or a map
