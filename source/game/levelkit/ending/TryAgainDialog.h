#pragma once

#include "game/levelframe/ending/RetryDialog.h"
#include "game/levelkit/goals/LevelGoals.h"

// A lost level: which goals were reached and which not.
class TryAgainDialog : public Common::RetryDialog
{
public:
    using RetryDialog::Show;
    void Show(const Action<>& tryAgainCallback, const Action<>& cancelCallback,
              const std::vector<GoalDescription>& goals);

private:
    Asset<Template> _goalDisplayPrefab;

    FIELDS_OF(RetryDialog, _goalDisplayPrefab)
};
