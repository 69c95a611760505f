#pragma once

#include "engine/world/Component.h"
#include "game/match3/pieces/PieceType.h"

namespace Match3
{
class FlyToGoalUI;

// A matched piece on its way to its goal.
class FlyingPieceUI : public Component
{
public:
    void Init(PieceType pieceType);

private:
    struct FlyingPieceUIInfo
    {
        Match3::PieceType PieceType = Match3::PieceType::NONE;
        Ref<Object> GameObject;
        Vector2 StartSize{-1000, -1000}; // the default keeps the template's size

        bool IsDefaultStartSize() const { return StartSize == Vector2{-1000, -1000}; }
        FIELDS(PieceType, GameObject, StartSize)
    };

    Ref<FlyToGoalUI> _flyToUI;
    std::vector<FlyingPieceUIInfo> _visuals;

    FIELDS(_flyToUI, _visuals)
};
}
