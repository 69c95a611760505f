// An impatient player who taps and drags everything, asked or not.

#include "Referee.h"

#include "engine/drawing/Screen.h"
#include "engine/interface/Control.h"
#include "engine/interface/Picking.h"
#include "engine/testing/Playtest.h"
#include "engine/world/Clock.h"
#include "engine/world/World.h"

#include <random>

namespace
{
class Monkey
{
public:
    explicit Monkey(unsigned seed) : _luck(seed) {}

    void Play(double seconds)
    {
        const DateTime end = Clock::GetUtcNow() + TimeSpan::FromSeconds(seconds);
        while (Clock::GetUtcNow() < end)
        {
            Act();
            // Two times in three 0 to 5 frames pass, otherwise 0 to 89.
            Playtest::RunFrames(Draw(3) ? Draw(6) : Draw(90)); // mostly in a hurry
        }
    }

private:
    // Hooks in its checks when the monkey is built and takes them out when it is destroyed, so
    // they last as long as the play.
    Referee _referee;
    std::minstd_rand _luck; // its own, so that the game's stays as it was

    // From 0 to below - 1; below must be positive, as a remainder by zero is undefined.
    int Draw(int below) { return static_cast<int>(_luck() % static_cast<unsigned>(below)); }

    void Act()
    {
        const Vector2 place = Draw(2) ? FindControl() : DrawPoint();
        // Kinds 0 to 4 tap once, 5 taps twice, 6 to 8 drag a short way, and 9 drags far.
        const int kind = Draw(10);
        if (kind < 6)
            Playtest::Tap(place);
        if (kind == 5)
            Playtest::Tap(place);
        if (kind < 6)
            return;
        // Up to half a screen to either side: with a width of 1000, a short drag goes at most 150
        // across, a long one 500.
        const Vector2 step = DrawPoint() - Screen::GetSize() * 0.5f;
        Playtest::Drag(place, place + step * (kind < 9 ? 0.3f : 1), Draw(20) / 60.0);
    }

    Vector2 DrawPoint()
    {
        const Vector2 screen = Screen::GetSize();
        // Braces are evaluated from left to right, so X takes its number before Y and a seed gives
        // the same points again.
        return {static_cast<float>(Draw(static_cast<int>(screen.X))),
                static_cast<float>(Draw(static_cast<int>(screen.Y)))};
    }

    Vector2 FindControl()
    {
        std::vector<Control*> shown = World::All<Control>();
        std::erase_if(shown, [](const Control* control) { return !Picking::IsShown(control->GetObject()); });
        return shown.empty() ? DrawPoint()
                             : Picking::CenterOf(shown[Draw(static_cast<int>(shown.size()))]->GetObject());
    }
};

AT_START(Playtest::AddCommand(
    "monkey", "SECONDS SEED",
    [](const Playtest::Words& words)
    { Monkey(static_cast<unsigned>(Playtest::ToInteger(words[1]))).Play(Playtest::ToNumber(words[0])); }));
}
