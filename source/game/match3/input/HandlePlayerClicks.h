#pragma once

#include "engine/world/Component.h"

namespace Match3
{
class Consumable;
class Tile;

// The player's hand on the board; each mode that plays on it has its own.
class HandlePlayerClicks : public Component
{
public:
    static inline Ref<HandlePlayerClicks> Instance;

    virtual void OnShuffle() = 0;
    virtual void OnEndGame() = 0;
    virtual void OnResumeGame() = 0;
    virtual void OnPauseGame() = 0;
    virtual void OnMasterUnpauseGame() = 0;
    virtual void OnMasterPauseGame() = 0; // blocks only the start of a new touch
    virtual bool IsAtRest() = 0;          // neither a touch nor a consumable is in progress
    virtual void OnConsumableClicked(Consumable* consumableType) = 0;
    virtual void UseConsumable(Tile* tile) = 0;
    virtual void HandleInput() = 0;
};
}
