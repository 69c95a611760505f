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
constexpr int LongestTutorial = 60 * 60; // frames

const TutorialStage* FindStage()
{
    const auto stages = World::All<TutorialStage>();
    return stages.empty() ? nullptr : stages.back();
}

[[maybe_unused]] const bool known = Playtest::AddCommand("follow tutorial", "",
                                                         [](const Playtest::Words&)
                                                         {
                                                             for (int frame = 0; TutorialManager::Instance &&
                                                                                 TutorialManager::Instance->IsTutorialRunning;
                                                                  frame += 10)
                                                             {
                                                                 if (frame > LongestTutorial)
                                                                     throw Playtest::Failure("the tutorial does not end");
                                                                 if (TutorialPupil::IsAsked())
                                                                     TutorialPupil::Obey();
                                                                 Playtest::RunFrames(10);
                                                             }
                                                         });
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
        const Vector2 start = Canvas::WorldToScreen(hand.GetStartPoint());
        const Vector2 end = Canvas::WorldToScreen(hand.GetEndPoint());
        return start == end ? Playtest::Tap(start) : Playtest::Drag(start, end, SwipeTime);
    }
    if (stage && !stage->GetHighlights().empty())
        return Playtest::Tap(Picking::CenterOf(stage->GetHighlights().front()->GetObject()));
    Playtest::Tap(Screen::GetSize() / 2);
}
}
