/*
 * Lays a window over its target and gives it the target's place, rotation, size and picture.
 * SetToTarget refuses without a target or when the target is out of view, then places, measures
 * and dresses the window. Interface targets are read through their rectangle and image, scene
 * targets through a sprite renderer and the camera. Measure needs the manager's main canvas, so a
 * runner must exist by then.
 */
#include "TutorialHighlight.h"

#include "TutorialManager.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/Screen.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/Rectangle.h"
#include "game/common/ui/particles/QuorvUIParticle.h"

REGISTER_COMPONENT(Common::TutorialKit::TutorialHighlight)

namespace Common::TutorialKit
{
void TutorialHighlight::OnCreated()
{
    TutorialUIElement::OnCreated();
    _myImage = GetInChildren<Image>(true);
}

TutorialUIElement::Status TutorialHighlight::SetToTarget()
{
    if (!_target)
        return Status::NO_TARGET;
    if (!IsTargetInView())
        return Status::OUT_OF_VIEW;
    Show();
    // The size spreads around the pivot, so both must share one for the window to cover the
    // target.
    if (IsUITarget())
        _rectTrans->SetPivot(_target->GetRectangle()->GetPivot());
    GetObject().SetPosition(GetTargetPoint());
    GetObject().SetRotation(_target->GetRotation());
    // Padding is added once to the width and once to the height: 20 turns 100 by 50 into 120 by
    // 70.
    _rectTrans->SetSize(Measure() + Vector2{Padding, Padding});
    Dress();
    return Status::SUCCESS;
}

bool TutorialHighlight::IsTargetInView() const
{
    // A window that is switched off counts as in view, as does one without a check.
    if (!_target || !GetObject().IsActiveSelf() || !CheckIfInView)
        return true;
    const Vector2 screen = Canvas::WorldToScreen(GetTargetPoint());
    const Vector2 size = Screen::GetSize();
    // Only the target's point is tested, not its extent; the screen's edges count as inside.
    return screen.X >= 0 && screen.X <= size.X && screen.Y >= 0 && screen.Y <= size.Y;
}

// Other canvases have another scale, and so have dialogs while they open.
Vector2 TutorialHighlight::Measure() const
{
    const float scale = GetManager().MainCanvas()->GetScale();
    if (IsUITarget())
    {
        const Placement& place = _target->GetWorld();
        const Vector2 unit{place.ApplyToDirection({1, 0}).Length(), place.ApplyToDirection({0, 1}).Length()};
        return _target->GetRectangle()->GetSize() * unit / scale;
    }
    const SpriteRenderer* renderer = FindRenderer();
    if (!renderer)
        return {};
    const Placement& place = renderer->GetObject().GetWorld();
    const Vector2 unit{place.ApplyToDirection({1, 0}).Length(), place.ApplyToDirection({0, 1}).Length()};
    // The difference drops the camera's position and leaves pixels per world unit. A sprite 2
    // units wide, scaled by 1.5, at 100 pixels per unit and a canvas scale of 2, measures 150.
    const Vector2 pixel = _targetCamera->WorldToScreen({1, 1}) - _targetCamera->WorldToScreen({0, 0});
    return renderer->GetDrawnSize() * unit * pixel / scale;
}

const Image* TutorialHighlight::FindImage() const
{
    const Image* own = _target->Get<Image>();
    return own || IncludeAllChildren ? own : _target->GetInChildren<Image>();
}

const SpriteRenderer* TutorialHighlight::FindRenderer() const
{
    const SpriteRenderer* own = _target->Get<SpriteRenderer>();
    return own || IncludeAllChildren ? own : _target->GetInChildren<SpriteRenderer>();
}

void TutorialHighlight::Dress()
{
    if (!_myImage)
        return;
    Asset<Picture> picture;
    if (!IsUITarget())
    {
        const SpriteRenderer* renderer = FindRenderer();
        picture = renderer ? renderer->Sprite : picture;
    }
    else if (const Image* image = FindImage())
    {
        picture = image->Sprite;
        _myImage->How = image->How;
        _myImage->KeepsAspect = image->KeepsAspect;
    }
    // Without a picture from the target the window keeps its own, unless the children have
    // windows; then its image is switched off.
    if (picture)
        _myImage->Sprite = picture;
    else if (IncludeAllChildren)
        _myImage->GetObject().SetActive(false);
}

void TutorialHighlight::SetParent(Object* defaultParent, Object* gameObjectParent)
{
    if (!_target)
        return;
    GetObject().SetParent(IsUITarget() ? defaultParent : gameObjectParent);
    // Measure's size holds for a local scale of 1; another would stretch the window.
    GetObject().SetLocalScale(1);
}

void TutorialHighlight::SetOpacity(float alpha)
{
    // Replaces the whole tint, not just its alpha.
    if (_myImage)
        _myImage->Tint = Color{}.WithAlpha(alpha);
}

float TutorialHighlight::GetOpacity() const
{
    return _myImage ? _myImage->Tint.A : 1;
}

void TutorialHighlight::InitialSetUp(Object& target)
{
    _target = &target;
    ChooseCamera();
}

void TutorialHighlight::GetChildrenObjects(std::vector<Object*>& children) const
{
    if (!_target)
        return;
    // One level only, added to what the list already holds.
    for (Object* child : _target->GetChildren())
        if (child->IsActiveSelf() && !child->Get<QuorvUIParticle>())
            children.push_back(child);
}
}
