#pragma once

#include "engine/core/Vector.h"
#include "engine/world/Component.h"

class Collider;

namespace BubblePop
{
// Ends the fall of bubbles. It lies at the same share of the screen, whatever its height.
class JudgementLineHandler : public Component
{
public:
    Vector2 Position;

    void OnCreated() override;
    void OnStarted() override;
    void Update() override;

private:
    void OnContact(Collider* other);

    FIELDS()
    WATCH(Position)
};

// Lies below the line and sounds when something falls on it.
class JudgementLineDrum : public Component
{
public:
    Action<> Struck;

    void OnCreated() override;

private:
    void OnContact(Collider* other);

    FIELDS(Struck)
};
}
