/*
 * Turns what the window reports into one state that holds for a whole frame. Press, Move, Release
 * and Cancel only queue; in the input phase ReadReports takes from the queue, then Pointer steps.
 * Keys and text gather aside and are swapped in whole, so each lasts one frame.
 */
#include "Input.h"

#include "Pointer.h"
#include "engine/world/Phases.h"

#include <deque>

namespace
{
struct Report
{
    TouchPhase What; // Began, Moved, Ended or Cancelled
    Vector2 Position;
};

struct State
{
    std::deque<Report> Reports; // what the window told and no frame has shown yet
    std::vector<std::string> NewKeys;
    std::string NewText;

    TouchPhase Phase = TouchPhase::None;
    Vector2 Position;
    bool IsDown = false;
    std::vector<std::string> Keys;
    std::string Text;
};
State state;

bool IsTurningPoint(TouchPhase phase)
{
    return phase == TouchPhase::Began || phase == TouchPhase::Ended || phase == TouchPhase::Cancelled;
}

void Take(const Report& report)
{
    const bool begins = report.What == TouchPhase::Began;
    // Without a finger down, a move changes the position but shows no phase.
    if (report.What == TouchPhase::Moved)
        state.Phase = state.IsDown ? TouchPhase::Moved : TouchPhase::None;
    else if (begins == state.IsDown)
        return; // a second finger, or the end of one that never began
    else
    {
        state.Phase = report.What;
        state.IsDown = begins;
    }
    // A cancel is queued with an empty position, so the last real one stays.
    if (report.What != TouchPhase::Cancelled)
        state.Position = report.Position;
}

// Each frame shows at most one beginning or end, so that nobody misses a quick tap.
void ReadReports()
{
    // Has to come before the loop: a Began left from the last frame would stop it at once.
    state.Phase = state.IsDown ? TouchPhase::Still : TouchPhase::None;
    // With Began, Moved and Ended queued, the first frame takes Began and stops; the second takes
    // Moved and Ended and shows Ended.
    while (!state.Reports.empty() && !IsTurningPoint(state.Phase))
    {
        const Report report = state.Reports.front();
        state.Reports.pop_front();
        Take(report);
    }
    state.Keys = std::exchange(state.NewKeys, {});
    state.Text = std::exchange(state.NewText, {});
}

AT_START(Phases::Add(Phase::Input,
                     []
                     {
                         ReadReports();
                         Pointer::Step();
                     }));
// Reports that are still queued go too.
AT_START(Phases::AddReset([] { state = {}; }));
}

TouchPhase Input::GetPhase()
{
    return state.Phase;
}

Vector2 Input::GetPosition()
{
    return state.Position;
}

bool Input::IsDown()
{
    return state.IsDown;
}

bool Input::WentDown()
{
    return state.Phase == TouchPhase::Began;
}

bool Input::WentUp()
{
    // A cancelled press does not count as going up.
    return state.Phase == TouchPhase::Ended;
}

bool Input::IsOnControl()
{
    return Pointer::BeganOnControl();
}

bool Input::WasKeyPressed(std::string_view key)
{
    return std::find(state.Keys.begin(), state.Keys.end(), key) != state.Keys.end();
}

std::string Input::GetTypedText()
{
    return state.Text;
}

void Input::Press(Vector2 position)
{
    state.Reports.push_back({TouchPhase::Began, position});
}

void Input::Move(Vector2 position)
{
    state.Reports.push_back({TouchPhase::Moved, position});
}

void Input::Release(Vector2 position)
{
    state.Reports.push_back({TouchPhase::Ended, position});
}

void Input::Cancel()
{
    state.Reports.push_back({TouchPhase::Cancelled, {}});
}

void Input::PressKey(std::string key)
{
    state.NewKeys.push_back(std::move(key));
}

void Input::Type(std::string text)
{
    state.NewText += text;
}
