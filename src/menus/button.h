#pragma once
#include <string>

#include "kinds.h"

// What a press on a button does: see ButtonAction below.
enum class ButtonType {
  Yes,  // the answers to a question
  No,
  Close,
  RestartRoom,
  Back,  // to `return_room`
  Resume,
  OpenMenu,
  AskToRestart,
  StartBattle,
  CloseMenu,
  SwitchPlayer,
  RenamePlayer,
  AskToDeletePlayer,
  PutLetterAway,
  ResumeSavedLevel,
  ChangeOption,  // `option`
  MoreOptions,
  EndTurn,
  ViewField,
  Own = 20,  // a class of its own knows
};

enum class Setting { None, InstantActivation, Lighting, FullScreen, DynamicEffects, Difficulty };

// What some of them need to know.
struct ButtonExtra {
  RoomId return_room;
  Setting option = Setting::None;
  bool in_level = false;  // leaves a battle that is still going on
};

struct ButtonCaption {
  std::string text;
  Colour colour = colour::white;
  double outline = 0;
};

class Button : public Instance, public ButtonExtra {
 public:
  Ref<Instance> owner;  // its owner: the button goes with it
  ButtonType type = ButtonType::Own;
  std::string text;
  bool on_hold = false;  // held by its owner or by a window in front of it
  bool greyed = false;
  bool clickable = false;  // neither of the two

  FIELDS(Instance, owner, type, text, return_room, option, in_level, on_hold, greyed, clickable)

  void create() override { image_speed = 0; }
  void step() override;
  void pressed(MouseButton button) override;
  void draw() override;
  Pointer pointer_on_it() const override { return clickable ? Pointer::Hand : Pointer::Arrow; }

 protected:
  // As the action of its type says; buttons with a class of their own say it themselves.
  virtual void act();
  virtual void update();  // in every frame: greys it, moves it
  virtual ButtonCaption caption() const;
  void draw_caption() const;  // in its middle
};

// Gives a type its meaning, once, in the folder that knows how to do it:
//   const ButtonAction restart{ButtonType::RestartRoom, [](Button&) { world().restart_room(); }};
struct ButtonAction {
  ButtonAction(ButtonType type, void (*act)(Button&), void (*update)(Button&) = nullptr,
               ButtonCaption (*caption)(const Button&) = nullptr);

  void (*const act)(Button&);
  void (*const update)(Button&);
  ButtonCaption (*const caption)(const Button&);
};

// Without an owner (nullptr) it stays until the room is left.
Button& button_create(double x, double y, const Kind& kind, const Instance* owner, double depth, ButtonType type,
                      const std::string& text, const ButtonExtra& extra = {});
