/*
 * Translates the table of limbs into C++ source. One pass over the rows collects an array of
 * limbs, the figures as stretches of that array, and the names of the joints in the order in which
 * they first turn up. Both files are written after the last row, so a row that fails leaves them
 * as they were. Part names are printed bare and have to match the constants that bake_names()
 * writes into assets.h.
 */
#include "figures.h"

#include <algorithm>
#include <map>
#include <sstream>

#include "text.h"

namespace fs = std::filesystem;

namespace {

// The words on the right become enumerators of Limb in the generated code, so a new one has to
// exist there too.
const std::map<std::string, const char*> shows = {
    {"", "Always"},   {"boat", "InBoat"}, {"flag", "WithFlag"}, {"rally", "WithRallyFlag"},
    {"worn", "Worn"}, {"black", "Black"}, {"own", "Own"},       {"carried", "Carried"}};
const std::map<std::string, const char*> wear = {{"", "None"},       {"half", "Half"}, {"thirds", "Thirds"},
                                                 {"early", "Early"}, {"late", "Late"}, {"variant", "Variant"}};

const char* choice(const Table& table, size_t row, const char* column,
                   const std::map<std::string, const char*>& names) {
  const auto found = names.find(table.get(row, column));
  // fail() must not return here, since the next line reads through `found`.
  if (found == names.end()) table.fail(row, std::string("unknown ") + column);
  return found->second;
}

std::string number_or(const std::string& text, const char* otherwise) { return text.empty() ? otherwise : text; }

}  // namespace

void bake_figures(const fs::path& assets, const fs::path& out) {
  const Table parts(assets / "figures.tsv");
  // Values of a pose that turn no limb of their own
  std::vector<std::string> joints = {"tilt",
                                     "leg_height",
                                     "skirt_xscale",
                                     "skirt_yscale",
                                     "alternation",
                                     "inner_upper_arm_yscale",
                                     "outer_upper_arm_yscale"};
  std::ostringstream limbs, figures, header, source;
  size_t first = 0;
  for (size_t row = 0; row < parts.size(); ++row) {
    std::string joint = parts.get(row, "joint");
    const bool against = joint.starts_with('-');
    // Takes away one character or none: "-leg" becomes Joint::leg with `against` set.
    joint.erase(0, against);
    if (!joint.empty() && std::find(joints.begin(), joints.end(), joint) == joints.end()) joints.push_back(joint);
    // What the compiler finds wrong in a row is told with the row's own place.
    limbs << "#line " << row + 2 << " \"assets/figures.tsv\"\n"
          << "    {" << parts.get(row, "part") << ", " << parts.get(row, "frame") << ", " << parts.get(row, "x") << ", "
          << parts.get(row, "y") << ", " << number_or(parts.get(row, "angle"), "0") << ", "
          << number_or(parts.get(row, "on"), "0") << ", Joint::" << (joint.empty() ? "none" : joint) << ", "
          << (against ? "true" : "false") << ", Limb::" << choice(parts, row, "shows", shows)
          << ", Limb::Wear::" << choice(parts, row, "wear", wear) << ", " << number_or(parts.get(row, "scale"), "1")
          << "},\n";
    const std::string& name = parts.get(row, "figure");
    // A change of name closes a figure, so its rows have to stand together. Five rows of one
    // figure and two of the next give {limbs + 0, 5} and {limbs + 5, 2}.
    if (row + 1 < parts.size() && parts.get(row + 1, "figure") == name) continue;
    figures << "    {\"" << name << "\", {limbs + " << first << ", " << row + 1 - first << "}},\n";
    first = row + 1;
  }
  // `none` is 0 and the joints follow from 1, so `count` is also the size of an array that is
  // indexed by Joint.
  header << "#pragma once\n\n// What turns the limbs of figures.\nenum class Joint : signed char {\n  none";
  for (const std::string& joint : joints) header << ",\n  " << joint;
  header << ",\n  count\n};\n";
  source << "#include \"assets.h\"\n#include \"combat/figure.h\"\n\nnamespace {\nconst Limb limbs[] = {\n"
         << limbs.str() << "};\nconst Figure figures[] = {\n"
         << figures.str() << "};\n}  // namespace\n\nstd::span<const Figure> all_figures() { return figures; }\n";
  write_if_changed(out / "joints.h", header.str());
  write_if_changed(out / "figures.cpp", source.str());
}
