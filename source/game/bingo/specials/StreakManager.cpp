/*
 * Counts matches made in time and trades a full streak for a special. OnBallMatched raises the
 * count and, at the goal, hands over NextSpecialType, draws a new one and starts from zero, while
 * Update copies the progress to the slider.
 */
#include "StreakManager.h"

#include "Special.h"
#include "game/bingo/balls/BingoBallsContainer.h"
#include "game/bingo/session/GameModeBingo.h"
#include "game/common/sound/SoundManager.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(Bingo::StreakManager)

namespace Bingo
{
void StreakManager::OnCreated()
{
    Instance = this;
    _slider->Set(0);
}

void StreakManager::Update()
{
    // Two matches out of 3 fill two thirds. The max prevents a division by zero if the setting is
    // 0.
    const float share = static_cast<float>(_currentStreak) / static_cast<float>(std::max(_streakForPowerup, 1));
    if (_slider->Value != share)
        _slider->Set(share);
}

void StreakManager::OnBallMatched(int number)
{
    const BingoBall* ball = BingoBallsContainer::Instance->GetPreviousBall(number);
    // A late match adds nothing but keeps the streak; a wrong tap is what clears it.
    if (!ball || !ball->GetStreakTimer().IsStreakTimerActive())
        return;
    ++_currentStreak;
    if (!IsStreakComplete())
        return;
    SoundManager::SoundManager::TryPlay("special_earned");
    // Must precede ChooseNextSpecial, or the player would get a different special from the one
    // pictured.
    SpecialsManager::Instance->AddPowerup(NextSpecialType);
    GameModeBingo::Instance->TeachNews();
    ChooseNextSpecial();
    ClearStreak();
}

void StreakManager::ChooseNextSpecial()
{
    NextSpecialType = SpecialsManager::GetNextSpecialType();
    if (const Special* special = SpecialsManager::Instance->GetSpecial(NextSpecialType))
        _image->Sprite = special->GetSprite();
}

void StreakManager::Show()
{
    Common::Show(_uiParent, true);
}

void StreakManager::Hide()
{
    Common::Show(_uiParent, false);
}
}
