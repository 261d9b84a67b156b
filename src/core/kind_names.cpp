/*
 * Looks a kind up by name; an unknown name throws std::logic_error.
 */
#include "kind_names.h"

#include <stdexcept>

#include "runtime/instance.h"

const Kind& kind_called(std::string_view name) {
  if (const Kind* kind = kind_find(name)) return *kind;
  throw std::logic_error("no kind is called " + std::string(name));
}
