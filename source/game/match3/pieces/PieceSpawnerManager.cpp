/*
 * Creates the spawners of a level and passes questions about a waiting piece on to the one that
 * holds it. Init has to run after the board has its width, and it replaces the spawners of the
 * level before. The lookups then go through the list in order and fall back to a fixed answer when
 * no spawner knows the piece.
 */
#include "PieceSpawnerManager.h"

#include "Piece.h"
#include "PieceSpawner.h"
#include "engine/core/Log.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/LevelConfigFile.h"

REGISTER_COMPONENT(Match3::PieceSpawnerManager)

namespace Match3
{
namespace
{
// Stands for both coordinates when no spawner holds the piece. GetBoardPos logs that case,
// GetServeDest returns it silently.
constexpr int Nowhere = 1000;

// The answer is an optional, and what counts is that it has a value: a spawner that says false to
// ShouldServe still ends the search. The last line only names a type, so an empty list is no
// problem there.
template <class Answer>
auto FirstAnswer(const std::vector<Ref<PieceSpawner>>& spawners, const Answer& answer)
{
    for (const Ref<PieceSpawner>& spawner : spawners)
        if (const auto value = answer(*spawner))
            return value;
    return decltype(answer(*spawners.front())){};
}
}

void PieceSpawnerManager::OnCreated()
{
    Instance = this;
}

void PieceSpawnerManager::Init(const std::vector<Ref<Tile>>& tiles, const LevelConfigFile& config)
{
    // Spawners are created as children of this object, so this removes those of an earlier Init.
    for (Object* old : GetObject().GetChildren())
        old->Destroy();
    _spawners.clear();
    for (int column = 0; column < Board::Instance->Width; ++column)
        CreateSpawner().Init(column);
    if (!_allowInBoardSpawners)
        return;
    for (const Ref<Tile>& tile : tiles)
        if (config.AddPieceSpawnerObject(tile->BoardPos))
            CreateSpawner().Init(*tile);
}

PieceSpawner& PieceSpawnerManager::CreateSpawner()
{
    // The caller still has to call Init on it, which gives it its column or tile.
    PieceSpawner& spawner = *Object::Create(*_pieceSpawnerObjectPrefab, &GetObject()).Get<PieceSpawner>();
    _spawners.emplace_back(&spawner);
    return spawner;
}

BoardPos PieceSpawnerManager::GetBoardPos(const Piece& piece) const
{
    const auto pos = FirstAnswer(_spawners, [&](const PieceSpawner& spawner) { return spawner.GetBoardPos(piece); });
    if (!pos)
        Log::Error("Can't find board pos for piece: {}", piece.GetObject().Name);
    return pos.value_or(BoardPos{Nowhere, Nowhere});
}

Vector2 PieceSpawnerManager::GetServeDest(const Piece& piece) const
{
    return FirstAnswer(_spawners, [&](const PieceSpawner& spawner) { return spawner.GetServeDest(piece); })
        .value_or(Vector2{Nowhere, Nowhere});
}

bool PieceSpawnerManager::ShouldServe(const Piece& piece) const
{
    return FirstAnswer(_spawners, [&](const PieceSpawner& spawner) { return spawner.ShouldServe(piece); })
        .value_or(false);
}

bool PieceSpawnerManager::IsPending(const Piece& piece) const
{
    // A spawner has a board position just for pieces in its queue, so this serves as the test for
    // membership.
    return std::ranges::any_of(_spawners, [&](const auto& spawner) { return spawner->GetBoardPos(piece).has_value(); });
}

bool PieceSpawnerManager::HasPieceSpawner(BoardPos boardPos, bool checkIfLoaded) const
{
    return std::ranges::any_of(_spawners,
                               [&](const Ref<PieceSpawner>& spawner) {
                                   return spawner->GetBoardPos() == boardPos && (!checkIfLoaded || spawner->IsLoaded());
                               });
}

void PieceSpawnerManager::RemoveFromPending(const Piece& piece)
{
    for (const Ref<PieceSpawner>& spawner : _spawners)
        spawner->RemovePending(piece);
}
}
