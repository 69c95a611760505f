#pragma once

#include "game/bingo/board/Tile.h"
#include "game/levelkit/powerups/Effect.h"

namespace Bingo
{
// Smashes one square.
class HammerConsumable : public Effect
{
public:
    enum class AnimationStates
    {
        NONE,
        SHOWING_HAMMER,
        REMOVING_HAMMER,
        DONE
    };

    Action<> AnimationCompleteCallback; // it has struck
    Ref<Bingo::Tile> Tile;

private:
    void OnStrike() override;

    FIELDS_OF(Effect)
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
