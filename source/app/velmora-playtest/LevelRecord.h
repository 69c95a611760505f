#pragma once

#include "game/common/modes/PuzzleMode.h"

#include <deque>

// What a referee writes down, frame by frame: the level that is played, what the player owns, and what he touched.
class LevelRecord
{
public:
    using Result = CoreKit::PuzzleMode::Result;
    struct Belongings
    {
        int LevelsWon = 0; // in all modes
        int Stars = 0;
        int Lives = 0;
        int Coins = 0;
        static Belongings Count();
    };

    const CoreKit::PuzzleMode* Mode = CoreKit::PuzzleMode::FindRunning(); // now
    Result Verdict = Mode ? Mode->GetResult() : Result::Open;
    Result FormerVerdict = Result::Open; // a frame ago, as the next
    Belongings Now = Belongings::Count();
    Belongings Former = Now;
    Belongings AtStart = Now;
    Belongings BeforeWin = Now;
    bool Begins = false;                       // in this frame
    bool IsLeft = false;                       // in this frame the menu is back
    int CoinsEarned = 0;                       // by the win, as its own tally says
    int StarsDue = 0;                          // one for a win, but for none of a level that has come back at random
    int FramesSinceLevel = Mode ? 0 : LongAgo; // that the menu had to take over what it brought

    void Follow();
    bool IsDecided() const { return Verdict != Result::Open && FormerVerdict == Result::Open; } // in this frame
    std::string Describe() const;

private:
    static constexpr int LongAgo = 1 << 20;
    struct Touch
    {
        std::string What; // a control's name, or a point of the screen
        int Times = 1;
    };

    int _level = 0;
    bool _isInMenu = false;
    bool _hasSeenWin = false;   // from its beginning
    std::deque<Touch> _touches; // the last ones

    void FollowLevel();
    void FollowFinger();
};
