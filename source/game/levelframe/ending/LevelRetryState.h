#pragma once

#include "LevelEndState.h"

#include "game/common/sound/SoundName.h"

namespace Common
{
class BoosterToggle;
class ProgressionHandler;
class RetryDialog;

// The level is lost: once more, for a life, or away.
class LevelRetryState : public LevelEndState
{
public:
    void OnTryAgain();
    virtual void OnEndGame() = 0;

protected:
    Asset<Template> _dialogPrefab;
    SoundName _sfx;
    Ref<RetryDialog> _dialog;

    void OpenDialog();
    virtual void ShowResult(const Action<>& tryAgain, const Action<>& cancel) = 0; // in the new dialog
    virtual void Reload() = 0;                                                     // the level begins anew
    virtual void ReportLife(ProgressionHandler&) {}
    virtual void ReportNoLives(ProgressionHandler&) {}

private:
    std::vector<Ref<BoosterToggle>> _boosterToggles;

    void UseChosenBoosters(ProgressionHandler& player) const;

protected:
    FIELDS(_dialogPrefab, _sfx)
};
}
