#pragma once

#include "PieceCollectObstacle.h"

#include "game/match3/pieces/PieceTypePairs.h"

class Animator;
class SpriteRenderer;
class Text;

namespace Match3
{
class Rocket;

// A drill, one cell wide. Fed with enough pieces of its colour, it flies off across the board and leaves nothing whole
// on its way.
class DrillObstacle : public PieceCollectObstacle
{
public:
    enum class AnimationState
    {
        IDLE,
        HIT,
        PREPARE_MATCH,
        MATCH
    };
    static constexpr int DRILL_NUM_HITS = 99;        // enough for anything
    static inline Ref<DrillObstacle> LastFiredDrill; // whose sound is heard

    void SetObstacleType(ObstacleType obstacle) override;
    void SetColorType(PieceType color) override;
    void OnMatch() override; // fires it
    void FinishCollect() override;

    void OnCreated() override;

private:
    static constexpr const char* ANIMATE_IN_LAYER_NAME = "ParticlesTop";

    Ref<Rocket> _rocket;   // what hits; it wakes when the drill fires
    float _moveSpeed = 10; // cells per second
    float _lifetimeAfterLeavingBoard = 0.5f;
    Ref<Text> _countText;
    Ref<Object> _visualParent; // stands on the first cell and points the drill's way
    Ref<Object> _bit;          // on its last cell
    Ref<Object> _barrel;       // on each cell between; the others are copies
    Ref<SpriteRenderer> _drillRenderer;
    std::vector<PieceTypeSpritePair> _colorTypeVisuals;
    Ref<Animator> _animator;
    float _fadeDuration = 0.25f;
    Action<> _destroyEvent; // the pieces that it exploded wait for this
    float _currentOffset = 0;

    bool CheckShape();
    void Assemble();
    void OnIdle();
    void Advance();
    void LeaveBoard();
    Routine Fly();

    FIELDS_OF(PieceCollectObstacle, _rocket, _moveSpeed, _lifetimeAfterLeavingBoard, _countText, _visualParent, _bit,
              _barrel, _drillRenderer, _colorTypeVisuals, _animator, _fadeDuration)
    WATCH(_currentOffset)
};
}
