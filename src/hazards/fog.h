#pragma once
#include "level/field/position.h"
#include "level/level_table.h"

// Hides a cell from the player, from nobody else. Light thins it.
class Fog : public FieldObject {
 public:
  int invisible = 0;  // frames for which it still thins; lamps write 1 in every frame
  int row = 0;
  FIELDS(FieldObject, invisible, row)

  void create() override;
  void step() override;
};
inline constexpr OnLevels wiped_by_hand{15.49_lv};  // where no lamp helps against it
