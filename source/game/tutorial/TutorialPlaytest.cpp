/*
 * Plays tutorials in playtests through the "follow tutorial" command. Follow looks at the manager
 * every ten frames and, when a stage waits for the player, has Obey answer for it: along the
 * stage's first gesture, else on its first highlight, else in the middle of the screen.
 */
#include "TutorialPlaytest.h"

#include "TutorialGesture.h"
#include "TutorialHighlight.h"
#include "TutorialManager.h"
#include "TutorialStage.h"

#include "engine/drawing/Screen.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Picking.h"
#include "engine/testing/Playtest.h"
#include "engine/world/World.h"

namespace Common::TutorialKit
{
namespace
{
constexpr double SwipeTime = 0.2;
constexpr int LongestTutorial = 6 * 60; // looks at it, one every ten frames

const TutorialStage* FindStage()
{
    const auto stages = World::All<TutorialStage>();
    return stages.empty() ? nullptr : stages.back();
}

// To its end, or for some of its stages.
void Follow(const Playtest::Words& words)
{
    // Without a number the count starts at -1 and only falls, so it never meets 0. With 2, two
    // looks that find a stage waiting are obeyed, and the third returns before it is.
    int stages = words.empty() ? -1 : Playtest::ToInteger(words[0]);
    for (int frame = 0; TutorialManager::Instance && TutorialManager::Instance->IsTutorialRunning; ++frame)
    {
        // Each look is ten frames, so the failure comes after 361 looks, or 3610 frames.
        if (frame > LongestTutorial)
            throw Playtest::Failure("the tutorial does not end");
        if (TutorialPupil::IsAsked() && stages-- == 0)
            return;
        if (TutorialPupil::IsAsked())
            TutorialPupil::Obey();
        Playtest::RunFrames(10);
    }
}

AT_START(Playtest::AddCommand("follow tutorial", "[STAGES]", Follow));
}

bool TutorialPupil::IsAsked()
{
    return TutorialManager::Instance && TutorialManager::Instance->IsTutorialRunning &&
           TutorialManager::Instance->IsWaitingForPlayer();
}

void TutorialPupil::Obey()
{
    const TutorialStage* stage = FindStage();
    if (stage && !stage->GetGestures().empty())
    {
        const TutorialGesture& hand = *stage->GetGestures().front();
        if (!hand.HasTarget())
            return; // it is done, and the game is still busy with it
        const Vector2 start = Canvas::WorldToScreen(hand.GetStartPoint());
        const Vector2 end = Canvas::WorldToScreen(hand.GetEndPoint());
        // A gesture that starts and ends at the same point is a tap.
        return start == end ? Playtest::Tap(start) : Playtest::Drag(start, end, SwipeTime);
    }
    if (stage && !stage->GetHighlights().empty())
        return Playtest::Tap(Picking::CenterOf(stage->GetHighlights().front()->GetObject()));
    Playtest::Tap(Screen::GetSize() / 2);
}
}
