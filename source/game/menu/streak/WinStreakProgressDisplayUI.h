#pragma once

#include "engine/world/Component.h"

class Text;

namespace Common
{
// Shows one of several pictures, by the number of levels won in a row.
class WinStreakProgressDisplayUI : public Component
{
public:
    void OnCreated() override;

private:
    std::vector<Ref<Object>> _displays;
    Ref<Text> _streakNumber;
    Ref<Text> _countDownNumber; // wins still missing to the last picture

    FIELDS(_displays, _streakNumber, _countDownNumber)
};
}
