/*
 * Adapts the shared retry state to Match3 by overriding its entry, how results are shown,
 * reloading and the way out.
 */
#pragma once

#include "game/levelframe/ending/LevelRetryState.h"

namespace Match3
{
class ShowTryAgainDialogEndGameState : public Common::LevelRetryState
{
public:
    void OnEnter() override;
    void OnEndGame() override;

private:
    void ShowResult(const Action<>& tryAgain, const Action<>& cancel) override;
    void Reload() override;

    FIELDS_OF(LevelRetryState)
};
}
