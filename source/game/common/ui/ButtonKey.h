#pragma once

#include "engine/world/Component.h"

namespace Common
{
// A key that presses the button on the same object, as long as nothing is in front of it. Of several such buttons, as
// Escape has on all that leads back, it presses the one that came last.
class ButtonKey : public Component
{
public:
    void Update() override;

private:
    std::string _key = "Escape";
    static inline long _lastFrame = 0; // in which the key has done its work

    bool MayPress() const;

    FIELDS(_key)
};
}
