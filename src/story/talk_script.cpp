/*
 * Turns the talk files into sorted scripts and finds lines and their texts by address. parse_talks
 * goes row by row: a head in brackets sets place, time and cast, a numbered row makes a line, and
 * a ">" row adds a step to the line before it. Each word is bound to its function while parsing,
 * so an unknown name stops the loading and not a running talk. Deeds must therefore be registered
 * before the first script is asked for. The texts lie apart in global maps, under a key made from
 * the same address.
 */
#include "talk_script.h"

#include <algorithm>
#include <charconv>
#include <map>
#include <stdexcept>
#include <utility>

#include "assets.h"
#include "core/texts.h"
#include "presenter.h"
#include "runtime/failure.h"
#include "runtime/files.h"
#include "runtime/sound.h"
#include "runtime/utf.h"

// The index here is the slot, which also picks the portrait in the presenter, and the store's
// chatter uses 0 and 3 as plain numbers. Moving an entry would swap people there and in saved
// portraits.
const std::array<CastMember, cast_size>& cast_members() {
  static const std::array<CastMember, cast_size> members{{
      {"villager", sprVillager, -1},
      {"orant", sprOrant},
      {"doremy", sprDoremy},
      {"tokiko", sprTokiko},
      {"raiko", sprRaiko},
      {"rodezuzureze", sprRodezuzureze},
      {"orvasel", sprOrvasel},
      {"vezidevad", sprVezidevad},
      {"zuraz", sprZuraz},
      {"dozudor", sprDozudor},
      {"nazrin", sprNazrin},
      {"shou", sprShou},
      {"miko", sprMiko},
      {"futo", sprFuto},
      {"toziko", sprToziko},
      {"seiga", sprSeiga},
      {"marisa", sprMarisa},
      {"seiga_without_chisel", sprSeigaNoChisel},
      {"witness", sprWitness},
      {"twin", sprShapeshifter},
      {"mourner", sprShapeshifter},
      {"satori", sprSatoriPortrait},
      {"koishi", sprKoishiPortrait},
  }};
  return members;
}

int cast_find(std::string_view name) {
  for (int slot = 0; slot < cast_size; ++slot)
    if (cast_members()[slot].name == name) return slot;
  return -1;
}

// --- Words

namespace {

// The map is made at the first call, so a TalkDeed built at program start in another file finds it
// ready. Its keys are views: a name must live as long as the program, as a literal does.
std::map<std::string_view, TalkWord::Deed>& deeds() {
  static std::map<std::string_view, TalkWord::Deed> deeds;
  return deeds;
}

[[noreturn]] void reject(const std::string& what) { throw std::runtime_error(what); }

// The whole text must be a number: an empty one, "12a" and one too large for int are all rejected.
int to_number(std::string_view text) {
  int number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size()) reject("no number: " + std::string(text));
  return number;
}

// Cuts the word off the caller's view, so repeated calls walk through the row. An empty result
// means that the row is used up.
std::string_view next_word(std::string_view& text) {
  text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
  const std::string_view word = text.substr(0, text.find(' '));
  text.remove_prefix(word.size());
  return word;
}

// "orant=1<"
Appearance parse_appearance(std::string_view text) {
  // "orant=1<" gives slot 1, image 1 and side -1. Without a sign at the end the member's usual
  // side is taken, and without "=" image 0.
  Appearance who;
  int side = 0;
  if (text.ends_with('<') || text.ends_with('>')) {
    side = text.back() == '<' ? -1 : 1;
    text.remove_suffix(1);
  }
  const std::string_view name = text.substr(0, text.find('='));
  who.slot = cast_find(name);
  if (who.slot < 0) reject("nobody is called " + std::string(name));
  const CastMember& member = cast_members()[who.slot];
  who.side = side ? side : member.side;
  if (name.size() < text.size()) who.image = to_number(text.substr(name.size() + 1));
  if (who.image >= sprite_frames(member.portrait)) reject(std::string(name) + " has no such expression");
  return who;
}

