#include "BoardView.h"

REGISTER_COMPONENT(Solitaire::BoardView)
