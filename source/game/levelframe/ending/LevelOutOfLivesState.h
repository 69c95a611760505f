#pragma once

#include "LevelEndState.h"

namespace Common
{
class InGameOutOfLivesDialogController;

// No life for another try: refill them, wait for one, or go back.
class LevelOutOfLivesState : public LevelEndState
{
public:
    void OnEnter() override;
    void OpenTryAgainDialog();
    void GoToShop();

private:
    Asset<Template> _outOfLivesDialogPrefab;
    Ref<InGameOutOfLivesDialogController> _instantiatedOutOfLivesDialog;

protected:
    FIELDS(_outOfLivesDialogPrefab)
};
}
