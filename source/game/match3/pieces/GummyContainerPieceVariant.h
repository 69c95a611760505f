#pragma once

#include "PieceVariant.h"
#include "engine/world/BoxCollider.h"
#include "engine/world/Template.h"

class Animator;

namespace Match3
{
// A bag of gummies that lies on two tiles. The second hit tears it, and two crates of gummies fly off.
class GummyContainerPieceVariant : public PieceVariant
{
public:
    static constexpr const char* ANIMATOR_PARAM = "NumHits";
    static constexpr int HITS_TO_BREAK = 2;

    void OnSelected() override;
    bool OnMatched(int numHits, Referable* source, const SharedMatch& match) override;
    bool HasBeenHit() const override { return _hits > 0; }

private:
    int _gummyWidth = 1;
    int _gummyHeight = 1;
    Ref<BoxCollider> _collider; // powerups find it on both tiles
    Asset<Template> _flyingPrefab;
    Asset<Template> _onHitParticlesPrefab;
    int _hits = 0;

    Vector2 GetCenter() const;
    void Break() const;

    FIELDS_OF(PieceVariant, _gummyWidth, _gummyHeight, _collider, _flyingPrefab, _onHitParticlesPrefab)
    WATCH(_hits)
};
}
