#pragma once

#include "BaseEventLeaderboardDialog.h"

class Button;

namespace Common
{
// How the race ended, and the player's prize. It stays until the prize is his: without the server it says so, and he may
// try again or come back later.
class EventLeaderboardResultsDialog : public BaseEventLeaderboardDialog
{
public:
    void SetUpDialog(const std::string& eventID, BaseEventIcon* originIcon) override;
    void ClaimRewards();
    void PutAside(); // takes a prize all the same: a race that isn't settled keeps the next one from beginning

private:
    Ref<Text> _resultText;
    Ref<Text> _statusText;
    Ref<Object> _offlinePicture;
    Ref<Text> _claimText;
    Ref<Button> _claimButton;
    bool _areResultsKnown = false; // or else the button asks for them again
    bool _isOverWhenSeen = false;

    Task<> ShowResults();
    Task<> Claim();
    void SetBusy(bool isBusy);
    void ShowOffline();
    void ShowStatus(const std::string& status); // in place of the list

    FIELDS_OF(BaseEventLeaderboardDialog, _resultText, _statusText, _offlinePicture, _claimText, _claimButton)
    OPERATIONS_OF(BaseEventLeaderboardDialog, ClaimRewards, PutAside)
};
}
