#pragma once

#include "BaseEventLeaderboardDialog.h"

class Button;
class Image;

namespace Common
{
class TopPrizeUIController;

// Announces the race while the player still climbs the steps, and opens it afterwards.
class EventLeaderboardStartingDialog : public BaseEventLeaderboardDialog
{
public:
    void SetUpDialog(const std::string& eventID, BaseEventIcon* originIcon) override;
    void OnOperatingButtonPress(); // on to the board, or back to the levels

private:
    Ref<Text> _scoreText;
    Ref<Text> _rankText;
    Ref<Object> _rankBacking;
    Ref<Image> _goalIcon;
    Ref<TopPrizeUIController> _topPrizeController;
    Ref<Text> _unlockBlurbText;
    Ref<Text> _buttonText;

    void SetUpUserInfo(const EventLeaderboardMode& mode, bool isInLeaderboardMode);
    Task<> FindRank(); // which may just have changed

    FIELDS_OF(BaseEventLeaderboardDialog, _scoreText, _rankText, _rankBacking, _goalIcon, _topPrizeController,
              _unlockBlurbText, _buttonText)
    OPERATIONS_OF(BaseEventLeaderboardDialog, OnOperatingButtonPress)
};
}
