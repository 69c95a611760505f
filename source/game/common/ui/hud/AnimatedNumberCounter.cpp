/*
 * Steps a label towards a new number at a fixed rate, with a step chosen to fit the duration.
 */
#include "AnimatedNumberCounter.h"

#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/sound/SoundManager.h"

#include <algorithm>
#include <cmath>

REGISTER_COMPONENT(Common::AnimatedNumberCounter)

namespace Common
{
Routine AnimatedNumberCounter::CountText(Ref<Text> label, int previousValue, int newValue, std::string formattedResult)
{
    const float rounds = std::max(1.0f, _duration * static_cast<float>(_countFPS));
    // With 0.5 s at 30 per second there are 15 rounds: from 0 to 100 the step is 7, and the last
    // one is cut to end on 100. Rounding up keeps the step at least 1, so the loop ends.
    const int step = static_cast<int>(std::ceil(static_cast<float>(std::abs(newValue - previousValue)) / rounds));
    for (int value = previousValue; value != newValue;)
    {
        if (!_countSfx.empty())
            SoundManager::SoundManager::TryPlay(_countSfx);
        value = value < newValue ? std::min(value + step, newValue) : std::max(value - step, newValue);
        if (label)
            label->SetContent(Texts::Fill(formattedResult, {{"0", Texts::Number(value)}}));
        co_await Seconds{1.0 / _countFPS};
    }
}
}
