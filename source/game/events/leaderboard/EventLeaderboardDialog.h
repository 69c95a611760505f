#pragma once

#include "BaseEventLeaderboardDialog.h"

namespace Common
{
// How the race stands: everybody's place and prize, and the player's own row below. Without the server it shows what was
// known last and says so.
class EventLeaderboardDialog : public BaseEventLeaderboardDialog
{
public:
    void SetUpDialog(const std::string& eventID, BaseEventIcon* originIcon) override;
    void OpenInfoDialog();

private:
    Ref<Object> _offlinePanel;
    Ref<Object> _loadingPanel; // beside the places that were known last
    Ref<Object> _waitingPanel; // when none are known

    Task<> SetUpDialogInternal();
    bool ShowBoard(); // false when none is known

    FIELDS_OF(BaseEventLeaderboardDialog, _offlinePanel, _loadingPanel, _waitingPanel)
    OPERATIONS_OF(BaseEventLeaderboardDialog, OpenInfoDialog)
};
}
