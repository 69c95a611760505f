#pragma once

#include "EndGameState.h"
#include "engine/world/Template.h"

namespace Common
{
class InGameOutOfLivesDialogController;
}

namespace Match3
{
// No life for another try: refill them, or go back.
class ShowOutOfLivesDialogEndGameState : public EndGameState
{
public:
    void OnEnter() override;
    void OnStateUpdate() override {}
    void OpenTryAgainDialog();
    void GoToShop();

private:
    Asset<Template> _outOfLivesDialogPrefab;
    Ref<Common::InGameOutOfLivesDialogController> _instantiatedOutOfLivesDialog;

    FIELDS(_outOfLivesDialogPrefab)
};
}
