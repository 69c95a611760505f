/*
 * Gives counters their effects: a trigger for the animator, and particles through the factory.
 */
#include "CounterHUDView.h"

#include "game/common/ui/particles/UIParticleFactory.h"

namespace Common
{
void CounterHUDView::OnCreated()
{
    if (!_animator)
        _animator = Get<Animator>();
}

void CounterHUDView::Pulse()
{
    if (_animator)
        _animator->SetTrigger(PULSE);
}

void CounterHUDView::Sparkle()
{
    if (CanSparkle())
        UIParticleFactory::Instance->CreateSingleInstance(*_particleParent, _uiParticlePrefab);
}

void CounterHUDView::SparkleAtMost(int count)
{
    if (CanSparkle())
        UIParticleFactory::Instance->CreatePooledAndPlay(*_particleParent, _uiParticlePrefab, count, false);
}

// Needs the factory, a parent and a template; if one is missing, the sparkle is left out and the
// rest goes on.
bool CounterHUDView::CanSparkle() const
{
    return UIParticleFactory::Instance && _particleParent && _uiParticlePrefab;
}
}
