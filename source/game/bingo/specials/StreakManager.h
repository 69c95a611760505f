#pragma once

#include "SpecialsManager.h"

#include "engine/interface/Slider.h"

namespace Bingo
{
// Counts matches of the newest ball made in its time. Enough of them in a row bring the pictured special.
class StreakManager : public Component
{
public:
    static inline Ref<StreakManager> Instance;

    SpecialsManager::SpecialType NextSpecialType = SpecialsManager::SpecialType::NONE;

    void OnBallMatched(int number);
    bool IsStreakComplete() const { return _currentStreak >= _streakForPowerup; }
    void ClearStreak() { _currentStreak = 0; }
    void Show();
    void Hide();

    void OnCreated() override;
    void OnStarted() override { ChooseNextSpecial(); }
    void Update() override;

private:
    Ref<Slider> _slider;
    Ref<Object> _uiParent;
    Ref<Image> _image; // of the next special
    int _streakForPowerup = 3;
    int _currentStreak = 0;

    void ChooseNextSpecial();

    FIELDS(_slider, _uiParent, _image, _streakForPowerup)
    WATCH(_currentStreak, NextSpecialType)
};
}
