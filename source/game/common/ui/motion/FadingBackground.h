#pragma once

#include "engine/drawing/Color.h"
#include "engine/world/Component.h"

class Image;

namespace Common
{
// Fades the picture on its object to one of two colours, from whatever it shows.
class FadingBackground : public Component
{
public:
    bool IsFading = false;

    void FadeIn();
    void FadeOut();

    void OnCreated() override;

private:
    Ref<Image> _backgroundImage;
    Color _fadeInTargetColor;
    Color _fadeOutTargetColor{1, 1, 1, 0};
    float _duration = 0.3f;

    Routine FadeTo(Color target);

    FIELDS(_fadeInTargetColor, _fadeOutTargetColor, _duration)
    WATCH(IsFading)
    OPERATIONS(FadeIn, FadeOut)
};
}
