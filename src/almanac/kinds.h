#pragma once
#include "runtime/instance.h"

// The almanac: a first page and four books of entries, all built on book.h.
namespace kind {
extern const Kind Book;         // the first page
extern const Kind MachineBook;  // machines
extern const Kind MonsterBook;  // monsters; those of things and of people are rows of entry_book.h

extern const Kind MonsterButton, OtherButton, CharacterButton;  // open an entry
}  // namespace kind
