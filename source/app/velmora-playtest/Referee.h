#pragma once

#include "game/common/modes/PuzzleMode.h"

#include <deque>

namespace Common
{
class PowerupUI;
}

// Stands beside those who play by themselves, and ends the script when the game breaks its own rules. There are few, and
// they hold in every mode: the referee knows none, and asks what all of them answer.
class Referee
{
public:
    Referee(); // begins to watch
    ~Referee();
    Referee(const Referee&) = delete;
    Referee& operator=(const Referee&) = delete;

    // For whoever plays, when it is his turn: he picks up every helper that he owns, and puts it back.
    void TryHelpers();
    [[noreturn]] void Whistle(const std::string& what) const; // what was broken, where, and what was touched before

private:
    using Result = CoreKit::PuzzleMode::Result;
    static constexpr int TimeToCountUp = 60; // frames in which the menu takes over what a level brought
    struct Touch
    {
        std::string What; // a control's name, or a point of the screen
        int Times = 1;
    };
    struct Belongings
    {
        int LevelsWon = 0;
        int Stars = 0;
        int Lives = 0;
        int Coins = 0;
    };

    const CoreKit::PuzzleMode* _mode = nullptr; // whose level is played
    int _level = 0;
    bool _isRandomLevel = false;
    Result _result = Result::Open;
    Belongings _former;  // in the last frame
    Belongings _atStart; // of the level
    int _coinsBeforeWin = 0;
    int _coinsEarned = 0;    // as the level's own tally says
    int _livesBeforeTry = 0; // one of them pays for it
    bool _isTryPaid = true;
    bool _hasWon = false;
    bool _isInMenu = false;
    int _framesSinceLevel = TimeToCountUp + 1;
    int _framesAtRest = 0;
    int _looksInVain = 0;       // for a helper that answers
    std::deque<Touch> _touches; // the last ones

    static Belongings CountBelongings();
    static std::vector<const Common::PowerupUI*> GetOwnedHelpers();

    void Watch();
    void NoteTouch();
    void FollowLevel();
    void BeginLevel();

    // The rules.
    void JudgeResult() const;
    void JudgeWin(const Belongings& now) const;
    void JudgeReward(const Belongings& now, Result former);
    void JudgeLives(const Belongings& now, Result former);
    void JudgeRest();
    static const Common::PowerupUI* FindSilentHelper();
};
