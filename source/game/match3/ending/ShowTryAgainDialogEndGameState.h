#pragma once

#include "EndGameState.h"
#include "engine/world/Template.h"

namespace Common
{
class BoosterToggle;
}

namespace Match3
{
class TryAgainDialog;

// The level is lost: once more, for a life, or away.
class ShowTryAgainDialogEndGameState : public EndGameState
{
public:
    void OnEnter() override;
    void OnStateUpdate() override {}
    void OnTryAgain();
    void OnEndGame();

private:
    Asset<Template> _dialogPrefab;
    std::string _sfx;
    Ref<TryAgainDialog> _dialog;
    std::vector<Ref<Common::BoosterToggle>> _boosterToggles;

    void CreateDialog();
    void UseChosenBoosters() const;

    FIELDS(_dialogPrefab, _sfx)
};
}
