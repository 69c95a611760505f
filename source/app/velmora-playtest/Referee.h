#pragma once

#include "LevelRecord.h"

namespace Common
{
class PowerupUI;
}

// Stands beside those who play by themselves, and ends the script when the game breaks its own rules. They are few, and
// the same in every mode: the referee knows none of them, and asks what all can answer.
class Referee
{
public:
    Referee(); // watches from now on
    ~Referee();
    Referee(const Referee&) = delete;
    Referee& operator=(const Referee&) = delete;

    // For who plays, when it is his turn: every helper that he owns can be picked up, and put back.
    void TryHelpers() const;
    [[noreturn]] void Whistle(const std::string& fault) const;

private:
    LevelRecord _record;
    bool _isTryPaid = _record.Verdict == LevelRecord::Result::Open;
    int _livesBeforeTry = _record.Now.Lives;
    int _framesAtRest = 0;
    int _looksInVain = 0; // for a helper that answers

    void Watch();
    void LostLevelLacksGoal() const;
    void WinCountsOnce() const;
    void WinPaysWhatItTells() const;
    void TryCostsOneLife();
    void HelpersAnswerAtRest();

    void NoteRest();
    bool AwaitRest() const;
    void PickUpAndPutBack(const Common::PowerupUI& helper) const;
};
