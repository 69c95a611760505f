/*
 * Asks the running mode for its moves in every frame, writes the number when it changes and
 * switches the warning for the last ones. The text stays hidden until there is a mode to ask.
 */
#include "MovesRemainingUI.h"

#include "engine/animation/Animator.h"
#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/utilities/Utilities.h"
#include "game/levelkit/ending/EndGameManager.h"

REGISTER_COMPONENT(MovesRemainingUI)

void MovesRemainingUI::OnCreated()
{
    Instance = this;
    _text->GetObject().SetActive(false);
}

void MovesRemainingUI::Update()
{
    CoreKit::GameModeInterface* mode = CoreKit::GameModeRuntimeManager::PeekMode();
    if (!mode)
        return;
    // Stands before the early return, because a win can end the warning while the number stays the
    // same.
    Warn(mode->GetMovesRemaining());
    if (mode->GetMovesRemaining() == _shown)
        return;
    _shown = mode->GetMovesRemaining();
    _text->GetObject().SetActive(true);
    _text->SetContent(std::to_string(*_shown));
}

void MovesRemainingUI::Warn(int moves)
{
    // Once set, this stays set. With a limit of 5, a level that begins with 5 moves gives no
    // warning, while one that begins with 6 warns as soon as 5 are left.
    _canRunLow |= moves > _lowMoves;
    const bool isWon = EndGameManager::IsRunning() && EndGameManager::Instance->LevelWon;
    const bool isLow = _canRunLow && moves <= _lowMoves && !isWon;
    // The animator is told only when the state changes, not in every frame.
    if (auto* animator = Get<Animator>(); animator && isLow != std::exchange(_isLow, isLow))
        animator->SetBool("LOW", isLow);
}

std::string MovesRemainingUI::GetMovesName() const
{
    return Utilities::ToLower(_caption->Content);
}

Vector2 MovesRemainingUI::GetPosition() const
{
    return _text->GetObject().GetPosition();
}
