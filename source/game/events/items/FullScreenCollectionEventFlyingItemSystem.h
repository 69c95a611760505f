#pragma once

#include "CollectionEventFlyingItemSystem.h"

#include "game/common/sound/SoundName.h"

namespace Common
{
class FadingBackground;

// The great version, for the progress bar: the menu darkens behind it, and one item stands for all.
class FullScreenCollectionEventFlyingItemSystem : public CollectionEventFlyingItemSystem
{
public:
    void Setup(Object* targetIcon, Object* targetIconOriginalParent, Object* collectionPoint);
    void Run(const std::string& eventId, int activeLimit, int numSpawn, int multiplier, const std::string& spawnSfx,
             const Action<>& onCollect, const Action<>& onStartFly = {}) override;

private:
    Ref<Object> _backgroundTransform;
    Ref<FadingBackground> _fadingBackground;
    Vector2 _onCollectedScale{0.2f, 0.2f};
    SoundName _onMultiplierSfx;

    Ref<Object> _targetIcon;
    Ref<Object> _targetIconOriginalParent;
    Vector2 _targetIconPos;
    Vector2 _targetIconPlace; // beside its parent, whose page may have moved since
    Ref<CollectionEventFlyingItem> _item;

    Routine DoSpawn() override;
    void OnMultiplied() override;
    void OnStartFly();
    void Finish() override;

    FIELDS_OF(CollectionEventFlyingItemSystem, _backgroundTransform, _fadingBackground, _onCollectedScale,
              _onMultiplierSfx)
};
}
