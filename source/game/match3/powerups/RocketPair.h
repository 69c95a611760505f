#pragma once

#include "Rocket.h"

#include <array>

namespace Match3
{
// A fired rocket: its two halves clear a row or column in opposite directions. The pieces that it explodes keep their
// tiles until it has left the board.
class RocketPair : public Powerup
{
public:
    enum class State
    {
        NONE,
        FIRING,
        OFF_BOARD
    };

    void Init(std::shared_ptr<HitterInfo> origin, bool helicopterFerried);
    void Update() override;

protected:
    struct Half
    {
        Ref<Match3::Rocket> Rocket;
        Directions Way;
    };
    virtual std::array<Half, 2> GetHalves() const = 0;
    virtual int GetBoardLength() const = 0;
    virtual std::vector<Ref<Tile>> GetLine() const = 0; // all tiles that it flies over

private:
    float _moveSpeed = 0; // units per second
    float _lifetimeAfterLeavingBoard = 0;
    float _currentOffset = 0;
    std::shared_ptr<TileSet> _hitTiles = std::make_shared<TileSet>();
    std::shared_ptr<HitterInfo> _origin;
    bool _helicopterFerried = false;
    State _state = State::NONE;

    void MoveHalves(float distance);
    void LeaveBoard();

protected:
    FIELDS(_moveSpeed, _lifetimeAfterLeavingBoard)
    WATCH(_currentOffset)
};
}
