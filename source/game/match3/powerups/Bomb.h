#pragma once

#include "Powerup.h"

#include <memory>

class Animator;

namespace Common
{
class AnimatorStateHandler;
}

namespace Match3
{
// Clears the square around its cell, one ring a frame. What it exploded keeps its tiles until the smoke has gone.
class Bomb : public Powerup
{
public:
    static constexpr int EXPLODE_ANIMATOR_STATE = 0;
    static constexpr int FINISHED_EXPLODE_ANIMATOR_STATE = 1;

    bool IsBigBomb = false;            // of two bombs
    std::shared_ptr<TileSet> HitTiles; // shared by bombs that go off together
    Ref<Referable> Source;             // on whose behalf it hits; itself when there is none
    bool HelicopterFerried = false;    // the cells around its target are reserved for it
    bool SpreadJelly = false;

    virtual void Init(int radius);
    void Update() override;

protected:
    static constexpr const char* WINDUP_TRIGGER = "Windup";
    static constexpr const char* EXPLODE_TRIGGER = "Explode";

    Ref<Object> _haloParent; // takes the size of the blast
    Ref<Object> _viewObject; // until the blast
    Ref<Animator> _animator;
    Ref<Common::AnimatorStateHandler> _animationStateHandler;
    int _radiusUsed = 0;
    int _offset = 0; // the last ring that was hit
    bool _exploding = false;
    bool _finishedExploding = false;
    bool _shakeDone = false;

    virtual void HitAlgorithm();                    // the next ring
    void CheckMultiTileObstacles(const Tile& tile); // one that this hit will break is hit on no other tile
    void DestroyBomb();
    virtual void OnExploding();
    void OnFinishedExploding() { _finishedExploding = true; }
    void Prepare(); // everything but the look and the radius
    // For blasts that reach everything: meanwhile nothing moves but what falls already, and no piece comes in.
    void HoldBoard();
    void ReleaseBoard();
    void ScaleHalo(float size);

    FIELDS(_haloParent, _viewObject)
    WATCH(_offset, _exploding)

private:
    void HitCell(Match3::BoardPos pos);
    void ReleaseReservations() const;
};
}
