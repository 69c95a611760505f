#pragma once

#include "HandlePlayerClicks.h"

namespace Match3
{
// Swipes swap two neighbours, taps fire powerups, and a chosen consumable is aimed at a tile.
class Match3HandlePlayerClicks : public HandlePlayerClicks
{
public:
    enum class InputState
    {
        NONE,
        DRAGGING,
        CONSUMABLE_SELECTED,
        CONSUMABLE_TILE_MOUSE_DOWN,
        CONSUMABLE_RUNNING,
        SHOWING_BOARD,
        SHUFFLING,
        END_GAME,
        PAUSE
    };

    void OnShuffle() override { _inputState = InputState::SHUFFLING; }
    void OnEndGame() override;
    void OnResumeGame() override { _inputState = InputState::NONE; }
    void OnPauseGame() override { _inputState = InputState::PAUSE; }
    void OnMasterUnpauseGame() override { _isMasterPaused = false; }
    void OnMasterPauseGame() override { _isMasterPaused = true; }
    bool IsAtRest() override { return _inputState == InputState::NONE; }
    void OnConsumableClicked(Consumable* consumableType) override;
    void UseConsumable(Tile* tile) override;
    void HandleInput() override;

    void SelectConsumable(int consumableType); // for the buttons: its number
    void OnBoardShown() { _inputState = InputState::NONE; }
    void CloseConsumable();
    bool ConsumableRunning() const { return static_cast<bool>(_activeConsumable); }
    std::string GetInputState() const;

    static bool AreSwappable(const Tile& from, const Tile& to);
    void Swap(Tile& from, Tile& to);

    void OnCreated() override;
    void Update() override { HandleInput(); }

private:
    Ref<Consumable> _pendingConsumable;
    Ref<Consumable> _activeConsumable;
    InputState _inputState = InputState::SHOWING_BOARD;
    bool _isMasterPaused = false;
    Ref<Tile> _selectedTile;

    bool IsBlocked() const;
    bool IsKeptOffByTutorial() const;
    void BeginTouch();
    void Drag();
    void Release();
    void AimConsumable();
    void ReleaseConsumable();
    void DropConsumable();

    FIELDS()
    WATCH(_inputState, _isMasterPaused)
    OPERATIONS(SelectConsumable, OnBoardShown, CloseConsumable)
};
NAMES(Match3HandlePlayerClicks::InputState, NONE, DRAGGING, CONSUMABLE_SELECTED, CONSUMABLE_TILE_MOUSE_DOWN,
      CONSUMABLE_RUNNING, SHOWING_BOARD, SHUFFLING, END_GAME, PAUSE)
}
