/*
 * Turns a fed drill into a flying one that clears its line. Setup checks the shape, builds the
 * body from its parts and turns it; FinishCollect then counts the pieces down. At zero the
 * animator's MATCH trigger leads through PREPARE_MATCH, and leaving that state calls OnMatch,
 * which wakes the rocket and starts Fly. The drill keeps its tiles during the flight and gives
 * them up in LeaveBoard, before a last stretch that is just for show.
 */
#include "DrillObstacle.h"

#include "engine/animation/Animator.h"
#include "engine/core/Log.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/interface/Text.h"
#include "engine/world/Clock.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/powerups/Rocket.h"

REGISTER_COMPONENT(Match3::DrillObstacle)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<DrillObstacle>(DrillObstacle::AnimationState::IDLE,
                                                            DrillObstacle::AnimationState::PREPARE_MATCH));

namespace
{

// Degrees counterclockwise from up, since the parts are stacked upwards before the turn. A value
// that is none of the four gives nothing, and the setup stops there with an error.
std::optional<float> GetTurn(Directions direction)
{
    switch (direction)
    {
    case Directions::UP: return 0.0f;
    case Directions::DOWN: return 180.0f;
    case Directions::LEFT: return 90.0f;
    case Directions::RIGHT: return 270.0f;
    default: return std::nullopt;
    }
}
}

void DrillObstacle::OnCreated()
{
    auto* states = Get<Common::AnimatorStateHandler>();
    states->AddListener(static_cast<int>(AnimationState::IDLE), this, &DrillObstacle::OnIdle);
    states->AddListenerExit(static_cast<int>(AnimationState::PREPARE_MATCH), this, &DrillObstacle::OnMatch);
}

// --- Setting up -----------------------------------------------------------------------------------------------------

void DrillObstacle::SetObstacleType(ObstacleType obstacle)
{
    Obstacle::SetObstacleType(obstacle);
    if (!CheckShape())
        return;
    Assemble();
    const std::optional<float> turn = GetTurn(Direction);
    if (!turn)
        return Log::Error("[DrillObstacle] {} has no Direction set.", GetObject().Name);
    _visualParent->SetLocalRotation(*turn);
    // Set after the parent has turned, and not as a local rotation, so that the number reads
    // upright whichever way the drill points.
    _countText->GetObject().SetRotation(0);
    TotalRemaining = HitsRemaining;
    _countText->SetContent(std::to_string(HitsRemaining));
    _destPos = &_countText->GetObject();
}

bool DrillObstacle::CheckShape()
{
    // Accepts 1 by 3 along its direction, but neither 2 by 3 nor a single cell, whose sides are
    // equal. A refused drill has already left its tiles and been destroyed on return, so the
    // caller must not go on with it.
    if (GetWidth() != GetHeight() && std::min(GetWidth(), GetHeight()) == 1 && !LiesAcrossDirection())
        return true;
    ReportShape("DrillObstacle");
    LeaveTiles();
    GetObject().Destroy();
    return false;
}

void DrillObstacle::Assemble()
{
    // Index of the last cell, counted from 0. A drill of 4 cells has 3 here: the bit moves up by
    // 3, the barrel stays on cell 1 and one copy goes to cell 2. With 2 cells there is nothing
    // between, and the barrel is hidden.
    const int last = std::max(GetWidth(), GetHeight()) - 1;
    _bit->SetLocalPosition(_bit->GetLocalPosition() + Vector2{0, static_cast<float>(last)});
    _barrel->SetActive(last > 1);
    for (int cell = 2; cell < last; ++cell)
        Object::Clone(*_barrel, _barrel->GetParent()).SetLocalPosition({0, static_cast<float>(cell)});
}

void DrillObstacle::SetColorType(PieceType color)
{
    Obstacle::SetColorType(color);
    if (const auto* pair = PieceTypeSpritePair::GetPairFromList(color, _colorTypeVisuals))
        _drillRenderer->Sprite = pair->_sprite;
}

