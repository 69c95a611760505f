#pragma once

#include "game/bingo/board/Tile.h"
#include "game/levelkit/powerups/Hammer.h"

namespace Bingo
{
// Smashes one square.
class HammerConsumable : public Hammer
{
public:
    Ref<Bingo::Tile> Tile;

private:
    void Hit() override;

    FIELDS_OF(Hammer)
};

// Beats one square, and takes its number out of the draw.
class Drumstick : public Effect
{
public:
    enum class AnimationStates
    {
        NONE,
        SHOWING,
        REMOVING,
        DONE
    };

    AnimationStates AnimationState = AnimationStates::NONE;
    Ref<Bingo::Tile> Tile;

private:
    void OnStrike() override;
    void OnAnimationComplete() override;

    FIELDS_OF(Effect)
};
}
