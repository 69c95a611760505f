#pragma once

#include "game/levelframe/ending/LevelContinueState.h"
#include "game/common/sound/SoundName.h"

// Offers five more moves, always at the same price.
class ShowContinueDialogEndGameState : public Common::LevelContinueState
{
public:
    void OnEnter() override;
    void OnEndGame() override;
    void DoContinue() override;

private:
    SoundName _sfx;

    FIELDS_OF(LevelContinueState, _sfx)
};
