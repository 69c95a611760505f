/*
 * Shows the player's score and rank in a race and opens the dialog that fits at a tap. The methods
 * find the organizer anew through GetLeaderboard and cope with none. _previousScore carries the
 * score shown last from set-up to the next progress update, so that the counter can run from the
 * old number to the new one.
 */
#include "LeaderboardEventIcon.h"

#include "LeaderboardOrganizer.h"

#include "engine/interface/Button.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/AnimatedNumberCounter.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/events/manager/EventDialogFactory.h"

REGISTER_COMPONENT(Common::LeaderboardEventIcon)

namespace Common
{
LeaderboardOrganizer* LeaderboardEventIcon::GetLeaderboard() const
{
    BaseEventOrganizer* const organizer = GetOrganizer();
    auto* const found = dynamic_cast<LeaderboardOrganizer*>(organizer);
    // An organizer without a mode counts as none, so callers may use LeaderboardMode() without
    // testing it again.
    return found && found->HasLeaderboardMode() ? found : nullptr;
}

int LeaderboardEventIcon::GetRank() const
{
    const LeaderboardOrganizer* const organizer = GetLeaderboard();
    const LeaderboardInfo* const own = organizer ? organizer->LeaderboardMode()->GetOwnInfo() : nullptr;
    // A board that hasn't been read and a player without a row on it both give 0, which hides the
    // rank in UpdateNotifiers.
    return own ? own->GetRankAsNumber() : 0;
}

void LeaderboardEventIcon::SetUpIconInternal()
{
    const LeaderboardOrganizer* const organizer = GetLeaderboard();
    if (!organizer)
        return;
    _previousScore = organizer->LeaderboardMode()->GetTotalScore();
    Write(_scoreText, Texts::Number(_previousScore));
    UpdateNotifiers();
}

// The board may answer later than the icon comes.
void LeaderboardEventIcon::UpdateNotifiers()
{
    const int rank = GetRank();
    Write(_rankText, Texts::Number(rank));
    Show(_rankNotifier, rank > 0);
}

Routine LeaderboardEventIcon::RunUpdateProgress(EventLastGameProgressData)
{
    const LeaderboardOrganizer* const organizer = GetLeaderboard();
    if (!organizer)
        co_return;
    UpdateNotifiers();
    const int score = organizer->LeaderboardMode()->GetTotalScore();
    // The new score is stored before the wait, so an update that comes during the count starts
    // from it. With 120 shown and 150 reached, the counter runs from 120 to 150 and the next one
    // begins at 150.
    const int before = std::exchange(_previousScore, score);
    if (_numberCounter && before != score)
        co_await _numberCounter->CountText(_scoreText, before, score, "{0}");
    // This also covers a missing counter and an unchanged score.
    Write(_scoreText, Texts::Number(score));
}

void LeaderboardEventIcon::OpenDialogOnButtonPress()
{
    LeaderboardOrganizer* const organizer = GetLeaderboard();
    if (organizer && !organizer->IsRunning())
        organizer->OpenResults();
    else if (organizer && EventDialogFactory::Instance)
        EventDialogFactory::Instance->CreateEventDialog(organizer->LeaderboardMode()->GetEventDialogKey(), _eventID,
                                                        this, false);
}
}
