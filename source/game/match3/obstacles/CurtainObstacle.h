#pragma once

#include "PieceCollectCover.h"

#include "engine/world/Template.h"
#include "game/match3/pieces/PieceTypePairs.h"

class Animator;
class SpriteRenderer;

namespace Match3
{
class CurtainBadge;

// A curtain over a part of the board. It opens when enough pieces of its colour have matched, wherever that was.
class CurtainObstacle : public PieceCollectCover
{
public:
    enum class AnimationState
    {
        IDLE,
        HIT,
        PREPARE_MATCH,
        MATCH,
        DONE
    };

    void SetObstacleType(ObstacleType obstacle) override;
    void SetColorType(PieceType color) override;
    void OnMatch() override;
    void FinishCollect() override;

    void OnCreated() override;

private:
    Ref<CurtainBadge> _badge;
    Ref<Object> _cloth; // hangs from the rail, down from its own place
    Ref<Object> _fold;  // one of them; the others are copies
    Ref<SpriteRenderer> _curtainRenderer;
    Ref<SpriteRenderer> _railRenderer;
    std::vector<PieceTypeSpritePair> _colorTypeCurtainVisuals;
    Ref<Animator> _animator;
    Asset<Template> _onMatchedEffectPrefab;

    void Hang();
    void OnIdle();
    void DoDestroy();

    FIELDS_OF(PieceCollectCover, _badge, _cloth, _fold, _curtainRenderer, _railRenderer, _colorTypeCurtainVisuals,
              _animator, _onMatchedEffectPrefab)
};
}
