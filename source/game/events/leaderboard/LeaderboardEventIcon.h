#pragma once

#include "game/events/icons/BaseEventIcon.h"

namespace Common
{
class AnimatedNumberCounter;
class LeaderboardOrganizer;

// An event's race on the home page: the player's score and place. After the end it leads to his results.
class LeaderboardEventIcon : public BaseEventIcon
{
public:
    void OpenDialogOnButtonPress() override;
    void UpdateNotifiers() override;

protected:
    void SetUpIconInternal() override;
    Routine RunUpdateProgress(EventLastGameProgressData lastProgressData) override;

private:
    Ref<Object> _rankNotifier;
    Ref<Text> _rankText;
    Ref<Text> _scoreText;
    Ref<AnimatedNumberCounter> _numberCounter;
    int _previousScore = 0;

    LeaderboardOrganizer* GetLeaderboard() const;
    int GetRank() const; // 0 while it is unknown

    FIELDS_OF(BaseEventIcon, _rankNotifier, _rankText, _scoreText, _numberCounter)
};
}
