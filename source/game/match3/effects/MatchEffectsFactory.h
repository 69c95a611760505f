#pragma once

#include "engine/world/Component.h"
#include "game/match3/pieces/PieceType.h"

#include <optional>

class Particles;
class Template;

namespace Match3
{
// Shows what matches and powerups leave behind. The mode's settings name the templates; one that is missing is not
// shown.
class MatchEffectsFactory : public Component
{
public:
    static inline Ref<MatchEffectsFactory> Instance;

    void CreateNormalMatchEffect(Vector2 position, PieceType pieceType, bool doColorMatchParticles);
    void CreatePowerupFormedEffect(Object& piece, std::optional<int> overrideLayer = {});
    void CreateHelicopterExplosionEffect(Vector2 position);
    void CreateHelicopterCrashEffect(Vector2 position);
    void CreateDiscoExplosionEffect(Vector2 localPosition);
    ::Particles* CreatePowerupGlowEffect(Object& targetParent); // for the caller to play

    void OnCreated() override { Instance = this; }

private:
    Ref<Object> _matchEffectsParent;

    FIELDS(_matchEffectsParent)
};
}
