#pragma once

#include "ObstacleType.h"

#include "game/common/sound/SoundName.h"
#include "game/match3/pieces/FlyingGemToTile.h"

namespace Match3
{
// Becomes an obstacle where it lands. A crate takes the place of the piece there.
class ObstacleSpawnedFlyingObstacle : public FlyingGemToTile
{
public:
    static bool IsHeadingTo(const Tile& tile);

    Match3::ObstacleType GetSpawnedType() const { return _obstacle; }

protected:
    void OnReachedDestination() override;

private:
    Match3::ObstacleType _obstacle = Match3::ObstacleType::GRASS_2;
    Asset<Template> _onCompleteParticlesPrefab;
    SoundName _onCompleteSfx;

    void Place(Tile& tile) const;

    FIELDS_OF(FlyingGemToTile, _obstacle, _onCompleteParticlesPrefab, _onCompleteSfx)
};
}
