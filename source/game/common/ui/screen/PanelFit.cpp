/*
 * Fits panels to the screen in two ways. One component rescales itself in LateUpdate() whenever
 * its own size or the target's has changed; the other stretches and moves its panel once, on
 * creation.
 */
#include "PanelFit.h"

#include "engine/drawing/Screen.h"
#include "engine/interface/Canvas.h"

REGISTER_COMPONENT(Common::ScaleUpToFillRect)
REGISTER_COMPONENT(UIVerticalPositionShifter)

void Common::ScaleUpToFillRect::OnEnabled()
{
    if (const Canvas* canvas = _targetRectTransform ? nullptr : Canvas::Of(GetObject()))
        _targetRectTransform = canvas->GetObject().GetRectangle();
    // Fits at once instead of waiting for the next late update.
    LateUpdate();
}

void Common::ScaleUpToFillRect::LateUpdate()
{
    const Rectangle* own = GetObject().GetRectangle();
    if (!own || !_targetRectTransform)
        return;
    const Vector2 size = own->GetSize();
    const Vector2 target = _targetRectTransform->GetSize();
    if (size == _fittedSize && target == _fittedTarget)
        return;
    _fittedSize = size;
    _fittedTarget = target;
    // Taking 1 off the size makes the panel reach slightly past the target, and the inner floor of
    // 1 keeps the divisor above 0. A panel of 101 by 201 and a target of 300 by 400 give max(2, 3,
    // 1) = 3.
    const float scale = std::max({target.Y / std::max(1.0f, size.Y - 1), target.X / std::max(1.0f, size.X - 1), 1.0f});
    GetObject().SetLocalScale({scale, scale});
}

void UIVerticalPositionShifter::OnCreated()
{
    Rectangle& rectangle = *GetObject().GetRectangle();
    const Vector2 safe = Screen::GetSafeArea().Size;
    const float shape = safe.X / safe.Y / (_referenceResolution.X / _referenceResolution.Y);
    // The factor is never below 1: shapes of 0.8 and 1.25 both give 1.25.
    const float factor = shape < 1 ? 1 / shape : shape;
    const Vector2 size = rectangle.GetSizeDelta();
    const Vector2 position = rectangle.GetAnchoredPosition();
    rectangle.SetSizeDelta({size.X, size.Y * factor});
    rectangle.SetAnchoredPosition({position.X, position.Y * factor});
}
