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
    if (GameModeSolitaire::Instance->CurrentGameState == GameState::GAMEOVER_WIN && Input::WentDown())
        return GameModeSolitaire::Instance->SkipFanfare();
    if (!IsPlaying())
        return;
    if (Input::WentDown())
        return HandleMouseDown();
    if (Input::WentUp() && InGamePowerups::HasActivePowerup())
        InGamePowerups::Instance->MouseUp();
}

bool PlayerInput::IsPlaying()
{
    const GameState state = GameModeSolitaire::Instance->CurrentGameState;
    return (state == GameState::PLAYING || state == GameState::TUTORIAL) && !GameModeSolitaire::IsPaused();
}

void PlayerInput::HandleMouseDown()
{
    if (InGamePowerups::HasActivePowerup())
        InGamePowerups::Instance->MouseDown();
    else if (const Card* card = Utils::Instance->GetCardUnderMouse(); card && Pointer::GetTap().MayMove())
        card->OnClicked();
}
}
