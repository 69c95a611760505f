/*
 * Turns presses, swipes and releases into moves on the cards. Update drives it frame by frame:
 * HandleMouseDown records a press, Swipe may end it early by turning a card, and otherwise the
 * release goes to HandleMouseUp, which reaches OnTileClicked when press and release fall on the
 * same tile. _mouseDown ties these steps together: once it is cleared, the rest of that press
 * counts for nothing.
 */
#include "PlayerInput.h"

#include "GameModeBingo.h"
#include "GoalsManager.h"
#include "Utils.h"
#include "engine/interface/Input.h"
#include "engine/interface/Pointer.h"
#include "engine/interface/Tap.h"
#include "game/bingo/balls/BingoBallsContainer.h"
#include "game/bingo/board/BoardManager.h"
#include "game/bingo/board/MultiboardSelection.h"
#include "game/bingo/board/TileView.h"
#include "game/bingo/specials/StreakManager.h"
#include "game/common/sound/SoundManager.h"
#include "game/levelkit/Utils.h"
#include "game/levelkit/powerups/Effect.h"
#include "game/levelkit/powerups/InGamePowerups.h"
#include "game/tutorial/TutorialManager.h"

REGISTER_COMPONENT(Bingo::PlayerInput)

namespace Bingo
{
using GameState = GameModeBingo::GameState;

void PlayerInput::Update()
{
    GameModeBingo& mode = *GameModeBingo::Instance;
    if (mode.CurrentGameState == GameState::ENDGAME)
    {
        // A press still held when the level ends is forgotten, so its release can't pass for a tap
        // after the state changes again.
        _mouseDown = false;
        if (Input::WentDown())
            mode.SkipFanfare();
        return;
    }
    if (SpecialsManager::Instance->IsSpecialBlockingInput())
        return;
    TutorialManager* teacher = TutorialManager::Instance;
    // With a tutorial manager present, the press must lie on its highlight; the release is not
    // asked this again.
    if (Input::WentDown() && (!teacher || teacher->MouseOverHighlight()))
        HandleMouseDown();
    if (!_mouseDown)
        return;
    const bool mayTurn = !teacher || !teacher->IsTutorialRunning || teacher->GetGameActionTriggerValue() == TURN_CARDS;
    // Asked before the release: if the finger passes the swipe distance and lifts in the same
    // frame, the card turns and no tile is tapped.
    if (mayTurn && Swipe())
        return;
    if (Input::WentUp())
        HandleMouseUp();
}

void PlayerInput::HandleMouseDown()
{
    _mouseDown = true;
    _mouseDownPos = Input::GetPosition();
    if (GameModeBingo::Instance->IsPaused())
        return; // only its release may matter: a powerup that was bought is picked up by it
    if (InGamePowerups::HasActivePowerup())
        InGamePowerups::Instance->MouseDown();
    // ChooseBoard stands last because it is the test with an effect: it shows the board when it
    // finds an icon.
    if (!Input::IsOnControl() && MayTurnCards() && ChooseBoard())
        _mouseDown = false; // its release aims at nothing
}

// A rocket on its way is meant for the card that lies there.
bool PlayerInput::MayTurnCards()
{
    return !Effect::IsAny();
}

bool PlayerInput::ChooseBoard() const
{
    const std::uint32_t icons = Layers::Mask(_multiboardLayerMask);
    const auto* icon = ::Utils::GetObjectUnderMouse<MultiboardOption>(_mouseDownPos, icons);
    if (icon)
        BoardManager::Instance->ShowBoard(icon->BoardIndex);
    return icon;
}

// Takes effect while the finger is still down; its release is then no tap.
bool PlayerInput::Swipe()
{
    _mouseUpPos = Input::GetPosition();
    const SwipeDirection direction = GetSwipeDirection();
    // These refusals leave _mouseDown set, so the press is measured again next frame and its
    // release may still be a tap.
    if (direction == SwipeDirection::NONE || BoardManager::Instance->Boards.size() <= 1 || Input::IsOnControl() ||
        GameModeBingo::Instance->IsPaused())
        return false;
    // Cleared before the test below, so a swipe made while an effect runs is used up: no card
    // turns, and the release taps nothing.
    _mouseDown = false;
    if (!MayTurnCards())
        return true;
    if (direction == SwipeDirection::LEFT)
        BoardManager::Instance->ShowNext();
    else
        BoardManager::Instance->ShowPrevious();
    if (TutorialManager::Instance)
        TutorialManager::Instance->TriggerNextStage(TURN_CARDS, {});
    return true;
}

PlayerInput::SwipeDirection PlayerInput::GetSwipeDirection() const
{
    // Only the horizontal way counts. At a distance of 20, a press at x 100 reads RIGHT from 120
    // on, LEFT from 80 down, and NONE at 119.
    const float way = _mouseUpPos.X - _mouseDownPos.X;
    if (way >= _distanceForSwipe)
        return SwipeDirection::RIGHT;
    return way <= -_distanceForSwipe ? SwipeDirection::LEFT : SwipeDirection::NONE;
}

void PlayerInput::HandleMouseUp()
{
    _mouseDown = false;
    if (GameModeBingo::Instance->IsPaused())
        return;
    // An active powerup takes the whole release, so the same tap can't also match a tile.
    if (InGamePowerups::HasActivePowerup())
        return InGamePowerups::Instance->MouseUp();
    Tile* tile = Utils::Instance->GetTileUnderMouse();
    // Sliding from one tile to its neighbour matches neither of them.
    if (tile && tile == Utils::Instance->GetTileAt(_mouseDownPos) && Pointer::GetTap().MayMove())
        OnTileClicked(*tile);
}

void PlayerInput::OnTileClicked(Tile& tile)
{
    const GameState state = GameModeBingo::Instance->CurrentGameState;
    // Comes before the checks below, so a special also receives matched and POWERUP_ONLY tiles and
    // has to sort them out itself.
    if (state == GameState::USING_POWERUP)
        return SpecialsManager::Instance->OnTileClicked(tile);
    if (state != GameState::PLAYING || tile.IsMatched() || tile.Type == Tile::TileType::POWERUP_ONLY)
        return;
    if (IsValidMove(tile.Number))
    {
        SoundManager::SoundManager::TryPlayRestart(_matchedSFX);
        StreakManager::Instance->OnBallMatched(tile.Number);
        return tile.Match(true);
    }
    tile.GetView().ShowError();
    StreakManager::Instance->ClearStreak();
    SoundManager::SoundManager::TryPlay("bingo_error_match");
    GoalsManager::AddScore(-GameModeBingo::Instance->Settings->ScoreDeductionForError);
}

// More than a question: on success it marks the ball as matched and redraws it, so call it only
// for a real tap.
bool PlayerInput::IsValidMove(int number)
{
    BingoBall* ball = BingoBallsContainer::Instance->GetMatchingBall(number);
    if (!ball)
        return false;
    ball->Matched = true;
    ball->GetBingoBallView().UpdateView();
    return true;
}
}
