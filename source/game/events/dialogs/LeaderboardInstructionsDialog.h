#pragma once

#include "BaseEventDialog.h"

class Image;
class Text;

namespace Common
{
// How the player stands on an event's leaderboard.
class LeaderboardInstructionsDialog : public BaseEventDialog
{
public:
    static inline const std::string RANK_TEXT = "Rank {0}";

    void Initialize(const std::string& countString, const std::string& rankString);

private:
    Ref<Text> _countText;
    Ref<Text> _rankText;
    Ref<Image> _goalIcon; // what is counted

    FIELDS_OF(BaseEventDialog, _countText, _rankText, _goalIcon)
};
}
