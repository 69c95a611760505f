#pragma once

#include "engine/interface/Text.h"
#include "game/common/ui/dialogs/BasePopupDialogController.h"

#include <string>

namespace Common
{
class BaseEventIcon;
class BaseEventOrganizer;
class TimerView;

// A dialog of one event. While it is open the event waits for it. Content starts from the template "events/dialog".
class BaseEventDialog : public BasePopupDialogController
{
public:
    virtual void SetUpDialog(const std::string& eventID, BaseEventIcon* originIcon);

    void OpenDialog() override;
    void CloseDialog() override; // for good
    void OnPlayButtonPress();    // on to the next level, while that still counts

    void SetPairedDialog(BaseEventDialog* dialog) { _pairedDialog = dialog; }
    void SetWasAutoStarted(bool wasAutoStarted) { _wasAutoStarted = wasAutoStarted; }

    void Update() override;
    void OnDestroyed() override;

protected:
    Ref<TimerView> _timerView;          // how much time is left
    Ref<Text> _playButtonText;          // of the button for which there is no use after the end
    Ref<Text> _seasonPassEventNameText; // the season that the event belongs to, while there is one
    Ref<Object> _seasonPlate;
    std::string _eventID;
    Ref<BaseEventIcon> _originIcon; // that it was opened from
    Ref<BaseEventDialog> _pairedDialog;
    bool _wasAutoStarted = false; // by the event, not by the player

    BaseEventOrganizer* GetOrganizer() const; // none when the event is gone
    bool IsOver() const;
    // To the other dialog of this event. That one closes back into this one.
    void SwapTo(const std::string& dialogKey);

private:
    void UpdateTimer();
    void ShowSeasonName() const;
    void MarkOpen(bool isOpen) const;

protected:
    FIELDS_OF(BasePopupDialogController, _timerView, _playButtonText, _seasonPassEventNameText, _seasonPlate)
    WATCH(_eventID, _wasAutoStarted)
    OPERATIONS_OF(BasePopupDialogController, OnPlayButtonPress)
};
}
