/*
 * Opens the retry dialog as its base does, then adds one display for each goal under a common
 * parent.
 */
#include "TryAgainDialog.h"

#include "RetryGoalDisplay.h"

#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(TryAgainDialog)

void TryAgainDialog::Show(const Action<>& tryAgainCallback, const Action<>& cancelCallback,
                          const std::vector<GoalDescription>& goals)
{
    Show(tryAgainCallback, cancelCallback);
    for (const GoalDescription& goal : goals)
        Object::Create(*_goalDisplayPrefab, _goalsParent).Get<RetryGoalDisplay>()->Show(goal);
    // Comes last, when all the displays are in place.
    Common::ShrinkToFit(*_goalsParent);
}
