#pragma once

#include "engine/world/Component.h"

namespace Common
{
// Keeps a panel clear of notches and rounded corners. It fills the safe part of the screen; distances to the sides stay
// as the content has them.
class SafeAreaAdjuster : public Component
{
public:
    float GetTopAreaAnchorY() const;
    float GetAdditionalUnsafeDistance() const;

    void OnCreated() override;

private:
    bool _skipBottomAdjustment = false;
    bool _skipApplePhoneTopNotchAdjustment = false;
    bool _platformIsApplePhone = false;

    FIELDS(_skipBottomAdjustment, _skipApplePhoneTopNotchAdjustment, _platformIsApplePhone)
};
}
