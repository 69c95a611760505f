#pragma once

#include "IceMachineView.h"

namespace Match3
{
// A steel pipe's view. Its sparks fly from a place of their own for each direction.
class SteelPipeView : public IceMachineView
{
protected:
    void CreateOnHitParticles(Directions direction) override;

private:
    Ref<Object> _onHitParticleSpawnPointPositive;
    Ref<Object> _onHitParticleSpawnPointNegative;
    Directions _positiveDir = Directions::NONE;
    Directions _negativeDir = Directions::NONE;
    bool _usingDirectionalParticles = false; // turned to face the direction

    const Object* GetSpawnPoint(Directions direction) const;

    FIELDS_OF(IceMachineView, _onHitParticleSpawnPointPositive, _onHitParticleSpawnPointNegative, _positiveDir,
              _negativeDir, _usingDirectionalParticles)
};
}
