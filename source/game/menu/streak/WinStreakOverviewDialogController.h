#pragma once

#include "game/common/ui/dialogs/BasePopupDialogController.h"

class Text;

namespace Common
{
class WinStreakBar;
class WinStreakCTAButton;

// All about the levels won in a row. Its play button hands over to OnOpenDialog.
class WinStreakOverviewDialogController : public BasePopupDialogController
{
public:
    void OpenDialog() override;
    void OnPlayButtonPress();

private:
    Ref<WinStreakBar> _winStreakProgressBar;
    Ref<WinStreakCTAButton> _winStreakCTA;
    Ref<Text> _currentStreakText;
    Ref<Text> _allTimeStreakText;

    FIELDS_OF(BasePopupDialogController, _winStreakProgressBar, _winStreakCTA, _currentStreakText, _allTimeStreakText)
    OPERATIONS_OF(BasePopupDialogController, OnPlayButtonPress)
};
}
