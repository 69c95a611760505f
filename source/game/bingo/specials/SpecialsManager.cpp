/*
 * Keeps earned specials in a row of buttons, last in, first out, and lets one be in use at a time.
 * AddPowerup fills the first free button and a click uses the last filled one, which moves to
 * _currentPowerup and receives the tile taps. OnPowerupComplete, Update or PutDown empties that
 * slot again. No separate count is kept: a button is filled while its object is active.
 */
#include "SpecialsManager.h"

#include "Special.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "game/bingo/session/GameModeBingo.h"
#include "game/common/ui/Parts.h"
#include "game/levelkit/powerups/InGamePowerups.h"
#include "game/tutorial/TutorialManager.h"

#include <algorithm>

REGISTER_COMPONENT(Bingo::SpecialsManager)
REGISTER_COMPONENT(Bingo::SpecialButton)

namespace Bingo
{
void SpecialsManager::AddPowerup(SpecialType specialType)
{
    // The count doubles as the index of the first free button. That works because only the newest
    // button is emptied, which leaves no gaps: with 0 and 1 filled, the next special goes to 2.
    const int count = GetPowerupsCount();
    Special* special = GetSpecial(specialType);
    if (special && count < std::ssize(_powerupButtons))
        _powerupButtons[count]->ShowPowerup(*special);
}

int SpecialsManager::GetPowerupsCount() const
{
    return static_cast<int>(
        std::ranges::count_if(_powerupButtons, [](const auto& button) { return button->IsShowing(); }));
}

SpecialButton* SpecialsManager::GetNewestButton() const
{
    const int count = GetPowerupsCount();
    return count > 0 ? _powerupButtons[count - 1].Get() : nullptr;
}

Special* SpecialsManager::GetSpecial(SpecialType specialType) const
{
    for (Special* special : GetObject().GetAllInChildren<Special>())
        if (special->GetSpecialType() == specialType)
            return special;
    Log::Error("Can't find special: {}", NameOf(specialType));
    return nullptr;
}

SpecialsManager::SpecialType SpecialsManager::GetNextSpecialType()
{
    // COUNT is 3, so the bounds are 1 and 2, which keeps NONE and COUNT out of the draw.
    return static_cast<SpecialType>(Random::Play().Integer(1, static_cast<int>(SpecialType::COUNT) - 1));
}

void SpecialsManager::OnPowerupButtonClicked(SpecialButton*)
{
    SpecialButton* button = GetNewestButton();
    GameModeBingo& mode = *GameModeBingo::Instance;
    if (!button || _currentPowerup || mode.CurrentGameState != GameModeBingo::GameState::PLAYING || mode.IsPaused())
        return;
    // Fetched before Hide below, which clears the button's own reference.
    Special* special = button->GetPowerup();
    if (!special->CanBeUsed())
        return;
    // A powerup that is merely held gives way. If one is still active afterwards, the special has
    // not been touched and stays in its button.
    if (InGamePowerups* hand = InGamePowerups::Instance)
        hand->PutBack();
    if (InGamePowerups::HasActivePowerup()) // at work
        return;
    special->Use();
    _currentPowerup = special;
    button->Hide();
    mode.OnUsingPowerup();
}

// A rocket that still flew may have taken the last square that a free daub could have had.
void SpecialsManager::Update()
{
    if (!_currentPowerup || _currentPowerup->CanBeUsed())
        return;
    _currentPowerup->PutDown();
    OnPowerupComplete();
}

bool SpecialsManager::IsSpecialBlockingInput() const
{
    return _currentPowerup && _currentPowerup->BlockingInput();
}

void SpecialsManager::OnTileClicked(Tile& tile)
{
    if (_currentPowerup)
        _currentPowerup->OnTileClicked(tile);
}

void SpecialsManager::OnPowerupComplete()
{
    // Emptied before the mode is told, so whatever the mode does next finds no special in use.
    _currentPowerup = nullptr;
    GameModeBingo::Instance->OnPowerupComplete();
}

void SpecialsManager::PutDown()
{
    // Empties the slot and closes the panel without telling the game mode, unlike
    // OnPowerupComplete. With nothing in use it does nothing.
    if (const Ref<Special> special = std::exchange(_currentPowerup, nullptr))
        special->PutDown();
}

void SpecialsManager::Show()
{
    Common::Show(_ballsParent, true);
}

void SpecialsManager::Hide()
{
    Common::Show(_ballsParent, false);
}

void SpecialButton::ShowPowerup(Special& special)
{
    _powerup = &special;
    _powerupImage->Sprite = special.GetSprite();
    GetObject().SetActive(true);
}

Special* SpecialButton::GetPowerup() const
{
    return _powerup;
}

void SpecialButton::Use()
{
    if (!TutorialManager::Instance || !TutorialManager::Instance->IsTutorialRunning)
        return SpecialsManager::Instance->OnPowerupButtonClicked(this);
    // Use is called again when the tutorial ends. IsTutorialRunning has to be false by then, or it
    // would only add itself as a listener once more.
    Action<> useAfterwards; // the lesson that hands it out ends with this tap
    useAfterwards.Add(this, &SpecialButton::Use);
    TutorialManager::Instance->TutorialEndAddListener(useAfterwards);
}

void SpecialButton::Hide()
{
    _powerup = nullptr;
    // This is what frees the place, since IsShowing reads the object's active state.
    GetObject().SetActive(false);
}
}
