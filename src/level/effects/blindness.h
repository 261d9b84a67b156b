#pragma once

// A veil before the player's eyes hides the numbers of the interface.
bool is_blinded();
