#pragma once

#include "EventGoals.h"
#include "EventLastGameProgressData.h"

#include "engine/world/Component.h"
#include "game/common/sound/SoundName.h"

class Button;
class Rectangle;
class Text;

namespace Common
{
class BaseEventOrganizer;
class TimerView;

// A number on the icon, for one of the places that an icon may have.
struct EventIconNotifierInfo
{
    Common::IconLocation IconLocation = Common::IconLocation::PROGRESSBAR;
    Ref<Object> NotifierParentObject;
    Ref<Text> NotifierText;
    FIELDS(IconLocation, NotifierParentObject, NotifierText)
};

// An event on the main menu: how far the player has come, how much time is left, and the way to its dialog. Its organizer
// makes it, asks it to show new progress, and waits until it has called IconUpdateDone.
class BaseEventIcon : public Component
{
public:
    void SetUpIcon(const std::string& eventID, int preferredIconSlot);

    void UpdateProgress(const std::string& eventID);
    virtual void ShowExpiredState() {}
    virtual void UpdateNotifiers() {}

    virtual void OpenDialogOnButtonPress();
    void OpenStartingDialogOnButtonPress();
    void OpenEventDialogOnButtonPress();
    void EnableButton();
    void DisableButton();
    void DestroyIcon() { GetObject().Destroy(); }

    int PreferredIconSlot() const { return _preferredIconSlot; } // its order in a column
    Rectangle* Rect() const { return GetObject().GetRectangle(); }

    void Update() override;
    void OnDisabled() override;

protected:
    Ref<Button> _iconButton; // on its own object, unless another one is given
    Ref<Text> _timerText;
    Ref<TimerView> _timerView;
    SoundName _eventUpdateSFX;
    SoundName _eventStepCompleteSFX;
    std::vector<EventIconNotifierInfo> _notifierInfos;
    std::string _eventID;

    virtual void SetUpIconInternal() {} // shows how things stand, without a movement
    // Shows what the last level brought; empty when there was none. The organizer goes on when this ends.
    virtual Routine RunUpdateProgress(EventLastGameProgressData lastProgressData);

    const Ref<BaseEventOrganizer>& GetOrganizer() const { return _eventOrganizer; }
    void ShowNotifier(int count); // at the icon's place; 0 hides it

private:
    Ref<BaseEventOrganizer> _eventOrganizer;
    int _preferredIconSlot = 0;
    bool _isUpdating = false;
    double _nextTimerUpdate = 0;

    Routine Run(EventLastGameProgressData lastProgressData);
    void ReportUpdateDone();
    void UpdateTimer();
    void OpenDialog(const std::string& key);

protected:
    FIELDS(_iconButton, _timerText, _timerView, _eventUpdateSFX, _eventStepCompleteSFX, _notifierInfos)
    WATCH(_eventID, _preferredIconSlot, _isUpdating)
    OPERATIONS(OpenDialogOnButtonPress, OpenStartingDialogOnButtonPress, OpenEventDialogOnButtonPress)
};
}
