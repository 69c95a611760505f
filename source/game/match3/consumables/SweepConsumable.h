#pragma once

#include "Consumable.h"

#include "game/match3/input/Directions.h"
#include "game/match3/powerups/Powerup.h"

#include <memory>

class Collider;

namespace Match3
{
class Rocket;

// Sends a head across the whole screen, which strikes everything in one line of the board once.
class SweepConsumable : public Consumable
{
public:
    enum AnimationStates
    {
        NONE,
        SHOW,
        SWEEPING,
        REMOVE,
        DONE
    };

    void Use(Tile* target) override;
    void Update() override;

protected:
    // Shares of the screen from its edges: below 0 lies outside.
    float _startScreenPadding = -0.25f;
    float _endScreenPadding = -0.25f;

    virtual Directions GetDirection() const = 0;
    virtual const char* GetShowSound() const = 0;
    virtual const char* GetSweepSound() const = 0;
    virtual Vector2 GetStart(const Tile& target) const = 0;
    virtual void OnSweepEnd() = 0; // the head has left the screen

    void SetTrigger(const char* name) const;
    Collider* GetSweeperCollider() const;

private:
    float _moveSpeed = 14;
    Ref<Rocket> _sweepRocket;
    Ref<Object> _darkBackground;
    bool _startInCenter = true; // it is shown there before it takes its place
    Ref<Tile> _target;
    bool _doSweep = false;
    Action<> _destroyEvent; // what was struck keeps its tile until then
    std::shared_ptr<TileSet> _hitTiles;

    void OnSweep();
    bool HasLeftScreen() const;

protected:
    FIELDS_OF(Consumable, _startScreenPadding, _endScreenPadding, _moveSpeed, _sweepRocket, _darkBackground,
              _startInCenter)
};
}
