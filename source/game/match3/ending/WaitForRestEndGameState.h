#pragma once

#include "EndGameState.h"

namespace Match3
{
// The last matches still fall. Once all is quiet the result is known and recorded, whatever the show may yet destroy.
class WaitForRestEndGameState : public EndGameState
{
public:
    void OnEnter() override;
    void OnStateUpdate() override;

private:
    float _timeToStateProgression = 0.5f;
    float _timeUntilStateProgression = 0;
    float _longestWait = 20; // a board that never settles must not keep the player
    float _timeWaited = 0;

    static bool IsBoardAtRest();
    static void ReportWhatIsBusy();
    void Leave();
    void PrepareWin();
    static void PrepareLoss();

    FIELDS(_timeToStateProgression, _longestWait)
};
}
