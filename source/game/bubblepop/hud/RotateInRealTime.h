#pragma once

#include "engine/world/Component.h"

namespace BubblePop
{
// Turns steadily with the level's time, so that all that do so stay in step.
class RotateInRealTime : public Component
{
public:
    float ROTATE_SPEED = 1; // degrees a second

    void OnStarted() override { Update(); }
    void Update() override;

private:
    FIELDS(ROTATE_SPEED)
};
}
