/*
 * Holds the table of people and makes the book that shows it. A row joins the test of whether
 * somebody has been found with a large picture, a face for the button and a place for the words;
 * EntryBook reads these by number. The position of a row is both its button's cell and its index
 * in the names and descriptions, so a row put in the middle shifts all that follow.
 */
#include "assets.h"
#include "core/found.h"
#include "entry_book.h"

namespace {

bool courier_has_called() { return global::StoreLevel > 2 || (global::StoreLevel == 2 && !global::WaitingStoreStory); }

// Pictures that start at x 417 to 460 leave room for words on their right; those from 510 on take
// below_picture, which keeps the default columns.
constexpr Book::Place beside_picture{.name_x = 676, .name_y = 72, .text_x = 572, .text_y = 102};
constexpr Book::Place below_picture{.name_y = 320, .text_y = 350};

// A face is cut out of the portrait for the button.
Entry person(bool (*found)(), const OpenPicture& picture, Sprite portrait, double face_left, double face_top,
             const Book::Place& words = beside_picture) {
  // Measured in the portrait: 176 shrinks to the 44 of the field, a quarter.
  constexpr double face = 176;
  return {found, {picture}, {{portrait, 0, face_left, face_top, face}}, words};
}

// The first row has to be found from the start, as type begins at 1 and shows it unasked. All
// scales are 0.5 or less, which sends the pictures of this book through expect_small.
const std::vector<Entry> people = {
    person(always, {sprVillager, 432, 64, 0, 0.4}, sprVillager, 40, 0),
    person(always, {sprOrantFullBody, 432, 64, 0, 0.3}, sprOrant, 40, 80),
    person(reached<2, 2>, {sprDoremy, 417, 64, 0, 0.5}, sprDoremy, 96, 20),
    person(seen<global::SecondStoreFound>, {sprTokiko, 420, 70, 0, 0.5}, sprTokiko, 96, 48),
    person(reached<3, 2>, {sprRaiko, 510, 60, 0, 0.5}, sprRaiko, 260, 10, below_picture),
    person(reached<3, 4>, {sprRodezuzureze, 460, 70, 0, 0.3}, sprRodezuzureze, 140, 10),
    person(reached<3, 4>, {sprOrvaselFullBody, 430, 60, 0, 0.4}, sprOrvasel, 180, 0),
    person(reached<3, 6>, {sprVezidevad, 450, 70, 0, 0.35}, sprVezidevad, 162, 0),
    person(reached<3, 6>, {sprZuraz, 510, 60, 0, 0.5}, sprZuraz, 20, 20, below_picture),
    person(reached<3, 8>, {sprDozudor, 450, 70, 0, 0.3}, sprDozudor, 151, 15),
    person(seen<global::CastleLeft>, {sprShou, 530, 105, 0, 0.4}, sprShou, 190, 162, below_picture),
    person(seen<global::CastleLeft>, {sprNazrin, 510, 80, 0, 0.5}, sprNazrin, 192, 45, below_picture),
    person(seen<global::MausoleumVisited>, {sprMiko, 450, 100, 0, 0.4}, sprMiko, 92, 128),
    person(seen<global::MausoleumVisited>, {sprFuto, 510, 100, 0, 0.45}, sprFuto, 190, 100, below_picture),
    person(seen<global::MausoleumVisited>, {sprToziko, 450, 100, 0, 0.4}, sprToziko, 128, 96),
    person(reached<4, 4>, {sprSeiga, 510, 100, 0, 0.45}, sprSeiga, 240, 72, below_picture),
    person(courier_has_called, {sprMarisa, 430, 100, 0, 0.4}, sprMarisa, 90, 90),
};

}  // namespace

static const EntryBookKind book{{"CharacterBook", nullptr, make<EntryBook>, {.shape = empty_shape}},
                                people,
                                kind::CharacterButton,
                                global::CharacterName,
                                global::CharacterDescription};
