#pragma once

#include "engine/animation/Animator.h"
#include "engine/world/Template.h"

namespace Common
{
// What the counters of the top bar share: they swell and sparkle when something lands on them.
class CounterHUDView : public Component
{
public:
    static inline const std::string PULSE = "PULSE";

    void OnCreated() override;

protected:
    Ref<Object> _particleParent;
    Asset<Template> _uiParticlePrefab;
    Ref<Animator> _animator;

    void Pulse();
    void Sparkle();                // a burst of its own
    void SparkleAtMost(int count); // one of a few that are used again

    FIELDS(_particleParent, _uiParticlePrefab, _animator)

private:
    bool CanSparkle() const;
};
}
