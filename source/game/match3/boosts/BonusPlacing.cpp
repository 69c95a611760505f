/*
 * Turns a piece already on the board into a bonus piece, with a sound, and lets a routine wait
 * until the board is at rest.
 */
#include "BonusPlacing.h"

#include "game/common/sound/SoundManager.h"
#include "game/match3/board/Board.h"

namespace Match3
{
namespace
{
const char* GetSound(PieceType type)
{
    switch (type)
    {
    case PieceType::ROCKET_HORIZONTAL: return "rocket_burst_formed";
    case PieceType::BOMB: return "bomb_burst_formed";
    case PieceType::HELICOPTER: return "helicopter_burst_formed";
    case PieceType::DISCO: return "disco_burst_formed";
    default: return nullptr;
    }
}
}

Routine BonusPlacing::WaitForRest()
{
    // The wait comes before the test, so at least one frame ends even on a resting board.
    do
        co_await EndOfFrame{};
    while (!Board::Instance->IsBoardAtRest(true));
}

void BonusPlacing::Place(Tile& tile, PieceType type, Piece::BonusSource source, int indexer)
{
    if (!tile.Piece)
        return;
    if (const char* sound = GetSound(type))
        SoundManager::SoundManager::TryPlay(sound);
    // ROCKET_HORIZONTAL stands for a random rocket here; other types are passed on unchanged.
    tile.Piece->SetPieceFromBonus(type == PieceType::ROCKET_HORIZONTAL ? Piece::GetRandomRocket() : type, source,
                                  indexer);
}
}
