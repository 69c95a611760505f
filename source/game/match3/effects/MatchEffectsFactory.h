#pragma once

#include "engine/Component.h"
#include "game/match3/pieces/PieceType.h"

class Particles;

namespace Match3
{
// Shows what matches and powerups leave behind.
class MatchEffectsFactory : public Component
{
public:
    static inline Ref<MatchEffectsFactory> Instance;

    void CreateNormalMatchEffect(Vector2 /*position*/, PieceType /*pieceType*/, bool /*doColorMatchParticles*/) {}
    ::Particles* CreatePowerupGlowEffect(Object& /*targetParent*/) { return nullptr; }
};
}
