/*
 * Moves a panel's anchors to the safe area once, at creation: the panel is split into anchors and
 * distances, the sides that aren't skipped are changed, and both are put together again.
 */
#include "SafeAreaAdjuster.h"

#include "engine/drawing/Screen.h"
#include "engine/interface/Rectangle.h"

#include <cmath>

REGISTER_COMPONENT(Common::SafeAreaAdjuster)

namespace Common
{
void SafeAreaAdjuster::OnCreated()
{
    Rectangle& rectangle = *GetObject().GetRectangle();
    const Vector2 screen = Screen::GetSize();
    const Box safe = Screen::GetSafeArea();
    const bool skipsTop = _platformIsApplePhone && _skipApplePhoneTopNotchAdjustment;

    // The distances from the anchors to the panel's edges.
    const Vector2 size = rectangle.GetSizeDelta();
    // With a size delta of -20, a pivot of 0.5 and a position of 0, low is 10 and high is -10: 10
    // units inside each anchor.
    Vector2 low = rectangle.GetAnchoredPosition() - size * rectangle.GetPivot();
    Vector2 high = low + size;
    Vector2 min = rectangle.GetAnchorMin();
    Vector2 max = rectangle.GetAnchorMax();
    if (!skipsTop)
    {
        high.Y = 0;
        // This moves the right side along with the top. A safe area from 100 to 1900 on a screen
        // 2000 high gives 0.95.
        max = {(safe.Min.X + safe.Size.X) / screen.X, (safe.Min.Y + safe.Size.Y) / screen.Y};
    }
    if (!_skipBottomAdjustment)
    {
        low.Y = 0;
        min = {safe.Min.X / screen.X, safe.Min.Y / screen.Y};
    }
    rectangle.SetAnchors(min, max);
    rectangle.SetSizeDelta(high - low);
    rectangle.SetAnchoredPosition(low + (high - low) * rectangle.GetPivot());
}

float SafeAreaAdjuster::GetTopAreaAnchorY() const
{
    const Box safe = Screen::GetSafeArea();
    return (safe.Min.Y + safe.Size.Y) / Screen::GetSize().Y;
}

float SafeAreaAdjuster::GetAdditionalUnsafeDistance() const
{
    return std::abs(GetObject().GetRectangle()->GetSizeDelta().Y);
}
}
