#pragma once
#include <map>
#include <string>
#include <string_view>

#include "runtime/fields.h"

class Instance;

// What a script can ask of the running game:
//   Zombie[0].hp   Zombie[-1].x   LevelMain.energy   it.alarm[2]   global.Difficulty
//   exists(Zombie)   count(Zombie)   frame   room   pointer   names given by `let`   numbers   "texts"
//   + - * /   == != < <= > >=   and or not   ( )   near(A, B, TOLERANCE)
// Errors are std::runtime_error with a sentence for the writer of the script.
struct Context {
  std::map<std::string, Value> names;  // given by `let`
  InstanceId it;                       // the newest instance made by the script
  int64_t frame = 0;                   // since the script began
};
Value evaluate(std::string_view text, const Context& context);
bool holds(const Value& value);

// "Zombie[0].hp", "global.Difficulty", "it.alarm[2]": sets it to the value.
void assign(std::string_view target, const Value& value, const Context& context);
// "Zombie[0]", "Zombie", "it": throws when there is none.
Instance& find_one(std::string_view text, const Context& context);
