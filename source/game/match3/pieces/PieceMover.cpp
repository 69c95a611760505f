/*
 * Moves a piece frame by frame and hands it from tile to tile as it falls. FreeFall and Fall both
 * raise the shared fall speed first and turn it into this frame's step, so PrepareToFall has to
 * come before a new fall, or the piece starts at its last speed. LerpTowards goes by time and
 * leaves that speed alone.
 */
#include "PieceMover.h"

#include "Piece.h"
#include "PieceSpawnerManager.h"
#include "engine/world/Clock.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/FallCalculator.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

#include <limits>

REGISTER_COMPONENT(Match3::PieceMover)

namespace Match3
{
void PieceMover::OnCreated()
{
    Piece = GetInParents<Match3::Piece>();
}

void PieceMover::Accelerate()
{
    // With the default values and frames of 1/60 s the speed grows by 1.2 a frame and reaches 12
    // after ten, a step of 0.2 units.
    _fallSpeed = std::min(_fallSpeed + _acceleration * Clock::GetFrameTime(), _maxSpeed);
}

bool PieceMover::FreeFall()
{
    Accelerate();
    const Vector2 position = Piece->GetObject().GetLocalPosition();
    const Vector2 dest = PieceSpawnerManager::Instance->GetServeDest(*Piece);
    const float step = _fallSpeed * Clock::GetFrameTime();
    MoveTowards(position, dest, step);
    // Measured from the position before the move, so it is true in the very frame in which the
    // piece gets there.
    return step >= Distance(position, dest);
}

bool PieceMover::Fall(bool stopOnCurrentTile)
{
    Accelerate();
    const float step = _fallSpeed * Clock::GetFrameTime();
    const float free = GetDistToPieceCollision();
    if (free >= step)
        return MoveToDest(step, stopOnCurrentTile);
    MoveToDest(free, stopOnCurrentTile);
    return true; // on the piece below
}

// Takes each lower tile as soon as this frame's step reaches the one before.
bool PieceMover::MoveToDest(float maxMoveDist, bool stopOnCurrentTile)
{
    // Stays the same through the loop while the tile changes. With 0.1 to the rest position and a
    // step of 0.2 the next tile is taken; if that one rests 1.1 away, the loop ends there.
    const Vector2 position = Piece->GetObject().GetLocalPosition();
    while (true)
    {
        const Vector2 rest = Board::Instance->BoardView->GetTileRestPos(Piece->Tile->BoardPos);
        Tile* next = !stopOnCurrentTile && maxMoveDist >= Distance(position, rest)
                         ? FallCalculator::Instance->GetNextTile(*Piece)
                         : nullptr;
        if (!next)
            return MoveTowards(position, rest, _fallSpeed * Clock::GetFrameTime());
        Piece->MoveToTile(*next, false);
    }
}

bool PieceMover::MoveTowards(Vector2 startPos, Vector2 destPos, float amount)
{
    const Vector2 position = ::MoveTowards(startPos, destPos, amount);
    Piece->GetObject().SetLocalPosition(position);
    return (position - destPos).LengthSquared() < 1e-10f;
}

bool PieceMover::LerpTowards(Vector2 startPos, Vector2 destPos, float timeRemaining, float totalTime)
{
    // Tested first, so a total time of zero is not divided by once the time is up. With 0.1 of 0.4
    // s left the piece is 0.75 of the way.
    if (timeRemaining <= 0)
    {
        Piece->GetObject().SetLocalPosition(destPos);
        return true;
    }
    Piece->GetObject().SetLocalPosition(Lerp(startPos, destPos, 1 - timeRemaining / totalTime));
    return false;
}

// After a won level pieces may have to wait for the matches below them.
float PieceMover::GetDistToPieceCollision() const
{
    constexpr float Nothing = std::numeric_limits<float>::max();
    GameModeBase* mode = GameModeBase::Instance;
    if (!mode || !mode->GameSettings || !mode->GameSettings->WaitForMatchesInPostGame || !mode->DidPlayerWin())
        return Nothing;
    const Tile* next = FallCalculator::Instance->GetNextTile(*Piece);
    if (!next || !next->Piece)
        return Nothing;
    // Heights are compared with the next tile, not with the piece in it: 1.3 above it leaves 0.3.
    return std::abs(Piece->GetObject().GetPosition().Y - next->GetObject().GetPosition().Y) - 1;
}
}
