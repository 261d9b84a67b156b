#pragma once
#include "assets.h"
#include "button.h"

// The small buttons of a running level.
class BattleButton : public Button {
 public:
  void create() override;
  void draw() override;

 protected:
  void update() override;  // held while there is something else to attend to
  virtual void take_place() = 0;
};

// Whether the music changes between the parts of a level. A click on it switches that on, any other click off.
class MusicButton : public BattleButton {
 public:
  bool music_in_parts = false;
  FIELDS(BattleButton, music_in_parts)

  void create() override;
  void pressed_anywhere(MouseButton button) override;
  void pressed(MouseButton button) override;

 protected:
  void take_place() override;
  ButtonCaption caption() const override;

 private:
  void set(bool on);
};

// Speeds the game up until the next click elsewhere.
class SpeedButton : public BattleButton {
 public:
  bool fast = false;
  FIELDS(BattleButton, fast)

  void step() override;
  void pressed_anywhere(MouseButton button) override;
  void pressed(MouseButton button) override;
  void draw() override;
  void clean_up() override;

 protected:
  void take_place() override;
  ButtonCaption caption() const override { return {}; }
};

// While it stands there no wave comes.
class StartButton : public BattleButton {
 protected:
  void take_place() override { x = 608, y = 560; }
  void pressed(MouseButton button) override;
  ButtonCaption caption() const override { return {"一起摇滚吧"}; }
};

// While cards are chosen: to the store or the almanac, as far as they have been found. The level starts anew then, so
// they are gone once a round has been won.
class AsideButton : public BattleButton {
 public:
  void step() override;
  void pressed(MouseButton button) override;

 protected:
  void update() override;
  void take_place() override;
  ButtonCaption caption() const override;

 private:
  bool to_store() const { return is(kind::ChooserStoreButton); }
  RoomId room() const { return to_store() ? roomStore : roomAlmanac; }
};
