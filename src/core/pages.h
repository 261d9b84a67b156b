#pragma once

// What has pages to turn: a book, the card choice, the music room.
class Pages {
 public:
  int page = 0;  // belongs into FIELDS
  virtual int last_page() const { return 4; }
  virtual bool can_turn() const { return true; }

 protected:
  ~Pages() = default;
};
