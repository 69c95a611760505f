/*
 * Turns touches into swipes or into the use of a consumable, by way of one input state.
 * HandleInput first lets an interruption such as a pause or the end of the game override that
 * state, then tidies up after a lost touch, and just then hands over to the step for the current
 * state. A consumable goes from selected, to pressed on a tile, to running; releasing elsewhere
 * leads back to selected. Until it is used, _pendingConsumable holds the one in hand.
 */
#include "HandlePlayerClicks.h"

#include "TilePicking.h"

#include "engine/interface/Input.h"
#include "engine/interface/Pointer.h"
#include "engine/interface/Tap.h"
#include "engine/world/Template.h"
#include "game/levelframe/InGameSettingsMenuController.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/Tile.h"
#include "game/match3/consumables/Consumable.h"
#include "game/match3/consumables/ConsumablesScreen.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/session/BoardGameMode.h"
#include "game/match3/session/Match3GameSettings.h"
#include "game/tutorial/TutorialManager.h"

#include <algorithm>

namespace Match3
{
namespace
{
bool AnyPieceShuffles()
{
    // Tiles may be missing or have no piece, and both count as not shuffling.
    return std::ranges::any_of(Board::Instance->GetAllTiles(),
                               [](const Ref<Tile>& tile) { return tile && tile->Piece && tile->Piece->IsShuffling(); });
}

bool IsMenuOpen()
{
    const auto* menu = Common::InGameSettingsMenuController::Instance.Get();
    return menu && menu->IsOpen();
}
}

HandlePlayerClicks::InputState HandlePlayerClicks::FindInterruption() const
{
    const BoardGameMode* mode = BoardGameMode::Instance;
    // The order sets which state wins when several apply: the end of the game comes before a
    // running consumable, and that before a pause. The mode is tested for null here, so the later
    // tests can rely on it.
    if (!mode || !mode->IsLoaded || mode->IsOver())
        return InputState::END_GAME;
    if (ConsumableRunning())
        return InputState::CONSUMABLE_RUNNING;
    if (!mode->HasBegun())
        return InputState::SHOWING_BOARD;
    return mode->IsPaused() ? InputState::PAUSE : InputState::NONE;
}

bool HandlePlayerClicks::MayTakeConsumable() const
{
    return !_pendingConsumable && FindInterruption() == InputState::NONE;
}

int HandlePlayerClicks::GetConsumableInHand() const
{
    // 0 stands for empty hands.
    return _pendingConsumable ? _pendingConsumable->GetNumKey() : 0;
}

bool HandlePlayerClicks::IsAtRest() const
{
    return _inputState != InputState::DRAGGING && MayTakeConsumable();
}

bool HandlePlayerClicks::AwaitsTouch() const
{
    return IsAtRest() && !IsMenuOpen();
}

std::string HandlePlayerClicks::GetInputState() const
{
    return NameOf(_inputState);
}

void HandlePlayerClicks::HandleInput()
{
    if (const InputState interruption = FindInterruption(); interruption != InputState::NONE)
    {
        // An interruption takes the selected consumable out of the player's hand, and a swipe
        // under way ends with the change of state.
        DropConsumable();
        _inputState = interruption;
        return;
    }
    // No interruption is left at this point, so a state from CONSUMABLE_RUNNING on is out of date.
    // This relies on the order of the enum.
    if (_inputState >= InputState::CONSUMABLE_RUNNING)
        _inputState = InputState::NONE;

    // A finger that was taken away unseen must not go on with its old swipe at the next touch, nor use what it aimed.
    if (Input::GetPhase() == TouchPhase::None)
    {
        if (_inputState == InputState::DRAGGING)
            _inputState = InputState::NONE;
        // The consumable stays in hand, and the player can aim again.
        if (_inputState == InputState::CONSUMABLE_TILE_MOUSE_DOWN)
            _inputState = InputState::CONSUMABLE_SELECTED;
    }
    // Comes after the tidying above, so that a lost touch is forgotten even while the board is
    // busy.
    if (!BoardGameMode::Instance->HasMovesRemaining() || IsBoardBusy())
        return;
    if (TutorialManager* lesson = TutorialManager::Instance; lesson && !lesson->MouseOverHighlight())
    {
        // A quick swipe that began in the window is out of it before it is seen. It still moves only what it may.
        if (_inputState == InputState::DRAGGING && lesson->IsWaitingForPlayer())
            Drag();
        return;
    }

    switch (_inputState)
    {
    case InputState::NONE: StartTouch(); break;
    case InputState::DRAGGING:
        Drag(); // also at its end: a slow computer shows the whole of a quick swipe in one frame
        // The state is tested again because Drag may already have ended the touch.
        if (Input::WentUp() && _inputState == InputState::DRAGGING)
            Release();
        break;
    case InputState::CONSUMABLE_SELECTED: AimConsumable(); break;
    case InputState::CONSUMABLE_TILE_MOUSE_DOWN: ReleaseConsumable(); break;
    default: break;
    }
}

void HandlePlayerClicks::StartTouch()
{
    if (!Input::WentDown() || IsMenuOpen() || AnyPieceShuffles())
        return;
    if (Tile* tile = GetTileUnderMouse::Run(); CanBePickedUp(tile))
        BeginTouch(*tile);
}

bool HandlePlayerClicks::CanBePickedUp(const Tile* tile)
{
    // Accepts null, so StartTouch can pass on whatever lies under the pointer.
    return tile && tile->Piece && tile->Piece->IsInteractable() && !tile->ObstacleBlocksMatching();
}

void HandlePlayerClicks::OnConsumableClicked(Consumable* consumableType)
{
    SelectConsumable(static_cast<int>(consumableType->GetConsumableType()));
}

void HandlePlayerClicks::SelectConsumable(int consumableType)
{
    if (FindInterruption() != InputState::NONE || !Board::Instance->IsBoardAtRest())
        return;
    // A type without a prefab leaves nothing in hand and hides the screen, just as if the
    // selection had been cancelled.
    const Template* chosen =
        GameModeBase::Instance->GameSettings->GetConsumablePrefab(static_cast<ConsumableType>(consumableType));
    // This points into the template itself, which is why UseConsumable clones it before use.
    _pendingConsumable = chosen ? chosen->GetRoot().Get<Consumable>() : nullptr;
    _inputState = _pendingConsumable ? InputState::CONSUMABLE_SELECTED : InputState::NONE;
    if (!ConsumablesScreen::Instance)
        return;
    if (_pendingConsumable)
        ConsumablesScreen::Instance->Show(*_pendingConsumable);
    else
        ConsumablesScreen::Instance->Hide();
}

void HandlePlayerClicks::AimConsumable()
{
    if (!Input::WentDown() || Input::IsOnControl() || !Pointer::GetTap().MayCost(Cost::Much))
        return;
    Tile* tile = GetTileUnderMouse::Run();
    // A tap beside the board puts the consumable away. SHUFFLE needs no tile, so any tap that gets
    // here closes it.
    if (!tile || _pendingConsumable->GetConsumableType() == ConsumableType::SHUFFLE)
    {
        CloseConsumable();
        return;
    }
    _selectedTile = tile;
    _inputState = InputState::CONSUMABLE_TILE_MOUSE_DOWN;
}

void HandlePlayerClicks::ReleaseConsumable()
{
    if (!Input::WentUp())
        return;
    Tile* tile = GetTileUnderMouse::Run();
    // Press and release must be on the same tile, so sliding off it before letting go calls the
    // use off without losing the selection.
    if (tile && _selectedTile == tile && Consumable::IsValidTarget(tile))
        UseConsumable(tile);
    else
        _inputState = InputState::CONSUMABLE_SELECTED;
}

void HandlePlayerClicks::UseConsumable(Tile* tile)
{
    // Use works on a copy, so the template stays as it was for the next time.
    Object& consumable = Object::Clone(_pendingConsumable->GetObject());
    _activeConsumable = consumable.Get<Consumable>();
    _activeConsumable->Use(tile);
    // Emptied so that DropConsumable, called once the running consumable counts as an
    // interruption, finds nothing and leaves the screen alone.
    _pendingConsumable = nullptr;
    _inputState = InputState::CONSUMABLE_RUNNING;
}

void HandlePlayerClicks::DropConsumable()
{
    // The exchange empties the hand and tells in one step whether something was in it, so a second
    // call does nothing.
    if (!std::exchange(_pendingConsumable, nullptr))
        return; // one in use clears its screen itself
    if (ConsumablesScreen::Instance)
        ConsumablesScreen::Instance->Hide();
}

void HandlePlayerClicks::CloseConsumable()
{
    DropConsumable();
    _inputState = InputState::NONE;
}
}
