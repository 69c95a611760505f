#pragma once

#include "engine/world/Component.h"

namespace Match3
{
class Consumable;
class Tile;

// The player's hand on the board. It rests while something else happens: that is asked in every frame, so nobody stops
// it, and nobody has to let it go on. It aims a chosen consumable at a tile. What else a touch does is up to the mode.
class HandlePlayerClicks : public Component
{
public:
    enum class InputState
    {
        NONE,
        DRAGGING,
        CONSUMABLE_SELECTED,
        CONSUMABLE_TILE_MOUSE_DOWN,
        CONSUMABLE_RUNNING, // from here on it rests
        SHOWING_BOARD,
        END_GAME,
        PAUSE
    };

    static inline Ref<HandlePlayerClicks> Instance;

    bool IsAtRest() const; // it could begin something, and does nothing
    bool AwaitsTouch() const;
    bool MayTakeConsumable() const;  // whatever the finger does
    int GetConsumableInHand() const; // by its number in the row; 0 is none
    void OnConsumableClicked(Consumable* consumableType);
    void UseConsumable(Tile* tile);
    void HandleInput();

    void SelectConsumable(int consumableType); // for the buttons: its number
    void CloseConsumable();
    bool ConsumableRunning() const { return static_cast<bool>(_activeConsumable); }
    std::string GetInputState() const;

    void OnCreated() override { Instance = this; }
    void Update() override { HandleInput(); }

protected:
    InputState _inputState = InputState::SHOWING_BOARD;
    Ref<Tile> _selectedTile;

    virtual void BeginTouch(Tile& tile) = 0; // a finger came down on a tile of the resting hand
    virtual void Drag() {}
    virtual void Release() {}
    virtual bool IsBoardBusy() const = 0; // it answers no touch for now

    static bool CanBePickedUp(const Tile* tile);

private:
    Ref<Consumable> _pendingConsumable;
    Ref<Consumable> _activeConsumable;

    InputState FindInterruption() const; // NONE when nothing keeps it off
    void StartTouch();
    void AimConsumable();
    void ReleaseConsumable();
    void DropConsumable();

    FIELDS()
    WATCH(_inputState)
    OPERATIONS(SelectConsumable, CloseConsumable)
};
NAMES(HandlePlayerClicks::InputState, NONE, DRAGGING, CONSUMABLE_SELECTED, CONSUMABLE_TILE_MOUSE_DOWN,
      CONSUMABLE_RUNNING, SHOWING_BOARD, END_GAME, PAUSE)
}
