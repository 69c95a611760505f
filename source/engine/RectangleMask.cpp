#include "Widgets.h"

REGISTER_COMPONENT(RectangleMask)
