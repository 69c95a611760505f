#include "Match3HandlePlayerClicks.h"

#include "MyExtensions.h"
#include "SwipeManager.h"
#include "TilePicking.h"
#include "TutorialSwaps.h"

#include "engine/interface/Input.h"
#include "engine/world/Template.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/FallCalculator.h"
#include "game/match3/board/Tile.h"
#include "game/match3/boosts/BonusPlacing.h"
#include "game/match3/consumables/Consumable.h"
#include "game/match3/consumables/ConsumablesScreen.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/pieces/PieceVariant.h"
#include "game/match3/session/GameModeMatch3.h"
#include "game/match3/session/Match3GameSettings.h"
#include "game/tutorial/TutorialManager.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::Match3HandlePlayerClicks)

namespace Match3
{
namespace
{
bool AnyPieceShuffles()
{
    return std::ranges::any_of(Board::Instance->GetAllTiles(),
                               [](const Ref<Tile>& tile) { return tile && tile->Piece && tile->Piece->IsShuffling(); });
}

bool CanBePickedUp(const Tile* tile)
{
    return tile && tile->Piece && tile->Piece->IsInteractable() && !tile->ObstacleBlocksMatching();
}

// One that has gone off meanwhile stays on its tile until its work is done.
bool CanBeFired(const Piece& piece)
{
    return piece.IsPowerup() && piece.IsValidPowerupTarget() && !piece.Tile->ObstacleBlocksMatching() &&
           !piece.IsDiscoAndCannotFire();
}

bool CanBeSwipedTo(const Tile* tile)
{
    return tile && !tile->IsMissingTile && !tile->ObstacleBlocksFalling() && !tile->ObstacleBlocksMatching() &&
           (!tile->Piece || tile->Piece->GetCurrentPieceVariant()->IsSwipable);
}
}

void Match3HandlePlayerClicks::OnCreated()
{
    Instance = this;
}

void Match3HandlePlayerClicks::OnEndGame()
{
    DropConsumable();
    _inputState = InputState::END_GAME;
}

std::string Match3HandlePlayerClicks::GetInputState() const
{
    return NameOf(_inputState);
}

bool Match3HandlePlayerClicks::IsBlocked() const
{
    if (_inputState == InputState::END_GAME || _inputState == InputState::PAUSE)
        return true;
    GameModeMatch3* mode = GameModeMatch3::Instance;
    return !mode || !mode->IsLoaded || !mode->HasMovesRemaining() || !mode->HasGoalsRemaining() ||
           Board::Instance->BoardView->FiringDiscoPowerups() || IsKeptOffByTutorial();
}

bool Match3HandlePlayerClicks::IsKeptOffByTutorial() const
{
    TutorialManager* tutorial = TutorialManager::Instance;
    if (!tutorial || tutorial->MouseOverHighlight())
        return false;
    // A quick swipe that began in the window is out of it before it is seen. It still moves only what it may.
    return _inputState != InputState::DRAGGING || Input::WentUp() || !tutorial->IsWaitingForPlayer();
}

void Match3HandlePlayerClicks::HandleInput()
{
    // A finger that was taken away unseen must not go on with its old swipe at the next touch, nor use what it aimed.
    if (Input::GetPhase() == TouchPhase::None)
    {
        if (_inputState == InputState::DRAGGING)
            _inputState = InputState::NONE;
        if (_inputState == InputState::CONSUMABLE_TILE_MOUSE_DOWN)
            _inputState = InputState::CONSUMABLE_SELECTED;
    }
    if (IsBlocked())
        return;

    switch (_inputState)
    {
    case InputState::NONE: BeginTouch(); break;
    case InputState::DRAGGING: Input::WentUp() ? Release() : Drag(); break;
    case InputState::CONSUMABLE_SELECTED: AimConsumable(); break;
    case InputState::CONSUMABLE_TILE_MOUSE_DOWN: ReleaseConsumable(); break;
    case InputState::CONSUMABLE_RUNNING:
        if (!ConsumableRunning())
            BonusPlacing::ResumePlay();
        break;
    case InputState::SHUFFLING:
        if (!AnyPieceShuffles())
            _inputState = InputState::NONE;
        break;
    default: break;
    }
}

void Match3HandlePlayerClicks::BeginTouch()
{
    if (_isMasterPaused || !Input::WentDown())
        return;
    Tile* tile = GetTileUnderMouse::Run();
    if (!CanBePickedUp(tile))
        return;
    _selectedTile = tile;
    SwipeManager::Instance->StartSwiping();
    _inputState = InputState::DRAGGING;
}

void Match3HandlePlayerClicks::Drag()
{
    const Directions direction = SwipeManager::Instance->CheckForSwipe();
    if (direction == Directions::NONE || !CanBePickedUp(_selectedTile))
        return;
    Tile* target = Board::Instance->GetTile(_selectedTile->BoardPos + MyExtensions::ToVector2Int(direction));
    if (!CanBeSwipedTo(target))
        return; // the finger may still choose another way

    Swap(*_selectedTile, *target);
    _selectedTile = nullptr;
    SwipeManager::Instance->StopSwiping();
    _inputState = InputState::NONE;
}

void Match3HandlePlayerClicks::Release()
{
    SwipeManager::Instance->StopSwiping();
    _inputState = InputState::NONE;

    Tile* tile = GetTileUnderMouse::Run();
    const Ref<Piece> piece = tile ? tile->Piece : nullptr;
    if (!piece || !CanBeFired(*piece) || TutorialSwaps::IsSwapAwaited())
        return;
    GameModeMatch3& mode = *GameModeMatch3::Instance;
    mode.OnStartMove();
    piece->OnBroken(true, PieceType::NONE, nullptr, nullptr);
    mode.OnInProgressMoveComplete();
    mode.OnMoveComplete(tile->Piece, nullptr, PieceType::NONE);
}

bool Match3HandlePlayerClicks::AreSwappable(const Tile& from, const Tile& to)
{
    const Piece* moved = from.Piece;
    const Piece* other = to.Piece;
    if (!moved || !moved->IsInteractable() || !TutorialSwaps::Allow(from, to))
        return false;
    if (!other)
        return !to.IsClaimedByFlyingGem && !FallCalculator::Instance->HasFallablePiece(to.BoardPos, false, false, true);
    if (!other->IsInteractable() || (moved->IsObstaclePiece() && other->IsObstaclePiece()))
        return false;
    const auto isDisco = [](const Piece& piece) { return piece.GetPieceType() == PieceType::DISCO; };
    return !(isDisco(*moved) && other->IsObstaclePiece()) && !(isDisco(*other) && moved->IsObstaclePiece());
}

void Match3HandlePlayerClicks::Swap(Tile& from, Tile& to)
{
    if (!AreSwappable(from, to))
        return;
    GameModeMatch3::Instance->OnStartMove();
    const Ref<Piece> other = to.Piece;
    from.Piece->OnSwapped(&to, true, false, true, true);
    if (other)
        other->OnSwapped(&from, false, false, true, false);
}

void Match3HandlePlayerClicks::OnConsumableClicked(Consumable* consumableType)
{
    SelectConsumable(static_cast<int>(consumableType->GetConsumableType()));
}

void Match3HandlePlayerClicks::SelectConsumable(int consumableType)
{
    const bool isFree = _inputState == InputState::NONE || _inputState == InputState::CONSUMABLE_SELECTED;
    if (!isFree || !Board::Instance->IsBoardAtRest())
        return;
    const Template* chosen =
        GameModeBase::Instance->GameSettings->GetConsumablePrefab(static_cast<ConsumableType>(consumableType));
    _pendingConsumable = chosen ? chosen->GetRoot().Get<Consumable>() : nullptr;
    _inputState = _pendingConsumable ? InputState::CONSUMABLE_SELECTED : InputState::NONE;
    if (!ConsumablesScreen::Instance)
        return;
    if (_pendingConsumable)
        ConsumablesScreen::Instance->Show(*_pendingConsumable);
    else
        ConsumablesScreen::Instance->Hide();
}

void Match3HandlePlayerClicks::AimConsumable()
{
    if (!Input::WentDown() || Input::IsOnControl())
        return;
    Tile* tile = GetTileUnderMouse::Run();
    if (!tile || _pendingConsumable->GetConsumableType() == ConsumableType::SHUFFLE)
    {
        CloseConsumable();
        return;
    }
    _selectedTile = tile;
    _inputState = InputState::CONSUMABLE_TILE_MOUSE_DOWN;
}

void Match3HandlePlayerClicks::ReleaseConsumable()
{
    if (!Input::WentUp())
        return;
    Tile* tile = GetTileUnderMouse::Run();
    if (tile && _selectedTile == tile && Consumable::IsValidTarget(tile))
        UseConsumable(tile);
    else
        _inputState = InputState::CONSUMABLE_SELECTED;
}

void Match3HandlePlayerClicks::UseConsumable(Tile* tile)
{
    Object& consumable = Object::Clone(_pendingConsumable->GetObject());
    _activeConsumable = consumable.Get<Consumable>();
    _activeConsumable->Use(tile);
    _pendingConsumable = nullptr;
    _inputState = InputState::CONSUMABLE_RUNNING;
}

void Match3HandlePlayerClicks::DropConsumable()
{
    if (!std::exchange(_pendingConsumable, nullptr))
        return; // one in use clears its screen itself
    if (ConsumablesScreen::Instance)
        ConsumablesScreen::Instance->Hide();
}

void Match3HandlePlayerClicks::CloseConsumable()
{
    DropConsumable();
    BonusPlacing::ResumePlay();
}
}
