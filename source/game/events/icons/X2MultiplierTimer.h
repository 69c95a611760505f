#pragma once

#include "engine/core/DateTime.h"
#include "engine/world/Component.h"

class Image;
class Text;

namespace Common
{
// A tag on the main menu while events count double, with the time that is left. By the longest win streak they do so
// without an end.
class X2MultiplierTimer : public Component
{
public:
    static inline Ref<X2MultiplierTimer> Instance;

    void UpdateEndTime(); // it may have grown
    void StartTimer();    // shows the tag when it is due

    void OnCreated() override;
    void OnStarted() override;

private:
    Ref<Object> _timerParent;
    Ref<Object> _tagParent;
    Ref<Text> _timerText;
    Ref<Image> _goalIcon; // what counts double

    DateTime _x2EndTime;
    bool _isRunning = false;
    RoutineHandle _timerCoroutine;

    void EnableTagWithoutTimer() { ShowTag(true, false); }
    void EnableTagAndTimer() { ShowTag(true, true); }
    void DisableTagAndTimer() { ShowTag(false, false); }
    void ShowTag(bool isRunning, bool hasTimer);
    Routine UpdateTimer();

    FIELDS(_timerParent, _tagParent, _timerText, _goalIcon)
    WATCH(_isRunning)
};
}
