#pragma once

#include "engine/world/Component.h"

class Text;

namespace BubblePop
{
// Shows the seconds since the level began, for whoever tunes one.
class ElapsedTimeUI : public Component
{
public:
    void Update() override;

private:
    Ref<Text> _text;
    float _elapsedTime = 0;

    FIELDS(_text)
    WATCH(_elapsedTime)
};
}
