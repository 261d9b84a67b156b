/*
 * Finds keywords written in braces and draws texts with their names in bold. One table serves both
 * uses: keywords_in searches a text for its tokens, and runs_of cuts a line into plain and bold
 * pieces. draw_keyword_text then measures those pieces and sets each line centred.
 */
#include "keywords.h"

#include "core/layers.h"
#include "core/texts.h"

std::span<const ChessKeyword> chess_keywords() {
// Each row needs two globals, name and nameExplaination, spelt just so. The table keeps their
// addresses, so a text changed later is still read correctly.
#define ROW(tag, name) {"{" #tag "}", &global::name, &global::name##Explaination},
  static const ChessKeyword keywords[] = {CHESS_KEYWORDS(ROW)};
#undef ROW
  return keywords;
}

// The result follows the table's order, not the text's, and names a repeated keyword once.
std::vector<const ChessKeyword*> keywords_in(const std::string& text) {
  std::vector<const ChessKeyword*> found;
  for (const ChessKeyword& keyword : chess_keywords())
    if (text.find(keyword.token) != text.npos) found.push_back(&keyword);
  return found;
}

namespace {

struct Run {
  std::string text;
  bool bold = false;
};

std::vector<Run> runs_of(std::string line) {
  std::vector<Run> runs;
  while (!line.empty()) {
    // "Gain {X} now" gives "Gain ", the bold name of {X} and " now". Without a complete pair of
    // braces, the rest stays plain text; a token missing from the table yields no run.
    const size_t open = line.find('{'), close = line.find('}', open);
    if (close == line.npos) {
      runs.push_back({line});
      break;
    }
    if (open > 0) runs.push_back({line.substr(0, open)});
    const std::string token = line.substr(open, close + 1 - open);
    for (const ChessKeyword& keyword : chess_keywords())
      if (token == keyword.token) runs.push_back({*keyword.name, true});
    line.erase(0, close + 1);
  }
  return runs;
}

}  // namespace

void draw_keyword_text(double x, double y, const std::string& text, double size) {
  const double line_height = text_height("一", fntSans9) * size;
  for (size_t from = 0; from < text.size(); y += line_height) {
    // The last line has no line break, so find's npos is cut to the text's size. An empty line has
    // no runs but still moves y down.
    const size_t end = std::min(text.find('\n', from), text.size());
    const std::vector<Run> runs = runs_of(text.substr(from, end - from));
    from = end + 1;
    double width = 0;
    // The whole width is needed before drawing, to start half of it left of x. Bold runs are
    // measured the same way here and below, which keeps both sums equal.
    for (const Run& run : runs) width += text_width(run.text, fntSans9) * size;
    double at = x - width / 2;
    for (const Run& run : runs) {
      const TextLook look{.font = fntSans9, .colour = colour::black, .xscale = size, .yscale = size};
      if (run.bold) draw_text_bold(at, y, run.text, look);
      else draw_text(at, y, run.text, look);
      at += text_width(run.text, fntSans9) * size;
    }
  }
}
