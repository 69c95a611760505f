#pragma once

#include "engine/world/Component.h"

namespace Common
{
// One win on the way to the longest streak. The marker stands on the step that the player has reached.
class WinStreakAlternateStepUI : public Component
{
public:
    Ref<Object> MarkerBackgroundParent;
    Ref<Object> MarkerForegroundParent;
    Ref<Object> Contents;

    // Titles may tell the two apart.
    virtual void MarkAsCurrent_InGame(Object* background, Object* foreground) { MarkAsCurrent(background, foreground); }
    virtual void MarkAsCurrent_MainMenu(Object* background, Object* foreground)
    {
        MarkAsCurrent(background, foreground);
    }

protected:
    void MarkAsCurrent(Object* background, Object* foreground);

    FIELDS(MarkerBackgroundParent, MarkerForegroundParent, Contents)
};
}
