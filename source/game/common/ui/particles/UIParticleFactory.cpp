/*
 * Keeps a map from parent objects to pools of particles, so that bursts at one place are reused. A
 * pooled play first tries to add a particle, which happens when none is free and the limit leaves
 * room; otherwise it replays one from the pool. Entries leave the map through RemoveParent() or
 * Reset().
 */
#include "UIParticleFactory.h"

#include "QuorvUIParticle.h"
#include "engine/core/Log.h"
#include "engine/interface/Input.h"

#include <algorithm>

REGISTER_COMPONENT(Common::UIParticleFactory)

namespace Common
{
void UIParticleFactory::OnCreated()
{
    Instance = this;
}

// For developers: a number that keeps growing means that somebody forgets to remove a place.
void UIParticleFactory::Update()
{
    if (Input::WasKeyPressed("N"))
        Log::Info("[UIParticleFactory] Number of items in the Dictionary: {}", _particlePoolDict.size());
}

void UIParticleFactory::CreatePooledAndPlay(Object& parent, const Asset<Template>& particlePrefab, int poolLimit,
                                            bool restart)
{
    // A newly made particle is playing already, so PlayNextPooled() is needed only when none was
    // made.
    if (!CreatePooledInstance(parent, particlePrefab, poolLimit))
        PlayNextPooled(parent, restart);
}

QuorvUIParticle* UIParticleFactory::CreateSingleInstance(Object& parent, const Asset<Template>& particlePrefab)
{
    auto* particle = Object::Create(*particlePrefab, &parent).Get<QuorvUIParticle>();
    particle->DestroyWhenDone = true;
    return particle;
}

bool UIParticleFactory::CreatePooledInstance(Object& parent, const Asset<Template>& particlePrefab, int poolLimit)
{
    // An existing pool is left as it is: one made with a limit of 3 keeps it even if 5 is passed
    // later.
    UIParticlePoolInfo& pool =
        _particlePoolDict.try_emplace(Ref<Object>(&parent), UIParticlePoolInfo{{}, poolLimit}).first->second;
    // Entries that have become null go first, so that they don't fill the limit and the test below
    // can dereference each one.
    std::erase(pool.PooledParticles, nullptr);
    const bool isFull = pool.PoolLimit >= 0 && static_cast<int>(pool.PooledParticles.size()) >= pool.PoolLimit;
    const bool hasFree = std::ranges::any_of(pool.PooledParticles, [](const Ref<QuorvUIParticle>& particle)
                                             { return !particle->HasActiveSystems(); });
    // With a limit of 0 the pool counts as full while empty, yet one particle is made, as there
    // would be nothing to replay. With a limit of 2 and both busy the answer is false, and
    // `restart` decides what follows.
    if (hasFree || (isFull && !pool.PooledParticles.empty()))
        return false;
    auto* particle = Object::Create(*particlePrefab, &parent).Get<QuorvUIParticle>();
    pool.PooledParticles.emplace_back(particle);
    particle->Play();
    return true;
}

void UIParticleFactory::PlayNextPooled(Object& parent, bool restart)
{
    const auto pool = _particlePoolDict.find(Ref<Object>(&parent));
    if (pool == _particlePoolDict.end())
        return;
    for (QuorvUIParticle* particle : pool->second.PooledParticles)
    {
        // The first match is taken. With `restart` that is the first particle that still exists,
        // even if a later one is free.
        if (!particle || (particle->HasActiveSystems() && !restart))
            continue;
        particle->RestartSystem();
        return;
    }
}

void UIParticleFactory::RemoveParent(Object& parent)
{
    _particlePoolDict.erase(Ref<Object>(&parent));
}
}