Sound parse_sound(std::string_view name) {
  const Sound sound = sound_find(name);
  if (!sound) reject("there is no sound " + std::string(name));
  return sound;
}

TalkWord parse_word(std::string_view text) {
  TalkWord word;
  const std::string_view name = text.substr(0, text.find('='));
  if (name.size() < text.size()) word.value = text.substr(name.size() + 1);
  // Only digits and points make a number. With another value it stays 0, and the deed has to read
  // the value itself.
  if (!word.value.empty() && word.value.find_first_not_of("0123456789.") == std::string::npos)
    word.number = std::stod(word.value);

  // This has to be asked before the general "-", which would look for somebody called "all" and
  // reject the word.
  if (text == "-all") {
    word.run = [](Presenter& talk, const TalkWord&) { talk.leave_all(); };
  } else if (text.starts_with('+')) {
    word.who = parse_appearance(text.substr(1));
    word.run = [](Presenter& talk, const TalkWord& word) { talk.enter(word.who.slot, word.who.image, word.who.side); };
  } else if (text.starts_with('-')) {
    word.who = parse_appearance(text.substr(1));
    word.run = [](Presenter& talk, const TalkWord& word) { talk.leave(word.who.slot); };
  } else if (text.starts_with("snd")) {
    word.sound = parse_sound(name);
    word.run = [](Presenter&, const TalkWord& word) {
      // Without a number the pitch is 1, the sound as it is.
      sound_play(word.sound, {.pitch = word.number ? word.number : 1});
    };
  } else if (const auto deed = deeds().find(name); deed != deeds().end()) {
    word.run = deed->second;
  } else {
    // A bare name only changes the expression of that slot: "orant" sets it back to 0. A side
    // given here has no effect. As deeds are asked first, a deed with a member's name would hide
    // him.
    word.who = parse_appearance(text);
    word.run = [](Presenter& talk, const TalkWord& word) { talk.portraits[word.who.slot].image = word.who.image; };
  }
  return word;
}

TalkWords parse_words(std::string_view text) {
  TalkWords words;
  for (std::string_view word = next_word(text); !word.empty(); word = next_word(text))
    words.push_back(parse_word(word));
  return words;
}

// --- Lines

// "Short2"
Sound parse_voice(std::string_view name) { return parse_sound("snd" + std::string(name)); }

TalkStep parse_step(std::string_view text) {
  static const std::map<std::string_view, TalkStep::Verb> verbs{
      {"stay", TalkStep::Stay}, {"go", TalkStep::Go}, {"halt", TalkStep::Halt}, {"end", TalkStep::End}};
  TalkStep step;
  const std::string_view verb = next_word(text);
  if (const auto found = verbs.find(verb); found != verbs.end()) {
    step.verb = found->second;
    if (step.verb == TalkStep::Go) {
      std::string_view voice = next_word(text);
      step.number = to_number(take_part(voice, '/'));
      if (!voice.empty()) step.voice = parse_voice(voice);
    }
  } else {
    step.verb = TalkStep::Wait;
    step.number = to_number(verb);
  }
  step.words = parse_words(text);
  return step;
}

// "villager/Short2"
void parse_speaker(std::string_view text, TalkLine& line) {
  const size_t slash = std::min(text.find('/'), text.size());
  const std::string_view name = text.substr(0, slash);
  line.speaker = name == "book" ? the_book : name == "voice" ? a_voice : name == "tale" ? a_tale : cast_find(name);
  // The book shares -1 with the answer of cast_find for nobody, so only the name tells them apart.
  if (line.speaker == -1 && name != "book") reject("nobody is called " + std::string(name));
  // "villager" speaks with sndTalk, "villager/Short2" with sndShort2, and "villager/none" keeps
  // the empty voice and is silent.
  if (slash == text.size()) line.voice = sndTalk;
  else if (text.substr(slash) != "/none") line.voice = parse_voice(text.substr(slash + 1));
}

}  // namespace

TalkDeed::TalkDeed(const char* name, TalkWord::Deed run) { deeds()[name] = run; }

