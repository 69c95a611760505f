#pragma once

#include "engine/world/Component.h"

namespace Bingo
{
// A ring that empties. Two dark halves lie over it, each seen only on its own side, and turn to bare it clockwise.
class CircularProgressBar : public Component
{
public:
    void SetFractionDone(float fraction);

private:
    Ref<Object> _rightImage;
    Ref<Object> _leftImage;

    FIELDS(_rightImage, _leftImage)
};
}
