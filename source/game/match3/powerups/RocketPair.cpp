/*
 * Carries a fired rocket from its first strike to its end. Update does nothing until Init has set
 * the state to FIRING; then each frame moves both halves and lets them sweep for hits. Once they
 * have flown past the board's length, LeaveBoard releases the exploded pieces, and the halves fly
 * on without hitting until their remaining lifetime is used up.
 */
#include "RocketPair.h"

#include "BurstsDataManager.h"

#include "engine/world/Clock.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/SoundDictionary.h"

namespace Match3
{
void RocketPair::Init(std::shared_ptr<HitterInfo> origin, bool helicopterFerried)
{
    _origin = std::move(origin);
    _helicopterFerried = helicopterFerried;
    const bool spreadsJelly = StandsOnJelly();
    // The rockets of a combination each strike its centre first, not the cell that they start
    // from.
    const Match3::BoardPos strikePosition = _origin ? _origin->Origin : BoardPos;
    for (const Half& half : GetHalves())
    {
        half.Rocket->SpreadJelly = spreadsJelly;
        half.Rocket->Init(_origin.get(), *this, &_destroyEvent, half.Way, _hitTiles);
        if (helicopterFerried) // the strike below is all that this cell gets
            half.Rocket->AddMatchingBlockedTile(Board::Instance->GetTile(BoardPos));
        half.Rocket->BoardPos = strikePosition;
    }
    Match(strikePosition, &_destroyEvent, nullptr, true);
    PlaceOnTile();
    PlaySingleInstanceSfx(SoundDictionary::ROCKET_ID);
    // Only after PlaceOnTile, or the first sweep would begin where the object stood before it was
    // placed.
    for (const Half& half : GetHalves())
        half.Rocket->StartTrackingPosition();
    _state = State::FIRING;
}

void RocketPair::Update()
{
    if (_state == State::NONE)
        return;
    const float seconds = Clock::GetFrameTime();
    MoveHalves(_moveSpeed * seconds);
    if (_state == State::OFF_BOARD)
    {
        _lifetimeAfterLeavingBoard -= seconds;
        if (_lifetimeAfterLeavingBoard <= 0)
            GetObject().Destroy();
        return;
    }

    for (const Half& half : GetHalves())
        half.Rocket->RunCollisionCheck();
    _currentOffset += _moveSpeed * seconds;
    // The cast drops the fraction: with a length of 9, the rocket leaves once the offset reaches
    // 10.
    if (static_cast<int>(_currentOffset) > GetBoardLength())
        LeaveBoard();
}

void RocketPair::MoveHalves(float distance)
{
    for (const Half& half : GetHalves())
    {
        Object& rocket = half.Rocket->GetObject();
        rocket.SetPosition(rocket.GetPosition() + rocket.GetUp() * distance);
    }
}

void RocketPair::LeaveBoard()
{
    if (_helicopterFerried)
        for (const Ref<Tile>& tile : GetLine())
            if (tile && tile->BoardPos != BoardPos)
                BurstsDataManager::Instance->RemoveHelicopterTarget(tile, PieceType::NONE);
    DestroyExplodedPieces();
    Board::Instance->BoardView->AddChildToPowerupParent(GetObject());
    _state = State::OFF_BOARD;
}
}
