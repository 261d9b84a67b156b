#include "picking.h"

#include "kinds.h"
#include "runtime/world.h"

const Kind kind::Picking{"Picking", nullptr, make<::Picking>};

Picking* picking() { return world().first<Picking>(kind::Picking); }

void Picking::step() {
  x = mouse_x();
  y = mouse_y();
}

void picking_set(double type, double price, const Instance* source, bool command) {
  Picking* hand = picking();
  if (!hand) return;
  hand->type = type;
  hand->price = price;
  hand->obj = source;
  hand->command = command;
  hand->frame_lock = true;
}
void picking_reset() { picking_set(Picking::Nothing, 0, nullptr, false); }