TalkScript parse_talks(std::string_view text, const std::string& file) {
  TalkScript script;
  TalkAddress address;
  std::vector<Appearance> cast;
  for (int number = 1; !text.empty(); ++number) {
    std::string_view row = take_part(text, '\n');
    // Skipped rows still count, so the number in an error is that of the row in the file.
    if (row.empty() || row.starts_with('#')) continue;
    try {
      const std::string_view first = next_word(row);
      if (first.starts_with('[')) {
        const std::string_view code = first.substr(1, first.find(']') - 1);
        const size_t point = std::min(code.find('.'), code.size());
        // "[3.2]" means place 3 and time 2, "[3]" place 3 and time 0. The order comes from the
        // numbered rows below.
        address = {to_number(code.substr(0, point)), point < code.size() ? to_number(code.substr(point + 1)) : 0, 0};
        cast.clear();
        for (std::string_view who = next_word(row); !who.empty(); who = next_word(row))
          cast.push_back(parse_appearance(who));
      } else if (first == ">") {
        if (script.empty()) reject("no line comes before it");
        script.back().second.then.push_back(parse_step(row));
      } else {
        address.order = to_number(first);
        TalkLine line;
        parse_speaker(next_word(row), line);
        line.words = parse_words(row);
        // The exchange empties the cast, so only the first line after a head carries it.
        line.cast = std::exchange(cast, {});
        script.emplace_back(address, line);
      }
    } catch (const std::runtime_error& error) {
      throw std::runtime_error(file + ':' + std::to_string(number) + ": " + error.what());
    }
  }
  // Sorting waits until the end because ">" rows belong to the line last read. It is what allows
  // the binary search in talk_line, and being stable it leaves the first of two equal addresses in
  // front, where that search finds it.
  std::ranges::stable_sort(script, {}, &TalkScript::value_type::first);
  return script;
}

// --- The files

const TalkScript& talk_script(TalkFamily family) {
  // A map doesn't move its entries when it grows, so references given out earlier stay valid while
  // other families are loaded.
  static std::map<TalkFamily, TalkScript> scripts;
  const auto known = scripts.find(family);
  if (known != scripts.end()) return known->second;
  static constexpr const char* names[] = {"level", "map", "letter", "store", "clues", "story_room"};
  const std::string file = std::string("talks/") + names[static_cast<size_t>(family)] + ".txt";
  try {
    // A file that can't be read counts as an empty script, in which no line is found. Only a
    // mistake in the text ends in fail.
    return scripts[family] = parse_talks(read_file(file).value_or(""), file);
  } catch (const std::runtime_error& error) {
    fail(error.what());
  }
}

const TalkLine* talk_line(TalkFamily family, int place, int time, int order) {
  const TalkScript& script = talk_script(family);
  const TalkAddress address{place, time, order};
  const auto found = std::ranges::lower_bound(script, address, {}, &TalkScript::value_type::first);
  // The search stops at the first address that isn't smaller, which for a missing line is the next
  // one, hence the comparison.
  return found != script.end() && found->first == address ? &found->second : nullptr;
}

// --- Their words

std::string talk_text(TalkFamily family, const TalkAddress& line) {
  struct Table {
    const global::TextMap& texts;
    int per_place, per_time;  // how the three numbers make one key
    size_t digits;
  };
  // The rows stand in the order of TalkFamily, which is the index.
  static const Table tables[] = {
      {global::DialogsLevel, 10000, 100, 6},     {global::DialogsMap, 100000, 1000, 7},
      {global::DialogsNote, 100, 0, 4},          {global::DialogsStore, 0, 100, 4},
      {global::DialogsCrusher, 100000, 1000, 7}, {global::DialogsPlot, 100, 0, 4},
  };
  const Table& table = tables[static_cast<size_t>(family)];
  std::string key = std::to_string(line.place * table.per_place + line.time * table.per_time + line.order);
  // The min keeps the unsigned subtraction from wrapping when a key is longer than its digits.
  key.insert(0, table.digits - std::min(key.size(), table.digits), '0');
  const auto found = table.texts.find(key);
  return found == table.texts.end() ? "[获取文字失败]" : found->second;
}
