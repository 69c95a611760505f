#pragma once

#include "engine/world/Component.h"
#include "game/common/sound/SoundName.h"

#include <string>

class Text;

namespace Common
{
// Counts a label up or down to a new number.
class AnimatedNumberCounter : public Component
{
public:
    // "{0}" in the text is the place of the number.
    Routine CountText(Ref<Text> label, int previousValue, int newValue, std::string formattedResult);

private:
    int _countFPS = 30;
    float _duration = 0.5f;
    SoundName _countSfx;

    FIELDS(_countFPS, _duration, _countSfx)
};
}
