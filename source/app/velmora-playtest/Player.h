#pragma once

#include "Referee.h"

#include "engine/world/Clock.h"

#include <map>

class Control;

// Plays by himself and wants to go on: wins level after level, and takes whatever leads there.
class Player
{
public:
    explicit Player(const std::string& mode = "Match3");
    virtual ~Player() = default;

    void PlayFor(double seconds);
    void WinLevels(int count); // ends in the menu, where the next level can be begun
    void WinNext();            // ends where the won level shows its end

    // Greetings and gifts come one after the other; the last one has gone when none follows for a while.
    static void CloseGreetings();

protected:
    Referee _referee;
    std::vector<std::string> _ways; // what leads on, the best first

    static bool IsFree(const Control& control);
    static bool IsNextLevelOffered();
    void GoOn(); // with one step
    void Take(const Control& way);
    void Pass(int frames, bool hasPlayed);

    virtual CoreKit::Skill GetSkill() const { return CoreKit::Skill::PLAIN; }
    virtual bool FollowsWhim(const CoreKit::PuzzleMode&) { return false; } // in place of a move
    virtual const Control* Choose(const std::vector<const Control*>& ways) { return ways.front(); }

private:
    int _won = 0;
    int _movesLeft = 0;
    long _idle = 0; // frames, as all of these
    long _framesLeft = 0;
    long _lastFrame = Clock::GetFrame();
    std::map<std::string, int> _tried; // since the last move

    std::size_t Rank(const Control& control) const;
    const Control* FindWayOn();
};
