#pragma once

// A call from a folder to one above it, which it can't name. The lower one declares it, the higher one answers:
//   inline constinit Hook<void(double force)> wind_blows;                     // level/hooks.h
//   const bool answered = hook::wind_blows.answer([](double force) { ... });  // combat/forces.cpp
// Without an answer it does nothing and gives an empty result.
template <typename Call>
class Hook;

template <typename Result, typename... Arguments>
class Hook<Result(Arguments...)> {
 public:
  using Function = Result (*)(Arguments...);
  bool answer(Function function) {
    function_ = function;
    return true;
  }
  explicit operator bool() const { return function_ != nullptr; }
  Result operator()(Arguments... arguments) const { return function_ ? function_(arguments...) : Result(); }

 private:
  Function function_ = nullptr;
};
