#pragma once
#include <algorithm>
#include <set>
#include <string>
#include <vector>

class Script;

// Plays a battle with the mouse alone: every click goes where a player's would.
class Player {
 public:
  // Takes the card out of the bar and puts it on the cell; column 1 is next to the house.
  static void place(Script& script, int card, int row, int column);
  static void dig_all_up(Script& script);

  // A column of the same machines. What is planned first is the most urgent, and who loses a machine wants it back.
  // Bombs have no column, but go where the monsters are.
  static constexpr int among_monsters = 0;
  void plan(int card, int column, std::vector<int> rows) { wishes_.push_back({card, column, std::move(rows)}); }
  void forget_plan() { wishes_.clear(); }
  // For later: so many star shards, and one card for each of these numbers.
  void keep(int shards, std::vector<int> cards) { kept_shards_ = shards, kept_cards_ = std::move(cards); }
  // Until so much health is on the field no nuke is laid and no star shard spent, and then these machines get them all.
  void save(double health, int card) { saved_for_ = health, fed_card_ = card; }
  // Picks up what lies about and fulfils the plan as energy allows, until the expression holds.
  void defend(Script& script, const std::string& expression, int frames);
  // Where monsters are the cards: sends these into the row, all at once and again when they have fallen, until its
  // brain is eaten.
  static void storm(Script& script, int row, const std::vector<int>& cards, int frames);
  // Plays paddle and pearl until the expression holds.
  static void bounce(Script& script, const std::string& expression, int frames);
  // Drives the only machine by the keys until the expression holds.
  static void steer(Script& script, const std::string& expression, int frames);
  // Strikes everybody who dances in, so many frames before his beat, until the expression holds.
  static void dance(Script& script, double early, const std::string& expression, int frames);

 private:
  struct Wish {
    int card, column;
    std::vector<int> rows;  // none: all
    bool wants(int row) const { return rows.empty() || std::ranges::find(rows, row) != rows.end(); }
  };
  bool keeps(int card) const;
  std::vector<int> columns_for(int card) const;
  bool close_open_row(Script& script) const;
  bool fill_gap(Script& script) const;
  bool place_next(Script& script) const;
  bool clear_belt(Script& script) const;
  bool make_room(Script& script) const;
  bool drive_somebody(Script& script);
  bool feed_somebody(Script& script) const;

  std::vector<Wish> wishes_;
  std::set<int> driven_;  // by id
  int kept_shards_ = 0;
  std::vector<int> kept_cards_;
  double saved_for_ = 0;
  int fed_card_ = 0;
};
