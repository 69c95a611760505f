/*
 * Places a tutorial arrow beside its target and turns it to point there. InitInternal applies the
 * sprite and the size, and SetToTarget then uses that size to work out the position.
 */
#include "TutorialArrow.h"

#include "engine/interface/Image.h"
#include "engine/interface/Rectangle.h"

REGISTER_COMPONENT(Common::TutorialKit::TutorialArrow)

namespace Common::TutorialKit
{
void TutorialArrow::OnCreated()
{
    TutorialUIElement::OnCreated();
    _myImage = GetInChildren<Image>(true);
}

void TutorialArrow::InitInternal()
{
    if (ArrowSprite && _myImage)
        _myImage->Sprite = ArrowSprite;
    _rectTrans->SetSize(ArrowSize);
}

TutorialUIElement::Status TutorialArrow::SetToTarget()
{
    if (!_target)
        return Status::NO_TARGET;
    Show();
    const Vector2 size = _rectTrans->GetSize();
    // From the target's edge to the arrow's centre: a spacing of 10 and an arrow of 40 by 40 give
    // 30 in each direction, before the conversion.
    const Vector2 away = ConvertPixelToPravixUnit(Vector2{Spacing, Spacing} + size / 2);
    const Box target = GetTargetBox();
    Vector2 place = GetTargetPoint();
    switch (TargetSide)
    {
    case Side::Above:
        place.Y = target.Max().Y + away.Y;
        // The unturned sprite points right, so a quarter turn clockwise makes it point down at the
        // target.
        GetObject().SetLocalRotation(-90);
        break;
    case Side::Right:
        place.X = target.Max().X + away.X;
        GetObject().SetLocalRotation(180);
        break;
    case Side::Below:
        place.Y = target.Min.Y - away.Y;
        GetObject().SetLocalRotation(90);
        break;
    case Side::Left:
        place.X = target.Min.X - away.X;
        GetObject().SetLocalRotation(0);
        break;
    // The arrow stays on the target point and keeps its rotation.
    case Side::Free: break;
    }
    GetObject().SetPosition(place);
    return Status::SUCCESS;
}
}
