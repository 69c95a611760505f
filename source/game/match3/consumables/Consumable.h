#pragma once

#include "ConsumableType.h"

#include "engine/world/Component.h"
#include "game/common/animation/AnimatorStateHandler.h"

namespace Match3
{
class Tile;

// Something that the player throws in from beside the board. It is paid for when it begins, exists while it works, and
// then removes itself.
class Consumable : public Component
{
public:
    virtual void Use(Tile* target) = 0; // none for one that means the whole board

    static bool IsValidTarget(const Tile* tile);
    ConsumableType GetConsumableType() const { return _consumableType; }
    int GetNumKey() const { return _numKey; }
    bool IsComplete() const { return _isComplete; }

protected:
    int _numKey = 0; // its entry in the powerup library
    ConsumableType _consumableType = ConsumableType::NONE;
    bool _isComplete = false;

    void Pay() const;
    void AdvanceTutorial(); // past the stage that waits for a consumable, once this one is done
    void Complete();

    // Its animation tells when to strike and when to go.
    template <class Owner>
    void Listen(int state, Owner* owner, void (Owner::*operation)())
    {
        Get<Common::AnimatorStateHandler>()->AddListener(state, owner, operation);
    }
    void ListenForEnd(int state) { Listen(state, this, &Consumable::Complete); }

    FIELDS(_numKey, _consumableType)
};
}