// --- Feeding --------------------------------------------------------------------------------------------------------

void DrillObstacle::FinishCollect()
{
    --HitsRemaining;
    _countText->SetContent(std::to_string(HitsRemaining));
    PlayRestartSfx(SoundDictionary::DRILL_HIT);
    // The flag stays up until IDLE is entered again, so pieces that arrive during the shake share
    // one.
    if (HitsRemaining > 0)
        return _animator->SetBool("HIT", true);
    Board::Instance->BoardView->AddChildToFiringNonDiscoPowerups(GetObject());
    _animator->SetTrigger("MATCH");
}

void DrillObstacle::OnIdle()
{
    _animator->SetBool("HIT", false);
}

// --- Firing ---------------------------------------------------------------------------------------------------------

void DrillObstacle::OnMatch()
{
    PlayRestartSfx(SoundDictionary::DRILL_MATCH);
    for (SpriteRenderer* renderer : _visualParent->GetAllInChildren<SpriteRenderer>(true))
        renderer->SortingLayer = ANIMATE_IN_LAYER_NAME;
    _countText->GetObject().SetActive(false);

    GetTile()->MatchAllObstacles(this, DRILL_NUM_HITS);
    _rocket->GetObject().SetActive(true);
    _rocket->BoardPos = GetTile()->BoardPos;
    _rocket->Init(this, *this, &_destroyEvent, Direction, std::make_shared<TileSet>());
    // It begins where the drill stands and then goes ahead with the bit, so the first sweep clears what lay below.
    _rocket->StartTrackingPosition();
    _rocket->GetObject().SetPosition(_bit->GetPosition());
    LastFiredDrill = this;
    StartRoutine(Fly());
}

void DrillObstacle::Advance()
{
    // At 10 cells per second a frame of 0.02 seconds moves it by 0.2 cells. The visual parent
    // moves and not the drill's own object, and its up is the drill's direction since the turn in
    // the setup.
    const float step = _moveSpeed * Clock::GetFrameTime();
    _currentOffset += step;
    _visualParent->SetLocalPosition(_visualParent->GetLocalPosition() + _visualParent->GetUp() * step);
}

Routine DrillObstacle::Fly()
{
    const bool isUpright = Direction == Directions::UP || Direction == Directions::DOWN;
    const int limit = isUpright ? Board::Instance->Height : Board::Instance->Width;
    _currentOffset += _moveSpeed * Clock::GetFrameTime();
    // The flight is measured against the whole board and not the distance to its edge, so it is
    // long enough from any starting cell. The fraction is cut off: with a limit of 9 it goes on
    // until the offset reaches 10.
    while (static_cast<int>(_currentOffset) <= limit)
    {
        Advance();
        // Checked after each step of the flight, so that the hits keep up with what is seen.
        _rocket->RunCollisionCheck();
        co_await NextFrame{};
    }
    LeaveBoard();
    // Moves on without collision checks. At the default speed half a second is about 5 more cells.
    for (; _lifetimeAfterLeavingBoard > 0; _lifetimeAfterLeavingBoard -= Clock::GetFrameTime())
    {
        Advance();
        co_await NextFrame{};
    }
    // Drills share one sound. If another has fired since, the sound belongs to that one and must
    // not be faded out under it.
    if (LastFiredDrill == this && SoundManager::SoundManager::Exists())
        SoundManager::SoundManager::Instance()->FadeOut(SoundDictionary::DRILL_MATCH, _fadeDuration);
    GetObject().Destroy();
}

void DrillObstacle::LeaveBoard()
{
    // Lets go of the pieces that wait for the drill, then drops the listeners so that none is
    // called a second time.
    _destroyEvent();
    _destroyEvent.Clear();
    Board::Instance->BoardView->AddChildToPowerupParent(GetObject());
    LeaveTiles();
    CountObstacleMatched();
}
}
