#pragma once

#include "engine/world/Component.h"

class Text;

// The way to the sweepstakes on the home page. Its badge counts those that the player hasn't seen.
class SweepstakesIcon : public Component
{
public:
    void OpenListDialog();
    void Update() override;

private:
    Ref<Object> _badge;
    Ref<Text> _badgeText;

    FIELDS(_badge, _badgeText)
    OPERATIONS(OpenListDialog)
};
