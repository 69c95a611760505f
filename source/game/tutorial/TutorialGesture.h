#pragma once

#include "TutorialUIElement.h"

class Image;

namespace Common::TutorialKit
{
// A hand that shows what to do: it rests at its target, taps it, or slides from there to a destination.
class TutorialGesture : public TutorialUIElement
{
public:
    Common::TutorialKit::AnimationType AnimationType = AnimationType::NONE;
    Common::TutorialKit::AnimationSetting AnimationSetting = AnimationSetting::LOOP;
    std::string DestinationName;
    float Duration = 0;
    float HideTime = 0;
    Vector2 SizeDelta;
    Common::TutorialKit::Side Side = Side::Above;
    Vector2 Offset;
    Asset<Picture> GestureSprite; // points up

    Status SetToTarget() override;
    void Play();
    void Stop() { StopRoutines(); }

    // Where a finger that follows it would begin and end; only while its target is there.
    Vector2 GetStartPoint() const { return GetTargetPoint(); }
    Vector2 GetEndPoint() const;

    void OnCreated() override;

private:
    Ref<Image> _image;
    Ref<Object> _destinationTrans;
    Vector2 _originPosition;
    Vector2 _destinationPosition;
    Status _placed = Status::NONE;

    void InitInternal() override;
    Status PlaceAtTarget();
    void ShowImage(bool shown);
    void MoveTo(float share); // of the way
    static Vector2 SideAsVector3(Common::TutorialKit::Side side);
    Routine Animate();
    Routine MoveInLoops();
};
}
