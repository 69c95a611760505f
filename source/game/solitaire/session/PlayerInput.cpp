/*
 * Turns presses into play. Update first asks whether the tutorial lets the pointer through and
 * whether the level takes input, then hands a press to the active power-up or, without one, to the
 * card under the pointer.
 */
#include "PlayerInput.h"

#include "GameModeSolitaire.h"
#include "Utils.h"
#include "engine/interface/Input.h"
#include "engine/interface/Pointer.h"
#include "engine/interface/Tap.h"
#include "game/levelkit/powerups/InGamePowerups.h"
#include "game/tutorial/TutorialManager.h"

REGISTER_COMPONENT(Solitaire::PlayerInput)

namespace Solitaire
{
using GameState = GameModeSolitaire::GameState;

void PlayerInput::Update()
{
    if (!GameModeSolitaire::Instance || (TutorialManager::Instance && !TutorialManager::Instance->MouseOverHighlight()))
        return;
    // Stands before IsPlaying, which is false once the level is won and would swallow the press.
    if (GameModeSolitaire::Instance->CurrentGameState == GameState::GAMEOVER_WIN && Input::WentDown())
        return GameModeSolitaire::Instance->SkipFanfare();
    if (!IsPlaying())
        return;
    if (Input::WentDown())
        return HandleMouseDown();
    if (Input::WentUp() && InGamePowerups::HasActivePowerup())
        InGamePowerups::Instance->MouseUp();
}

// The level's own lesson means the cards as they were dealt: until it begins, nobody plays.
bool PlayerInput::IsPlaying()
{
    const GameModeSolitaire& mode = *GameModeSolitaire::Instance;
    const TutorialManager* teacher = TutorialManager::Instance;
    // Between the first draw and the first lesson HasBegun is false and no tutorial runs, so
    // presses are ignored. In the pause before a later lesson HasBegun is true, and play goes on.
    const bool isTaught =
        mode.CurrentGameState == GameState::TUTORIAL && (mode.HasBegun() || (teacher && teacher->IsTutorialRunning));
    return (mode.CurrentGameState == GameState::PLAYING || isTaught) && !GameModeSolitaire::IsPaused();
}

void PlayerInput::HandleMouseDown()
{
    if (InGamePowerups::HasActivePowerup())
        InGamePowerups::Instance->MouseDown();
    else if (const Card* card = Utils::Instance->GetCardUnderMouse(); card && Pointer::GetTap().MayMove())
        card->OnClicked();
}
}
