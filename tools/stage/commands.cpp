/*
 * Gives the scripts of the stage their vocabulary: a table from a command's name to its usage, its
 * description and the function that does it. Each function gets the script and the words after the
 * name, turns them into numbers, names or expressions with the helpers at the top, and hands the
 * work to levels, fights, Player, input or report. Commands affect later ones through the script,
 * its context, and the world and input of the running game. A command that can't do its work
 * throws std::runtime_error.
 */
#include <charconv>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <stdexcept>

#include "fights.h"
#include "first_room.h"
#include "levels.h"
#include "mouse.h"
#include "report.h"
#include "runtime/canvas.h"
#include "runtime/clock.h"
#include "runtime/input.h"
#include "runtime/random.h"
#include "runtime/window.h"
#include "runtime/world.h"
#include "script.h"

namespace {

using Words = std::vector<std::string>;

// Handlers fetch a required word through this, so that a short line ends in a message and not in a
// read past the end. Once it has returned, words[index] may be used directly.
const std::string& word(const Words& words, size_t index) {
  if (index >= words.size()) throw std::runtime_error("too few words");
  return words[index];
}

// Every numeric argument is itself an expression, evaluated in the script's context, so a name
// given by `let` works as well as a literal. Only one word is evaluated: an expression used here
// can't be spread over several words.
double number(Script& script, const Words& words, size_t index) {
  const Value value = evaluate(word(words, index), script.context);
  if (!value.is_number()) throw std::runtime_error("'" + words[index] + "' is no number");
  return value.number();
}

// The fallback applies only when the word is absent; a word that is there but is no number still
// throws. The cast cuts off the fraction towards zero, so 2.9 becomes 2 and -2.9 becomes -2.
int whole(Script& script, const Words& words, size_t index, int otherwise) {
  return index < words.size() ? static_cast<int>(number(script, words, index)) : otherwise;
}
int whole(Script& script, const Words& words, size_t index) { return static_cast<int>(number(script, words, index)); }

// "EXPR N": what to wait for, and how many frames at the most.
struct Wait {
  // Kept as text, not as a value, because it has to be evaluated anew while the frames run.
  std::string expression;
  int frames;
};
// The last word is the number of frames and everything from `first` up to it is the expression.
// The words a, >, 3, 600 give the expression "a > 3" and 600 frames. At least one word must be
// left for the expression, hence the check for first + 2.
Wait wait_for(Script& script, const Words& words, size_t first = 0) {
  if (words.size() < first + 2) throw std::runtime_error("too few words");
  return {join({words.begin(), words.end() - 1}, first), whole(script, words, words.size() - 1)};
}

// With no words from `first` on the result is empty and nothing throws, which is how commands with
// an optional list, such as `battle` or `plan`, see that it was left out.
std::vector<int> wholes(Script& script, const Words& words, size_t first) {
  std::vector<int> numbers;
  for (size_t i = first; i < words.size(); ++i) numbers.push_back(whole(script, words, i));
  return numbers;
}

// A path of a script counts from where the stage was called, not from the game's folder.
const std::filesystem::path called_from = std::filesystem::current_path();
// An absolute path comes out unchanged, since the / of std::filesystem drops its left side when
// the right side is absolute.
std::string outside(const std::string& path) { return called_from / path; }

MouseButton button(const std::string& name) {
  if (name == "left") return MouseButton::Left;
  if (name == "right") return MouseButton::Right;
  if (name == "middle") return MouseButton::Middle;
  throw std::runtime_error("no mouse button is called " + name);
}

// Letters and digits are their own upper-case character codes: "q" becomes 'Q' and "7" stays '7'.
// They are tried before the names and the function keys, so a lone "f" is the letter, while "f5"
// gets past both and is read as key::f(5). Anything above f12 is refused.
int key_called(const std::string& name) {
  static const std::map<std::string, int> names = {
      {"space", key::space},         {"enter", key::enter},     {"escape", key::escape},
      {"backspace", key::backspace}, {"tab", key::tab},         {"shift", key::shift},
      {"control", key::control},     {"alt", key::alt},         {"left", key::left},
      {"right", key::right},         {"up", key::up},           {"down", key::down},
      {"home", key::home},           {"end", key::end},         {"insert", key::insert},
      {"delete", key::del},          {"page_up", key::page_up}, {"page_down", key::page_down},
      {"menu", key::menu},           {"`", key::backquote}};
  if (name.size() == 1 && std::isalnum(static_cast<unsigned char>(name[0]))) return std::toupper(name[0]);
  if (const auto found = names.find(name); found != names.end()) return found->second;
  int n = 0;
  if (name[0] == 'f' && std::from_chars(name.data() + 1, name.data() + name.size(), n).ec == std::errc() && n <= 12)
    return key::f(n);
  throw std::runtime_error("no key is called " + name);
}

// Exactly two words are taken as coordinates; otherwise the first word has to name an instance. So
// an instance must be written as one word, like Card[0], without a space before the bracket.
void point(Script& script, const Words& words) {
  if (words.size() == 2) input::move_to(number(script, words, 0), number(script, words, 1));
  else levels::point_at(script, find_one(word(words, 0), script.context));
}

void fix_date(const Words& words) {
  Moment moment;
  if (std::sscanf(word(words, 0).c_str(), "%d-%d-%d", &moment.year, &moment.month, &moment.day) != 3)
    throw std::runtime_error("a date looks like this: 2026-04-01 12:00");
  // The time may be left out, and so may its seconds: "12:00" fills two fields, which is enough.
  // Fields that aren't given keep what Moment starts with.
  if (words.size() > 1 && std::sscanf(words[1].c_str(), "%d:%d:%d", &moment.hour, &moment.minute, &moment.second) < 2)
    throw std::runtime_error("a time looks like this: 12:00");
  fix_clock(moment);
}

// KIND X Y, and a depth if wanted.
void make_instance(Script& script, const Words& words) {
  // The kind is looked up before anything else happens, so a misspelt name fails without starting
  // anything or creating an instance.
  const Kind* kind = kind_find(word(words, 0));
  if (!kind) throw std::runtime_error("no kind of object is called " + words[0]);
  script.begin();
  const double x = number(script, words, 1), y = number(script, words, 2);
  // Without a fourth word the instance gets the depth its kind is normally drawn at.
  const double depth = words.size() > 3 ? number(script, words, 3) : kind->look.depth;
  // Stores the id of the new instance, so that the expressions of later commands can refer to it
  // as `it`.
  script.context.it = world().create(*kind, x, y, depth).id();
}

// The "=" must be a word of its own: "let n=3" is refused. The expression is evaluated once, here,
// so the name keeps that value even if the game changes later. "let n = n + 1" reads the old n
// before replacing it.
void let(Script& script, const Words& words) {
  if (words.size() < 3 || words[1] != "=") throw std::runtime_error("let NAME = EXPR");
  script.context.names[words[0]] = evaluate(join(words, 2), script.context);
}

// Shows the values on both sides, since "false" alone explains nothing.
void expect(Script& script, const Words& words) {
  const std::string text = join(words, 0);
  if (holds(evaluate(text, script.context))) return;
  std::string seen;
  // Joined conditions can't be cut at a sign: "a == 1 and b == 2" would fall into "a" and "1 and b
  // == 2", which aren't the two sides of one comparison. Then only the frame is reported.
  const bool one_comparison = text.find(" and ") == text.npos && text.find(" or ") == text.npos;
  // The signs of two characters come first. Otherwise "a <= b" would be cut at "<" and leave "= b"
  // as its right side.
  for (const std::string_view sign : {"==", "!=", "<=", ">=", "<", ">"}) {
    const size_t place = text.find(sign);
    if (!one_comparison || place == text.npos) continue;
    // Both sides are evaluated once more, after the failure and in the same frame. For "a == 3"
    // with a at 2 the message ends in ": 2 == 3".
    seen = ": " + to_text(evaluate(text.substr(0, place), script.context)) + ' ' + std::string(sign) + ' ' +
           to_text(evaluate(text.substr(place + sign.size()), script.context));
    break;
  }
  throw std::runtime_error("not so at frame " + std::to_string(script.context.frame) + seen);
}

// The player's progress comes with the first rooms of the game: it would undo what was set before them.
void set(Script& script, const Words& words) {
  if (!world().room()) levels::start_game(script);
  // Evaluated after the game has been started, so the expression can already read what the first
  // rooms created.
  const Value value = evaluate(join(words, 1), script.context);
  assign(word(words, 0), value, script.context);
}

void until(Script& script, const Words& words) {
  const auto [expression, frames] = wait_for(script, words);
  // run_until() returns false when the frames are used up before the expression holds; that has to
  // become an error, or the script would go on from a state it didn't expect.
  if (!script.run_until(expression, frames))
    throw std::runtime_error("not reached within " + std::to_string(frames) + " frames");
}

// A frame that nobody drew can't be shown afterwards, so the next one is.
void picture(Script& script, const Words& words) {
  // The flag tells whether the last frame was drawn. Running one more moves the game on by a
  // frame, so values read after `picture` may differ from those before it.
  if (!script.last_frame_drawn) script.run_frames(1);
  const std::filesystem::path file = outside(word(words, 0));
  std::filesystem::create_directories(file.parent_path());
  canvas::write_png(canvas::picture(), file);
}

void room(Script& script, const Words& words) {
  const RoomId room = room_find(word(words, 0));
  if (!room) throw std::runtime_error("no room is called " + words[0]);
  script.go_to_room(room);
}

void read_file(Script& script, const Words& words) {
  // Counts from the folder of the script that is running: in a/b.txt the word c.txt becomes
  // a/c.txt. This path is also what run() is given as the name of the new file, while outside() is
  // used only to open it.
  const std::filesystem::path path = std::filesystem::path(script.file).parent_path() / word(words, 0);
  std::ifstream lines(outside(path));
  if (!lines) throw std::runtime_error("can't read " + path.string());
  // A failure in the inner file makes the `read` line fail as well, so the outer script doesn't
  // carry on after it.
  if (!script.run(lines, path)) throw std::runtime_error("called from here");
  // `restart` merely sets this flag. It is checked once the inner file has come back.
  if (script.restarts) throw std::runtime_error("only the first file can restart");
}

// The table is a std::map, so the commands are listed in alphabetical order. Name and usage are
// padded to 34 characters; a longer usage pushes its description to the right.
void help(Script&, const Words&) {
  for (const auto& [name, command] : commands())
    std::printf("%-34s %s\n", (name + ' ' + command.usage).c_str(), command.does.c_str());
}

}  // namespace

