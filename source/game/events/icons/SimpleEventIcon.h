#pragma once

#include "BaseEventIcon.h"

namespace Common
{
// Only the time and the way to the dialog.
class SimpleEventIcon : public BaseEventIcon
{
};
}
