// The chips that fly off a machine, in its own colours.
#include "bursts.h"
#include "core/particle_types.h"
#include "machine.h"
#include "runtime/random.h"

namespace {

struct CrackColours {
  const char* machine;
  std::vector<Colour> colours;  // one of them for each chip; a colour that stands twice is twice as likely
};
constexpr Colour pale_wood{185, 149, 94}, pot_clay{200, 120, 120};
// Found by the kind's name, and a kind without a row gets dark grey. Snipenser lists dark grey
// three times and red once, so about one chip in four is red.
const CrackColours crack_table[] = {
    {"Snipenser", {colour::dark_grey, colour::dark_grey, colour::dark_grey, colour::red}},
    {"Anvil", {colour::black}},
    {"VortexHopper", {colour::black}},
    {"MoonlightSensor", {{86, 69, 43}}},
    {"Glowstone", {colour::yellow}},
    {"GoldenApple", {colour::yellow}},
    {"GoldenDropper", {colour::yellow}},
    {"GoldenFurnace", {colour::yellow}},
    {"TNT", {colour::red}},
    {"SoulForge", {colour::orange}},
    {"Totenser", {colour::orange}},
    {"Silvenser", {colour::blue, colour::white}},
    {"Magichest", {colour::blue, colour::white, colour::white, colour::red}},
    {"LilyPad", {colour::green}},
    {"GravityBlock", {colour::fuchsia}},
    {"DreamCrystal", {{255, 127, 255}}},
    {"WoodenDropper", {pale_wood, {97, 74, 45}}},
    {"ThunderDrum", {{240, 218, 190}, colour::red}},
    {"TeslaCoil", {colour::white, colour::white, colour::red}},
    {"GiantBowl", {colour::black, colour::yellow, pot_clay}},
    {"NoteBlock", {colour::dark_grey, {153, 92, 66}}},
    {"GravitationBomb", {{100, 0, 249}}},
    {"Doublenser", {pale_wood}},
    {"GunpowderBarrel", {pale_wood}},
    {"LightningOrb", {{174, 111, 0}}},
    {"HellFire", {pot_clay}},
    {"DesirePot", {{93, 150, 97}}},
    {"AntiGravityBlock", {colour::lime}},
    {"DiamondSpikes", {colour::aqua}},
    {"BlueIce", {colour::aqua}},
};

}  // namespace

const std::vector<Colour>& Machine::crack_colours() const {
  // One slot for each kind, sized at the first call, so all kinds must exist by then. Null means
  // not looked up yet.
  static std::vector<const std::vector<Colour>*> by_kind(all_kinds().size());
  static const std::vector<Colour> usual = {colour::dark_grey};
  const std::vector<Colour>*& colours = by_kind[static_cast<size_t>(kind().index)];
  if (!colours) {
    // Stored for kinds without a row too, which saves them another search.
    colours = &usual;
    for (const CrackColours& row : crack_table)
      if (kind().name == std::string_view(row.machine)) colours = &row.colours;
  }
  return *colours;
}

static ParticleType piece_of(const Machine& machine) {
  return machine.has(Trait::LiesInDirt) ? thrown_up_dirt() : global::partCrack;
}

static void burst_chips(Machine& machine, ParticleType chip, int count) {
  const std::vector<Colour>& colours = machine.crack_colours();
  for (int i = 0; i < count; ++i) {
    // Both ends of the range can be drawn, hence the - 1; a list must never be empty.
    Colour colour = colours[static_cast<size_t>(random_looks().whole(0, static_cast<int64_t>(colours.size()) - 1))];
    if (machine.command) {
      // Half the sum is brighter than the mean, so it can pass 255 and is capped: {86, 69, 43}
      // gives 99, but {240, 218, 190} gives 324 and so 255.
      const int grey = std::min((colour.red + colour.green + colour.blue) / 2, 255);
      colour = {grey, grey, grey};
    }
    // chip is this function's own copy, so the shared global::partCrack keeps its colour.
    chip.colours[0] = colour;
    // One at a time, since each has its own colour.
    machine.particles().burst(around(machine.x, machine.y, 20), chip, 1);
  }
}

void machine_crack(Machine& machine, int count) {
  // The trait SwallowsShots changes only the look of a crack; machine_break still throws the
  // ordinary pieces.
  burst_chips(machine, machine.has(Trait::SwallowsShots) ? global::partStatic : piece_of(machine), count);
}

void machine_break(Machine& machine) { burst_chips(machine, piece_of(machine), 64); }
