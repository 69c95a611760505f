#pragma once

#include "engine/world/Component.h"

namespace Common
{
// A button of the home page that calls the player to something.
class CTAButton : public Component
{
public:
    int HeightIndex = 0;

private:
    FIELDS(HeightIndex)
};

// Puts such buttons beside the events.
class AllMainMenuCTAs : public Component
{
public:
    static inline Ref<AllMainMenuCTAs> Instance;

    enum class CTALocation
    {
        NONE, // it stays where it is
        LEFT,
        RIGHT
    };

    bool IsTopBarShowing = false;

    void ShowCTA(CTAButton& button, CTALocation location);

    void OnCreated() override { Instance = this; }

private:
    FIELDS(IsTopBarShowing)
};
}
