// The chips that fly off a machine, in its own colours.
#include "core/layers.h"
#include "core/particle_types.h"
#include "runtime/random.h"
#include "weapon.h"

namespace {

struct CrackColours {
  const char* machine;
  std::vector<Colour> colours;  // one of them for each chip; a colour that stands twice is twice as likely
};
constexpr Colour pale_wood{185, 149, 94}, pot_clay{200, 120, 120};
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

std::vector<Colour> Weapon::crack_colours() const {
  for (const CrackColours& row : crack_table)
    if (kind().name == std::string_view(row.machine)) return row.colours;
  return {colour::dark_grey};
}

void weapon_crack(Weapon& machine, bool breaking, int count) {
  const std::string_view name = machine.kind().name;
  const std::vector<Colour> colours = machine.crack_colours();
  ParticleType chip = global::partCrack;
  if (name == "MineTNT") {
    chip = global::partDirt;
    chip.life = 15;
    chip.speed = 2.5;
  } else if (name == "LightningOrb" && !breaking) {
    chip = global::partStatic;
  }
  for (int i = 0; i < count; ++i) {
    Colour colour = colours[static_cast<size_t>(random_whole(0, static_cast<int64_t>(colours.size()) - 1))];
    if (machine.command) {
      const int grey = std::min((colour.red + colour.green + colour.blue) / 2, 255);
      colour = {grey, grey, grey};
    }
    chip.colours = {colour};
    machine.particles().burst({machine.x - 20, machine.y - 20, machine.x + 20, machine.y + 20}, chip, 1);
  }
}
