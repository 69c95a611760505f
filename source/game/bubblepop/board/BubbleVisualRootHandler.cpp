#include "BubbleVisualRootHandler.h"

#include "engine/world/Clock.h"

REGISTER_COMPONENT(BubblePop::BubbleVisualRootHandler)
REGISTER_COMPONENT(BubblePop::BubbleBillboard)

namespace BubblePop
{
void BubbleVisualRootHandler::Update()
{
    constexpr float close = 0.001f;
    Object& object = GetObject();
    const Vector2 place = object.GetLocalPosition();
    if (place == Vector2())
        return;
    const Vector2 next = Lerp(place, {}, Clock::GetFrameTime() * SNAP_SPEED);
    object.SetLocalPosition(next.LengthSquared() < close * close ? Vector2() : next);
}

void BubbleBillboard::Update()
{
    if (GetObject().GetRotation() != 0)
        GetObject().SetRotation(0);
}
}
