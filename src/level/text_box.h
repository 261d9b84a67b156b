#pragma once

// Opens the advice box or takes over the open one; false while that is locked. A countdown of -1 never closes it.
bool show_text_box(int type, bool lock, double close_countdown);
