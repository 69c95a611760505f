#pragma once

#include "Powerup.h"

#include "game/match3/pieces/PieceType.h"

class Animator;
class SortingGroup;

namespace Common
{
class AnimatorStateHandler;
}

namespace Match3
{
// A powerup's picture on something that carries it.
struct PowerupVisual
{
    Match3::PieceType PieceType = Match3::PieceType::NONE;
    Ref<Object> VisualObject;

    // Only the one of this type is seen.
    static void Show(const std::vector<PowerupVisual>& visuals, Match3::PieceType type);
    FIELDS(PieceType, VisualObject)
};

// A rocket and a bomb: they whirl around each other, and then rockets leave through three rows and three columns.
class RocketBomb : public Component
{
public:
    enum class AnimationState
    {
        NONE,
        LEFT_TO_RIGHT_RUN,
        RIGHT_TO_LEFT_RUN,
        TOP_TO_BOTTOM_RUN,
        BOTTOM_TO_TOP_RUN,
        DONE
    };

    static constexpr int FIRE_ANIMATOR_STATE = 5;

    void Init(Tile& powerTile, PieceType partner, BoardPos partnerPos);
    void SetSortingGroupLayers(int topOrLeftIsAbove); // called by its animation
    void CreatePowerups();

    void OnCreated() override;

private:
    Ref<Animator> _animator;
    Ref<Common::AnimatorStateHandler> _animatorStateHandler;
    Ref<SortingGroup> _topLeftSortingGroup;
    Ref<SortingGroup> _bottomRightSortingGroup;
    int _topLayerValue = 1;
    int _botLayerValue = 0;
    std::vector<PowerupVisual> _topLeftVisualObjects;
    std::vector<PowerupVisual> _bottomRightVisualObjects;
    Ref<Tile> _powerTile;
    BoardPos _boardPos;
    AnimationState _directionalState = AnimationState::NONE;

    FIELDS(_topLeftSortingGroup, _bottomRightSortingGroup, _topLayerValue, _botLayerValue, _topLeftVisualObjects,
           _bottomRightVisualObjects)
    OPERATIONS(SetSortingGroupLayers)
};
NAMES(RocketBomb::AnimationState, NONE, LEFT_TO_RIGHT_RUN, RIGHT_TO_LEFT_RUN, TOP_TO_BOTTOM_RUN, BOTTOM_TO_TOP_RUN,
      DONE)
}
