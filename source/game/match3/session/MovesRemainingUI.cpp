/*
 * Polls the game mode each frame, shows the moves left and switches the low-moves animation.
 * Nothing changes while a retry rebuilds the board.
 */
#include "MovesRemainingUI.h"

#include "GameModeBase.h"
#include "Match3GameSettings.h"

#include <utility>

REGISTER_COMPONENT(Match3::MovesRemainingUI)

namespace Match3
{
void MovesRemainingUI::OnCreated()
{
    Instance = this;
    // Hidden until the first real count is known.
    _text->GetObject().SetActive(false);
}

void MovesRemainingUI::Update()
{
    GameModeBase* mode = GameModeBase::Instance;
    if (!mode || !mode->IsLoaded)
        return;
    // Comes before the early return, since winning can end the warning without changing the count.
    Warn(*mode);
    if (mode->GetMovesRemaining() == _shown)
        return;
    _shown = mode->GetMovesRemaining();
    _text->GetObject().SetActive(true);
    _text->SetContent(std::to_string(_shown));
}

void MovesRemainingUI::Warn(GameModeBase& mode)
{
    const bool isLow =
        mode.GameSettings && mode.GetMovesRemaining() <= mode.GameSettings->LowMovesValue && !mode.DidPlayerWin();
    // The exchange stores the new state and returns the old, so the animator is told about changes
    // only. With a limit of 5, the step from 6 to 5 sets LOW.
    if (_animator && isLow != std::exchange(_isLow, isLow))
        _animator->SetBool("LOW", isLow);
}

Vector2 MovesRemainingUI::GetPosition() const
{
    return _text->GetObject().GetPosition();
}
}
