#pragma once

#include "engine/world/Component.h"

// Fades the picture on its object in.
class BackgroundImageFadeIn : public Component
{
public:
    void Run(float seconds);
    void Update() override;

private:
    float _timeRunning = 0;
    float _fadeTime = 0;

    void ApplyAlpha();

    FIELDS()
    WATCH(_timeRunning, _fadeTime)
};
