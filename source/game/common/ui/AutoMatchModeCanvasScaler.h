#pragma once

#include "engine/world/Component.h"

namespace Common
{
// Lets the canvas on the same object fill the screen: one that is wider than the screen is fitted by its height, any
// other by its width.
class AutoMatchModeCanvasScaler : public Component
{
public:
    void OnCreated() override;

private:
    FIELDS()
};
}
