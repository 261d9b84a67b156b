#include <cstdio>
#include <exception>
#include <string_view>

#include "names.h"

int main(int argc, char** argv) try {
  const std::string_view command = argc > 1 ? argv[1] : "";
  if (command == "names" && argc == 4) {
    bake_names(argv[2], argv[3]);
    return 0;
  }
  std::fputs("usage: bake names ASSETS OUT\n", stderr);
  return 2;
} catch (const std::exception& error) {
  std::fprintf(stderr, "bake: %s\n", error.what());
  return 1;
}
