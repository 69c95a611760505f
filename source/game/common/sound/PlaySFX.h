#pragma once

#include "SoundDescriptions.h"

#include "engine/world/Component.h"

namespace SoundManager
{
// Objects that sound when they appear or go.

class PlaySFXOnEnable : public Component
{
public:
    void OnEnabled() override;

private:
    Asset<SoundInfo> _sfxID;
    FIELDS(_sfxID)
};

class PlaySFXOnDestroy : public Component
{
public:
    void OnDestroyed() override;

private:
    Asset<SoundInfo> _sfxID;
    FIELDS(_sfxID)
};
}
