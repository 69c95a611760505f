// How a playtest aims, and what it reads from the bubbles.

#include "engine/drawing/Camera.h"
#include "engine/interface/Input.h"
#include "engine/testing/Playtest.h"
#include "engine/world/World.h"
#include "game/bubblepop/board/BubbleController.h"
#include "game/bubblepop/board/BubbleObject.h"
#include "game/bubblepop/board/LevelController.h"
#include "game/bubblepop/launcher/ShooterObject.h"

namespace BubblePop
{
namespace
{
using Words = Playtest::Words;

// A fixed distance in world units, so commands differ only by their angle.
constexpr float REACH = 5; // from the launcher to the finger

// Degrees to the right of straight up. The finger stays down.
void Aim(const Words& words)
{
    const auto shooters = World::All<ShooterObject>();
    if (shooters.empty())
        throw Playtest::Failure("there is no launcher");
    // The minus turns the way clockwise: 90 degrees gives (5, 0), to the right of the muzzle.
    const Vector2 way = Rotated({0, REACH}, -static_cast<float>(Playtest::ToNumber(words[0])));
    const Vector2 pixel = Camera::GetMain()->WorldToScreen(shooters.front()->GetMuzzle() + way);
    // A finger that is already down is dragged on, so several aims in a row stay one touch.
    if (Input::IsDown())
        Input::Move(pixel);
    else
        Input::Press(pixel);
    Playtest::RunFrames(1);
}

// Aim runs a frame with the finger down at the new place. Only then does the finger lift, and that
// gets a frame of its own.
void Shoot(const Words& words)
{
    Aim(words);
    Input::Release(Input::GetPosition());
    Playtest::RunFrames(1);
}

// Takes raw grid numbers and compares places, so a bubble counts once it is within 0.1 of the
// cell. No board and an empty cell both give NONE.
std::string GetColour(const Words& words)
{
    const Vector2 cell =
        LevelController::RawGridToGameGrid(Playtest::ToInteger(words[0]), Playtest::ToInteger(words[1]));
    if (const BubbleController* board = BubbleController::CurrentBubbleControllerObj)
        for (const Ref<BubbleObject>& bubble : board->BubbleList)
            if (bubble && Distance(bubble->GetObject().GetLocalPosition(), cell) < 0.1f)
                return std::to_string(bubble->GetColourID());
    return "NONE";
}

AT_START(Playtest::AddCommand("aim", "DEGREES", &Aim) && Playtest::AddCommand("shoot", "DEGREES", &Shoot) &&
         Playtest::AddExpression("bubble", "X Y", &GetColour));
}
}
