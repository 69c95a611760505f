/*
 * Places a pointing picture beside its target and moves it between an origin and a destination.
 * SetToTarget computes both points and keeps the resulting status; Play reads that status, so it
 * has to come after SetToTarget and does nothing unless placing succeeded. From then on a routine
 * moves the object frame by frame, until Stop or the end of a single pass.
 */
#include "TutorialGesture.h"

#include "TutorialManager.h"

#include "engine/core/Log.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/Rectangle.h"
#include "engine/world/Clock.h"
#include "engine/world/World.h"

REGISTER_COMPONENT(Common::TutorialKit::TutorialGesture)

namespace Common::TutorialKit
{
void TutorialGesture::OnCreated()
{
    TutorialUIElement::OnCreated();
    _image = GetInChildren<Image>(true);
}

void TutorialGesture::InitInternal()
{
    _rectTrans->SetSize(SizeDelta);
    if (AnimationType != AnimationType::CUSTOM && GestureSprite && _image)
        _image->Sprite = GestureSprite;
    // Converts in place, so a second run without a fresh Offset would convert it twice.
    Offset = ConvertPixelToPravixUnit(Offset);
}

TutorialUIElement::Status TutorialGesture::SetToTarget()
{
    return _placed = PlaceAtTarget();
}

TutorialUIElement::Status TutorialGesture::PlaceAtTarget()
{
    if (!_target)
        return Status::NO_TARGET;
    Show();
    switch (Side)
    {
    // The picture points up, so above the target it is turned half round to point down at it.
    case Side::Above: GetObject().SetLocalRotation(-180); break;
    case Side::Right: GetObject().SetLocalRotation(90); break;
    case Side::Below: GetObject().SetLocalRotation(0); break;
    case Side::Left: GetObject().SetLocalRotation(-90); break;
    case Side::Free: break;
    }

    const Vector2 point = GetTargetPoint();
    _originPosition = point + Offset;
    if (AnimationType == AnimationType::OSCILLATE)
    {
        // Half the picture's height is one swing. With a swing of 0.5 above a target at (0, 0) and
        // no Offset, the tap ends at (0, 0.5) and begins at (0, 1); Offset shifts only the
        // beginning.
        const Vector2 swing = SideAsVector3(Side) * ConvertPixelToPravixUnit(_rectTrans->GetSize().Y / 2);
        _destinationPosition = point + swing;
        _originPosition = _destinationPosition + swing + Offset;
        GetObject().SetPosition(_destinationPosition);
        return Status::SUCCESS;
    }
    GetObject().SetPosition(_originPosition);
    if (AnimationType != AnimationType::LINEAR_MOVEMENT)
        return Status::SUCCESS;

    _destinationTrans = GetManager().FindTarget(DestinationName);
    if (!_destinationTrans)
    {
        Log::Warning("<color=#FD6CFD>[Tutorial Manager: Gesture] </color>Cannot find game object with the name {}. "
                     "Hiding gesture for {}",
                     DestinationName, TargetName);
        ShowImage(false);
        // Anything but SUCCESS keeps Play from showing the picture again.
        return Status::WARNING;
    }
    _destinationPosition = GetEndPoint() + Offset;
    return Status::SUCCESS;
}

Vector2 TutorialGesture::GetEndPoint() const
{
    if (!_destinationTrans)
        return GetTargetPoint();
    const Vector2 position = _destinationTrans->GetPosition();
    // A scene object is seen through a camera, so its position goes by way of the screen to the
    // canvas; that of an interface object is used as it is.
    return _destinationTrans->GetRectangle() ? position : Canvas::ScreenToWorld(_targetCamera->WorldToScreen(position));
}

Vector2 TutorialGesture::SideAsVector3(Common::TutorialKit::Side side)
{
    switch (side)
    {
    case Side::Above: return {0, 1};
    case Side::Right: return {1, 0};
    case Side::Below: return {0, -1};
    default: return {-1, 0};
    }
}

void TutorialGesture::ShowImage(bool shown)
{
    if (_image)
        _image->GetObject().SetActive(shown);
}

void TutorialGesture::MoveTo(float share)
{
    GetObject().SetPosition(Lerp(_originPosition, _destinationPosition, share));
}

void TutorialGesture::Play()
{
    const bool moves = AnimationType == AnimationType::LINEAR_MOVEMENT || AnimationType == AnimationType::OSCILLATE;
    if (_placed != Status::SUCCESS || !moves)
        return;
    ShowImage(true);
    // Animate divides by Duration, so without one the picture goes straight to its destination.
    if (Duration > 0)
        StartRoutine(Animate());
    else
        MoveTo(1);
}

Routine TutorialGesture::Animate()
{
    // MoveInLoops has no end, so the loop below serves only the other settings.
    if (AnimationSetting == AnimationSetting::LOOP)
        co_await MoveInLoops();
    for (float elapsed = 0; AnimationSetting == AnimationSetting::PING_PONG || elapsed < Duration;
         elapsed += Clock::GetFrameTime())
    {
        // Runs from 0 to 2, and the share turns back at 1: with a Duration of 2, an elapsed time
        // of 3 gives 1.5 and so a share of 0.5.
        const float turn = std::fmod(elapsed / Duration, 2.0f);
        MoveTo(1 - std::abs(turn - 1));
        co_await NextFrame{};
    }
}

Routine TutorialGesture::MoveInLoops()
{
    while (true)
    {
        ShowImage(true);
        for (float elapsed = 0; elapsed < Duration; elapsed += Clock::GetFrameTime())
        {
            MoveTo(elapsed / Duration);
            co_await NextFrame{};
        }
        // Going straight on does not spin, since a Duration above 0 makes the loop above wait at
        // least one frame.
        if (HideTime <= 0)
            continue;
        ShowImage(false);
        co_await Seconds{HideTime};
    }
}
}
