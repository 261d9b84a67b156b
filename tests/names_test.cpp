#include <gtest/gtest.h>

#include <set>

#include "core/field_names.h"
#include "core/kind_names.h"
#include "runtime/world.h"

// What other folders call by name is there.
TEST(Names, EachStandsForAKindOrAField) {
  std::set<std::string_view> fields;
  for (const Kind* kind : all_kinds()) {
    const auto instance = World::make_silently(*kind);
    const auto note = [&](const Field& field) { fields.insert(field.name); };
    instance->each_field(note);
    instance->each_builtin(note);
  }
  for (const std::string_view kind : kind_names) EXPECT_TRUE(kind_find(kind)) << kind;
  for (const std::string_view field : field_names) EXPECT_TRUE(fields.contains(field)) << field;
}

// A saved level calls the fields of an instance by their names.
TEST(Names, AreUniqueWithinAKind) {
  for (const Kind* kind : all_kinds()) {
    const auto instance = World::make_silently(*kind);
    std::set<std::string_view> fields;
    instance->each_field(
        [&](const Field& field) { EXPECT_TRUE(fields.insert(field.name).second) << kind->name << '.' << field.name; });
  }
}
