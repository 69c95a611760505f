#pragma once

#include "engine/world/Component.h"

namespace Common
{
// A key that presses the button on the same object, as long as nothing is in front of it. Escape, on all that leads
// back, is heard by the foremost dialog only.
class ButtonKey : public Component
{
public:
    void Update() override;

private:
    std::string _key = "Escape";
    static inline long _lastFrame = 0; // in which the key has done its work

    FIELDS(_key)
};
}
