#pragma once

#include "engine/world/Template.h"

#include <map>
#include <vector>

namespace Common
{
class QuorvUIParticle;

struct UIParticlePoolInfo
{
    std::vector<Ref<QuorvUIParticle>> PooledParticles;
    int PoolLimit = -1; // below 0: none
};

// Bursts for the interface. Each place keeps a few of its own and plays them again and again.
class UIParticleFactory : public Component
{
public:
    static inline Ref<UIParticleFactory> Instance;

    // With `restart` a burst that still runs begins anew; else, when the pool is full and busy, nothing is seen.
    void CreatePooledAndPlay(Object& parent, const Asset<Template>& particlePrefab, int poolLimit, bool restart);
    // Goes when it has died away.
    QuorvUIParticle* CreateSingleInstance(Object& parent, const Asset<Template>& particlePrefab);

    // The two halves of the first; the limit of a pool is the one that it was made with.
    bool CreatePooledInstance(Object& parent, const Asset<Template>& particlePrefab, int poolLimit);
    void PlayNextPooled(Object& parent, bool restart);

    void RemoveParent(Object& parent); // its particles stay
    void Reset() { _particlePoolDict.clear(); }

    void OnCreated() override;
    void Update() override;

private:
    std::map<Ref<Object>, UIParticlePoolInfo> _particlePoolDict;

    FIELDS()
};
}
