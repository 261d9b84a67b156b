#pragma once

class Weapon;

// How a person drives the mortar that shoots only at what flies near it.
int key_to_steer(const Weapon& mortar);  // 0: it stands well
bool many_fly();                         // more than it can shoot down before they land
