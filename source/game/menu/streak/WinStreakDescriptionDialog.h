#pragma once

#include "engine/world/Component.h"

class Button;

namespace Common
{
// Explains the bonus for levels won in a row, and marks the one that the player has.
class WinStreakDescriptionDialog : public Component
{
public:
    void Init(int currStreak, const Action<>& onCloseAction);

private:
    std::vector<Ref<Object>> _activeBanners;
    Ref<Button> _playButton;
    std::vector<Ref<Button>> _closeButtons;

    FIELDS(_activeBanners, _playButton, _closeButtons)
};

class WinStreakAlternateDescriptionDialog : public Component
{
public:
    void Init(int currStreak, const Action<>& onCloseAction);

private:
    std::vector<Ref<Button>> _closeButtons;

    FIELDS(_closeButtons)
};
}
