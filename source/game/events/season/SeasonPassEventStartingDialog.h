#pragma once

#include "game/events/dialogs/BaseEventDialog.h"

class Text;

namespace Common::TutorialKit
{
class TutorialHook;
}

namespace Common
{
// Welcomes the player to a new season. Who hasn't won anything in it yet is shown how it works.
class SeasonPassEventStartingDialog : public BaseEventDialog
{
public:
    void SetUpDialog(const std::string& eventID, BaseEventIcon* originIcon) override;
    void OnStartButtonPress();

private:
    Ref<Text> _titleText;
    Ref<TutorialKit::TutorialHook> _tutorialHook;
    std::string _tutorialToPlay;

    FIELDS_OF(BaseEventDialog, _titleText, _tutorialHook, _tutorialToPlay)
    OPERATIONS_OF(BaseEventDialog, OnStartButtonPress)
};
}