// The table is built at the first call and lives until the program ends, so the reference stays
// valid. An entry holds the usage shown by `help`, the description and the function; to add a
// command, add an entry here. The function's words start after the command's name, so w[0] is the
// first argument.
const std::map<std::string, Script::Command>& commands() {
  static const std::map<std::string, Script::Command> list = {
      {"help", {"", "lists the commands", help}},
      {"seed",
       {"N", "fixes chance",
        [](Script& s, const Words& w) { random_source().seed(static_cast<uint64_t>(number(s, w, 0))); }}},
      {"date", {"2026-04-01 12:00", "fixes the clock", [](Script&, const Words& w) { fix_date(w); }}},
      {"home",
       {"DIR", "the folder for saves; a fresh temporary one otherwise",
        [](Script& s, const Words& w) { s.use_home(outside(word(w, 0))); }}},
      {"start", {"", "starts the game as a player would", [](Script& s, const Words&) { s.go_to_room(first_room); }}},
      {"restart",
       {"", "ends the program and runs the rest of the file in a new one, with the same folder for saves",
        [](Script& s, const Words&) { s.restarts = true; }}},
      {"read",
       {"FILE.txt", "does what stands in another file; its path counts from the folder of this one", read_file}},
      {"room", {"NAME", "goes to a room", room}},
      {"run", {"N", "runs N frames", [](Script& s, const Words& w) { s.run_frames(whole(s, w, 0)); }}},
      {"until", {"EXPR N", "runs until EXPR holds; fails after N frames", until}},
      {"set", {"KIND.field EXPR", "writes a field (of all of a kind without [n]) or a global", set}},
      {"make", {"KIND X Y [DEPTH]", "makes an instance, which is then `it`", make_instance}},
      {"level",
       {"1.03", "enters a level as a map button does",
        [](Script& s, const Words& w) { levels::enter(s, number(s, w, 0)); }}},
      {"listen",
       {"[EXPR]", "waits for the next talk and clicks on to its end, or until EXPR holds",
        [](Script& s, const Words& w) { levels::hear_talk(s, join(w, 0)); }}},
      {"battle",
       {"[CARD...]", "brings a level to its first battle frame, with these cards or the first ones",
        [](Script& s, const Words& w) { levels::reach_battle(s, wholes(s, w, 0)); }}},
      {"walk",
       {"[N...]",
        "plays these levels of the open map, cut short, or the one that is open, and hears all that is told after each",
        [](Script& s, const Words& w) {
          // Without numbers only the open level is won: the list below is then empty and its loop
          // does nothing.
          if (w.empty()) levels::win(s);
          for (const int level : wholes(s, w, 0)) levels::walk(s, level);
        }}},
      {"play_out",
       {"[EXPR] N",
        "lets nobody live long until the reward of the level lies there or EXPR holds; fails after N frames",
        [](Script& s, const Words& w) {
          // Must come first, since w.size() - 1 and w.end() - 1 below need at least one word.
          // wait_for() isn't used because it insists on an expression, which may be left out here:
          // "play_out 900" is valid.
          if (w.empty()) throw std::runtime_error("play_out [EXPR] FRAMES");
          levels::play_out(s, whole(s, w, w.size() - 1), join({w.begin(), w.end() - 1}, 0));
        }}},
      {"monster",
       {"NAME ROW X [SIDE]", "makes a monster of core/monster_id.h as a wave does, with what it carries",
        [](Script& s, const Words& w) {
          // SIDE is 1 when it isn't given, whereas `shoot` falls back to 0.
          fights::make_monster(s, fights::monster_called(word(w, 0)), whole(s, w, 1), number(s, w, 2),
                               whole(s, w, 3, 1));
        }}},
      {"machine",
       {"KIND ROW COLUMN", "places a machine; column 1 is next to the house",
        [](Script& s, const Words& w) { fights::make_machine(s, word(w, 0), whole(s, w, 1), whole(s, w, 2)); }}},
      {"place",
       {"CARD ROW COLUMN", "clicks a card of the bar, then a cell; column 1 is next to the house",
        [](Script& s, const Words& w) { Player::place(s, whole(s, w, 0), whole(s, w, 1), whole(s, w, 2)); }}},
      {"dig",
       {"", "digs up every machine with clicks of the pickaxe",
        [](Script& s, const Words&) { Player::dig_all_up(s); }}},
      {"plan",
       {"CARD COLUMN [ROW...]",
        "a column that `defend` is to fill, or some rows of it, the most urgent first; 0: among the monsters; without "
        "words: none any more",
        [](Script& s, const Words& w) {
          // No words at all clears the plan. Otherwise card and column are required, and the rows
          // may be missing, which passes an empty list.
          if (w.empty()) return s.player.forget_plan();
          s.player.plan(whole(s, w, 0), whole(s, w, 1), wholes(s, w, 2));
        }}},
      {"keep",
       {"N [CARD...]", "how many star shards `defend` keeps for later, and which cards of the belt",
        [](Script& s, const Words& w) { s.player.keep(whole(s, w, 0), wholes(s, w, 1)); }}},
      {"save_up",
       {"HEALTH CARD",
        "until so much health is on the field `defend` saves nukes and star shards, which are for this card",
        [](Script& s, const Words& w) { s.player.save(whole(s, w, 0), whole(s, w, 1)); }}},
      {"defend",
       {"EXPR N",
        "plays with the mouse until EXPR holds: picks things up, places what is planned; fails after N frames",
        [](Script& s, const Words& w) {
          const auto [expression, frames] = wait_for(s, w);
          s.player.defend(s, expression, frames);
        }}},
      {"dance",
       {"EARLY EXPR N",
        "strikes everybody in a rhythm level so many frames before his beat until EXPR holds; fails after N frames",
        [](Script& s, const Words& w) {
          // Starts at the second word, because the first is EARLY: "dance 3 a > 2 600" gives 3
          // frames early, the expression "a > 2" and a limit of 600.
          const auto [expression, frames] = wait_for(s, w, 1);
          Player::dance(s, number(s, w, 0), expression, frames);
        }}},
      {"bounce",
       {"EXPR N", "plays paddle and pearl until EXPR holds; fails after N frames",
        [](Script& s, const Words& w) {
          const auto [expression, frames] = wait_for(s, w);
          Player::bounce(s, expression, frames);
        }}},
      {"steer",
       {"EXPR N", "drives the only machine by the keys until EXPR holds; fails after N frames",
        [](Script& s, const Words& w) {
          const auto [expression, frames] = wait_for(s, w);
          Player::steer(s, expression, frames);
        }}},
      {"storm",
       {"ROW CARD...", "sends these monsters into the row until its brain is eaten; fails after 6000 frames",
        [](Script& s, const Words& w) { Player::storm(s, whole(s, w, 0), wholes(s, w, 1), 6000); }}},
      {"machines",
       {"", "places one of every kind, over the whole field",
        [](Script& s, const Words&) { fights::make_all_machines(s); }}},
      {"shoot",
       {"KIND ROW X SPEED DAMAGE [SIDE]", "fires a projectile",
        [](Script& s, const Words& w) {
          // Row and side are cut to whole numbers, while x, speed and damage keep their fractions.
          fights::shoot(s, word(w, 0), whole(s, w, 1), number(s, w, 2), number(s, w, 3), number(s, w, 4),
                        whole(s, w, 5, 0));
        }}},
      {"join_in",
       {"N", "brings in N machines, shots and monsters of either side: anybody, anywhere",
        [](Script& s, const Words& w) { fights::join_in(s, whole(s, w, 0)); }}},
      {"hurt",
       {"KIND[n] DAMAGE [REASON TYPE BYPASS]", "the game's own damage",
        [](Script& s, const Words& w) {
          // The optional words count by position, with 1, 0 and 0 as their defaults. To give
          // BYPASS, REASON and TYPE must be written too.
          fights::hurt(s, word(w, 0), number(s, w, 1), whole(s, w, 2, 1), whole(s, w, 3, 0), whole(s, w, 4, 0));
        }}},
      {"save",
       {"", "leaves the level as its menu does; it can be resumed", [](Script& s, const Words&) { levels::save(s); }}},
      {"load", {"", "resumes it", [](Script& s, const Words&) { levels::load(s); }}},
      {"future",
       {"N", "runs N frames twice, the second time from a saved level: all must be the same",
        [](Script& s, const Words& w) { levels::compare_futures(s, whole(s, w, 0)); }}},
      {"move", {"X Y", "moves the pointer, also onto an instance: move Card[0]", point}},
      {"press",
       {"left", "presses a mouse button", [](Script&, const Words& w) { input::button_down(button(word(w, 0))); }}},
      {"release", {"left", "releases it", [](Script&, const Words& w) { input::button_up(button(word(w, 0))); }}},
      {"click",
       {"X Y", "moves, presses and releases; also on an instance: click Card[0]",
        [](Script& s, const Words& w) {
          // The pointer has to be moved first, as mouse::click() isn't told a place.
          point(s, w);
          mouse::click();
        }}},
      {"clicks",
       {"X Y X Y ...", "clicks in several places, one after the other, and lets the game answer each",
        [](Script& s, const Words& w) {
          // Takes the words in pairs; a last X without its Y is passed over.
          for (size_t i = 0; i + 1 < w.size(); i += 2) {
            input::move_to(number(s, w, i), number(s, w, i + 1));
            mouse::click();
            // Without frames in between, the pointer would already be at the next place before the
            // game had dealt with this click.
            s.run_frames(2);
          }
        }}},
      {"key",
       {"Q", "presses and releases a key",
        [](Script&, const Words& w) {
          // Down and up follow each other with no frame between them. A key that must stay down
          // while frames run needs `hold` and `let_go`.
          input::key_down(key_called(word(w, 0)));
          input::key_up(key_called(w[0]));
        }}},
      {"hold",
       {"Q", "presses a key and keeps it down",
        [](Script&, const Words& w) { input::key_down(key_called(word(w, 0))); }}},
      {"let_go", {"Q", "releases it", [](Script&, const Words& w) { input::key_up(key_called(word(w, 0))); }}},
      {"type", {"TEXT", "types a text", [](Script&, const Words& w) { input::text(join(w, 0)); }}},
      {"wheel",
       {"STEPS", "turns the mouse wheel; up is positive",
        [](Script& s, const Words& w) { input::wheel(whole(s, w, 0)); }}},
      {"answer",
       {"TEXT", "the answer to the next message box",
        [](Script&, const Words& w) { scripted_answers().push_back(join(w, 0)); }}},
      {"let", {"NAME = EXPR", "gives a value a name", let}},
      {"print",
       {"EXPR", "prints a value",
        [](Script& s, const Words& w) { std::printf("%s\n", to_text(evaluate(join(w, 0), s.context)).c_str()); }}},
      {"expect", {"EXPR", "fails when EXPR doesn't hold", expect}},
      {"watch",
       {"EXPR", "from now on prints frame and value whenever the value changes",
        [](Script& s, const Words& w) { s.watches.push_back({join(w, 0), ""}); }}},
      {"picture", {"FILE.png", "what a player sees now", picture}},
      {"sound",
       {"FILE.wav SECONDS", "what a player hears from now on",
        [](Script& s, const Words& w) { report::record_sound(s, outside(word(w, 0)), number(s, w, 1)); }}},
      {"sheet",
       {"PATTERN FILE.png", "a contact sheet of the sprites whose names match",
        [](Script& s, const Words& w) {
          // draw_sheet() isn't handed the script, so begin() has to be called here.
          s.begin();
          report::draw_sheet(word(w, 0), outside(word(w, 1)));
        }}},
      {"figures",
       {"PATTERN FILE.png", "the figures whose names match, at rest and in mid-stride",
        [](Script& s, const Words& w) {
          // As with `sheet`, the report gets only the pattern and the file, so the script must
          // have begun before it.
          s.begin();
          report::draw_figures(word(w, 0), outside(word(w, 1)));
        }}},
      {"missing",
       {"", "lists sprites, sounds and tracks that have no picture or score yet",
        [](Script& s, const Words&) {
          // print_missing() takes nothing at all, so this too must come first.
          s.begin();
          report::print_missing();
        }}},
      {"rules",
       {"1.03", "prints the row of a level, and every line of the source that names it or a range in which it lies",
        [](Script& s, const Words& w) { report::print_rules(LevelCode(number(s, w, 0))); }}},
      {"speed",
       {"[N]", "the slowest of the next N frames, frames a second, draw calls and memory",
        [](Script& s, const Words& w) { report::print_speed(s, whole(s, w, 0, 0)); }}},
  };
  return list;
}
