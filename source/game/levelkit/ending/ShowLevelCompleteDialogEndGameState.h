#pragma once

#include "game/levelframe/ending/LevelEndState.h"

// The dialog of a won level, which leads to the menu.
class ShowLevelCompleteDialogEndGameState : public Common::LevelEndState
{
public:
    void OnEnter() override;
    void OnDialogComplete();

private:
    Asset<Template> _levelCompleteDialogPrefab;

    FIELDS(_levelCompleteDialogPrefab)
};
