#pragma once

#include "EndGameState.h"

namespace Match3
{
// The coins reach the player's balance, and the dialog leads out.
class ShowLevelCompleteEndGameState : public EndGameState
{
public:
    void OnEnter() override;
    void OnStateUpdate() override {}
    void OnDialogComplete();

private:
    FIELDS()
};
}
