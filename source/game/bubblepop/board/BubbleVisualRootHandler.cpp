/*
 * Lets a bubble's picture glide back to its place, and after a squash to its full size, by a share
 * of the remaining way in each frame, and turns billboards back to zero.
 */
#include "BubbleVisualRootHandler.h"

#include "engine/world/Clock.h"

REGISTER_COMPONENT(BubblePop::BubbleVisualRootHandler)
REGISTER_COMPONENT(BubblePop::BubbleBillboard)

namespace BubblePop
{
void BubbleVisualRootHandler::Squash(Vector2 scale)
{
    GetObject().SetLocalScale(scale);
    _isSquashed = true;
}

void BubbleVisualRootHandler::Update()
{
    Object& object = GetObject();
    // At a speed of 10, a frame of 0.02 s gives 0.2: what was 1 away is then 0.8 away.
    const float share = Clock::GetFrameTime() * SNAP_SPEED;
    const auto approach = [share](Vector2 from, Vector2 to)
    {
        constexpr float close = 0.001f;
        const Vector2 next = Lerp(from, to, share);
        // Lerp alone would hardly ever arrive, and the comparisons below would never end the
        // glide.
        return (next - to).LengthSquared() < close * close ? to : next;
    };
    if (const Vector2 place = object.GetLocalPosition(); place != Place)
        object.SetLocalPosition(approach(place, Place));
    if (!_isSquashed)
        return; // whoever else scales it is left alone
    const Vector2 scale = approach(object.GetLocalScale(), {1, 1});
    object.SetLocalScale(scale);
    _isSquashed = scale != Vector2{1, 1};
}

void BubbleBillboard::Update()
{
    if (GetObject().GetRotation() != 0)
        GetObject().SetRotation(0);
}
}
