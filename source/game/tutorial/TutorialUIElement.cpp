/*
 * Ties an element of the tutorial's interface to its target and turns the target's position into
 * canvas coordinates. OnCreated must come before Init, which uses the rectangle stored there. Init
 * looks up the target, then the camera, and then lets the derived class go on in InitInternal;
 * without a target it hides the element and skips the rest.
 */
#include "TutorialUIElement.h"

#include "TutorialManager.h"

#include "engine/core/Log.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Canvas.h"
#include "engine/world/World.h"

namespace Common::TutorialKit
{
void TutorialUIElement::OnCreated()
{
    _rectTrans = GetObject().GetRectangle();
}

TutorialManager& TutorialUIElement::GetManager()
{
    return *TutorialManager::Instance;
}

void TutorialUIElement::Init()
{
    _rectTrans->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    _target = GetManager().FindTarget(TargetName);
    if (!_target)
    {
        Log::Info("<color=#FD6CFD>[Tutorial UI Element] Cannot find game object with the name {}. Ignoring "
                  "object</color>",
                  TargetName);
        return Hide();
    }
    ChooseCamera();
    InitInternal();
}

// Falls back to the tutorial's camera when no name is given, no object is found, or the object has
// no camera.
void TutorialUIElement::ChooseCamera()
{
    const Object* named = TargetCameraName.empty() ? nullptr : World::Find(TargetCameraName);
    _targetCamera = named ? named->Get<Camera>() : nullptr;
    if (!_targetCamera)
        _targetCamera = GetManager().Camera();
}

Vector2 TutorialUIElement::GetTargetPoint() const
{
    // A target with a rectangle is on a canvas already; another one goes through its camera to the
    // screen and from there to the canvases.
    const Vector2 position = _target->GetPosition();
    return IsUITarget() ? position : Canvas::ScreenToWorld(_targetCamera->WorldToScreen(position));
}

Box TutorialUIElement::GetTargetBox() const
{
    return IsUITarget() ? _target->GetRectangle()->GetWorldBox() : Box{GetTargetPoint(), {}};
}

// At a canvas scale of 1.5, 100 pixels become 150.
float TutorialUIElement::ConvertPixelToPravixUnit(float pixels)
{
    return pixels * GetManager().MainCanvas()->GetScale();
}

Vector2 TutorialUIElement::ConvertPixelToPravixUnit(Vector2 pixels)
{
    return pixels * GetManager().MainCanvas()->GetScale();
}

Vector2 TutorialUIElement::ConvertScreenToWorldPoint(Vector2 screenPoint)
{
    return Canvas::ScreenToWorld(screenPoint);
}
}
