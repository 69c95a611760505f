#pragma once

#include "TutorialUIElement.h"

class Image;

namespace Common::TutorialKit
{
// Stands on one side of its target and points at it.
class TutorialArrow : public TutorialUIElement
{
public:
    Asset<Picture> ArrowSprite; // points to the right
    Vector2 ArrowSize;
    Side TargetSide = Side::Above;
    float Spacing = 0;

    Status SetToTarget() override;

    void OnCreated() override;

private:
    Ref<Image> _myImage;

    void InitInternal() override;
};
}
