/*
 * Checks the tutorial descriptions for stages that ask the player for a touch which the stage
 * itself keeps from the game. CheckStages puts two questions to each stage, AsksForTouch and
 * LetsTouchThrough, and reports it when only the first is true.
 */
#include "TutorialData.h"

#include "engine/testing/ContentCheck.h"

#include <fmt/format.h>
#include <algorithm>

namespace Common::TutorialKit
{
namespace
{
// By a hand, or in words about what is lit.
bool AsksForTouch(const TutorialStageData& stage)
{
    // The spaces matter: "Tap the box" and "now tap it" match, "Tapping" doesn't.
    const auto saysTap = [](const TutorialPopupData& popup)
    { return popup.Text.find("Tap ") != std::string::npos || popup.Text.find(" tap ") != std::string::npos; };
    return !stage.GestureInfos.empty() ||
           (!stage.HighlightInfos.empty() && std::ranges::any_of(stage.PopupInfos, saysTap));
}

bool LetsTouchThrough(const TutorialStageData& stage)
{
    // A stage that moves on by a click on the screen fails at once. Otherwise one highlight that
    // doesn't block input is enough. The test for an empty list is needed because all_of is true
    // for no elements.
    return stage.TriggerNextStageAction.TriggerType != TriggerType::SCREEN_CLICK &&
           (stage.HighlightInfos.empty() ||
            !std::ranges::all_of(stage.HighlightInfos, &TutorialHighlightData::BlockInput));
}

// A newcomer who obeys must see it happen.
void CheckStages(const TutorialScriptableObject& lessons, const ContentCheck::Report& report)
{
    for (std::size_t lesson = 0; lesson < lessons.Tutorials.size(); ++lesson)
    {
        const std::vector<TutorialStageData>& stages = lessons.Tutorials[lesson].StageInfos;
        for (std::size_t stage = 0; stage < stages.size(); ++stage)
            if (AsksForTouch(stages[stage]) && !LetsTouchThrough(stages[stage]))
                report(fmt::format("/Tutorials/{}/StageInfos/{}", lesson, stage),
                       "it asks for a touch that doesn't reach the game");
    }
}

AT_START(ContentCheck::AddRecord<TutorialScriptableObject>("settings/*TutorialDescriptions.json", &CheckStages));
}
}
