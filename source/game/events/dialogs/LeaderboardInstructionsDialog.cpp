/*
 * Fills in the player's count and rank as ready-made strings, and the picture of what the event
 * counts, looked up through the organizer.
 */
#include "LeaderboardInstructionsDialog.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/events/BaseEventOrganizer.h"
#include "game/events/EventGoalIconDictionaryScriptableObject.h"
#include "game/events/GoalIcons.h"

REGISTER_COMPONENT(Common::LeaderboardInstructionsDialog)

namespace Common
{
void LeaderboardInstructionsDialog::Initialize(const std::string& countString, const std::string& rankString)
{
    Write(_countText, countString);
    // A rankString of "3" gives "Rank 3".
    Write(_rankText, Texts::Fill(RANK_TEXT, {{"0", rankString}}));
    const BaseEventOrganizer* const organizer = GetOrganizer();
    const EventGoalIconParameter* const goal = organizer ? FindGoalIcon(*organizer) : nullptr;
    // With no organizer or no matching goal, the image keeps the picture it has.
    if (_goalIcon && goal)
        _goalIcon->Sprite = goal->GoalIcon;
}
}
