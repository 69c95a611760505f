#pragma once

#include "game/common/ending/LevelContinueState.h"

// Offers five more moves, always at the same price.
class ShowContinueDialogEndGameState : public Common::LevelContinueState
{
public:
    void OnEnter() override;
    void OnEndGame() override;
    void DoContinue() override;

private:
    std::string _sfx;

    FIELDS_OF(LevelContinueState, _sfx)
};
