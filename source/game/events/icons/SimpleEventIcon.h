#pragma once

#include "game/events/BaseEventIcon.h"

namespace Common
{
// Only the time and the way to the dialog.
class SimpleEventIcon : public BaseEventIcon
{
};
}
