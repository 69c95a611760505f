#pragma once

#include "ConsumableType.h"

#include "engine/Component.h"

namespace Match3
{
class Tile;

// Something that the player throws in from beside the board. It exists while it works and then removes itself.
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

    FIELDS(_numKey, _consumableType)
};
}
