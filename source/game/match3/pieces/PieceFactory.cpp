/*
 * Deals the pieces of a level: a whole board at the start, then single pieces that wait above a
 * column or go straight onto a tile. CreateInitialPieces has to run first, since it stores the
 * config and the list of kinds that both random choices draw from. The choice by BoardPos tries
 * kinds on the piece already lying there and prefers those without a ready match. The choice by
 * column and row takes queued pieces first, then weighs goal pieces against the rest.
 * SetFanfareValidPieceTypes narrows the shared list for whatever is dealt afterwards.
 */
#include "PieceFactory.h"

#include "ObstaclePieceGoalTracker.h"
#include "Piece.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/LevelConfigFile.h"
#include "game/match3/ending/EndGameManager.h"
#include "game/match3/matching/Automatcher.h"
#include "game/match3/matching/MatchCalculator.h"
#include "game/match3/matching/NoMovesRemainingCalculator.h"
#include "game/match3/obstacles/Obstacle.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

REGISTER_COMPONENT(Match3::PieceFactory)

namespace Match3
{
void PieceFactory::OnCreated()
{
    Instance = this;
}

// --- The fresh board ------------------------------------------------------------------------------------------------

void PieceFactory::CreateInitialPieces(Board& board, std::shared_ptr<LevelConfigFile> config)
{
    // The counter is static and outlives a board, so it is set back here and the names begin at
    // Piece1 again.
    _nextPieceIndex = 1;
    _config = std::move(config);
    _pieceInfos = _config->GetAvailableGems();
    _config->ResetColumnSpecifiedPieces();
    // The tracker is set up before the specified pieces, because each one that finds a place is
    // reported to it.
    ObstaclePieceGoalTracker::Instance->Init(_pieceInfos, *_config);

    // These go first, so that the random fill finds their tiles taken and passes them over.
    for (const SpecifiedPiecePosition& piece : _config->GetSpecifiedPieces())
        CreateSpecifiedPiece(piece);
    for (const Ref<Tile>& tile : board.GetAllTiles())
        CreatePiece(tile->BoardPos, *_config);

    // Gathered before the first one is set up, as setting up one duck can destroy another or give
    // it a master; both are checked again when its turn comes.
    std::vector<Ref<Piece>> ducks;
    for (const Ref<Tile>& tile : board.GetAllTiles())
        if (Piece* piece = tile->Piece;
            piece && (piece->GetPieceType() == PieceType::DUCK || piece->GetPieceType() == PieceType::BIGDUCK))
            ducks.emplace_back(piece);
    for (const Ref<Piece>& duck : ducks)
        if (!duck->GetObject().IsDestroyed() && !duck->MasterPiece) // else another big one lies there already
            duck->SetupDuckVariant(*duck);

    // Without a calculator the board stays as dealt. After SCRAMBLE_COUNT attempts it is kept even
    // if it still has no move.
    NoMovesRemainingCalculator* moves = NoMovesRemainingCalculator::Instance;
    for (int attempt = 0; moves && attempt < SCRAMBLE_COUNT && !moves->HasMovesRemaining(); ++attempt)
    {
        Log::Warning("No moves available, scrambling pieces");
        ScramblePieces(*_config);
    }
}

void PieceFactory::CreateSpecifiedPiece(const SpecifiedPiecePosition& specifiedPiece)
{
    const PieceInfo info(specifiedPiece.GetPieceType(), specifiedPiece.GetColorType(), specifiedPiece.StartState,
                         specifiedPiece.ExtraDetails);
    Tile* tile = Board::Instance->GetTile(specifiedPiece.PositionX, specifiedPiece.PositionY);
    Piece& piece = InstantiatePiece();
    // The kind has to be set before the test below, which asks the variant for its shape.
    piece.SetPieceInfo(info);

    // The order matters: the tile and the variant must exist before the shape is walked. For a
    // start at (3,2), an offset of (1,0) needs (4,2) to be on the board, without a piece and with
    // room.
    const bool fits = tile && piece.GetCurrentPieceVariant() &&
                      std::ranges::all_of(piece.GetShapeOffsets(),
                                          [&](BoardPos offset)
                                          {
                                              const Tile* covered = Board::Instance->GetTile(tile->BoardPos + offset);
                                              return covered && !covered->Piece && HasRoomForPiece(*covered);
                                          });
    if (!fits)
    {
        Log::Error("No place for the {} at ({},{})", specifiedPiece.PieceType, specifiedPiece.PositionX,
                   specifiedPiece.PositionY);
        // The piece was made before its place was known, so one that does not fit is removed again
        // and is not counted for the goals.
        piece.GetObject().Destroy();
        return;
    }
    piece.MoveToTile(*tile, true);
    ObstaclePieceGoalTracker::Instance->CalculateForSpawn(_pieceInfos, info, 1);
}

// What locks or covers a piece has one; what fills the cell leaves no room.
bool PieceFactory::HasRoomForPiece(const Tile& tile)
{
    return !tile.IsMissingTile &&
           std::ranges::none_of(tile.GetObstacles(),
                                [](const Ref<Obstacle>& obstacle)
                                {
                                    // All three must hold to fill the cell. An obstacle that
                                    // blocks both falling and matching leaves room here, while
                                    // CanCreatePieceWithObstacle refuses it to a random piece
                                    // unless it is in the TOP layer.
                                    return obstacle->BlocksFalling() && !obstacle->BlocksMatching() &&
                                           obstacle->GetObstacleLayer() != Obstacle::ObstacleLayer::TOP;
                                });
}

Piece* PieceFactory::CreatePiece(BoardPos boardPos, const LevelConfigFile& config)
{
    Tile& tile = *Board::Instance->GetTile(boardPos);
    if (tile.IsMissingTile || tile.Piece || config.IsEmptyAtStart(boardPos.X, boardPos.Y) ||
        !CanCreatePieceWithObstacle(tile))
        return nullptr;
    Piece& piece = InstantiatePiece();
    // The tile must name the piece before a kind is chosen, because GetEligiblePieceTypes finds
    // the piece through its tile.
    tile.Piece = &piece;
    piece.SetTile(&tile, true);
    piece.SetPieceType(ChooseRandomPieceType(boardPos));
    return &piece;
}

Piece& PieceFactory::CreatePiece(PieceType pieceType)
{
    Piece& piece = InstantiatePiece();
    piece.SetPieceType(pieceType);
    return piece;
}

Piece& PieceFactory::InstantiatePiece()
{
    const Match3GameSettings& settings = *GameModeBase::Instance->GameSettings;
    Object& object = Object::Create(*settings.PiecePrefab, _piecesParent);
    object.Name = fmt::format("Piece{}", _nextPieceIndex++);
    return *object.Get<Piece>();
}

// A lid over a piece is fine, anything that fills the cell is not.
bool PieceFactory::CanCreatePieceWithObstacle(const Tile& tile) const
{
    const Obstacle* only = nullptr;
    // The exchange yields null for the first blocker and that blocker for the second, so two of
    // them refuse the piece even if both are in the TOP layer.
    for (const Ref<Obstacle>& obstacle : tile.GetObstacles())
        if (obstacle->BlocksFalling() && std::exchange(only, obstacle.Get()))
            return false;
    return !only || only->GetObstacleLayer() == Obstacle::ObstacleLayer::TOP;
}

PieceType PieceFactory::ChooseRandomPieceType(BoardPos boardPos)
{
    const std::vector<PieceType> types = GetEligiblePieceTypes(boardPos);
    return Random::Play().Pick(types);
}

std::vector<PieceType> PieceFactory::GetEligiblePieceTypes(BoardPos boardPos)
{
    // Kinds are tried on the real piece, so the tile must have one. It is left with the last kind
    // tried, and the caller has to set the chosen one.
    Piece& piece = *Board::Instance->GetTile(boardPos)->Piece;
    const bool matches = Automatcher::Instance && MatchCalculator::Instance;
    std::vector<PieceType> types;
    for (const PieceInfo& info : _pieceInfos)
    {
        if (Piece::IsObstaclePiece(info.PieceType))
            continue;
        piece.SetPieceType(info.PieceType);
        if (!matches || MatchCalculator::Instance->CalcAutoMatches(false).empty())
            types.push_back(info.PieceType);
    }
    if (!types.empty())
        return types;
    // The fallback offers each listed kind, obstacle pieces and ready matches included, so the
    // result is empty only when the list itself is.
    Log::Error("No eligible piece types!");
    for (const PieceInfo& info : _pieceInfos)
        types.push_back(info.PieceType);
    return types;
}

void PieceFactory::ScramblePieces(LevelConfigFile& config)
{
    for (const Ref<Tile>& tile : Board::Instance->GetAllTiles())
        if (Piece* piece = tile->Piece; piece && !piece->IsObstaclePiece())
            ScramblePieceType(*piece, config);
}

void PieceFactory::ScramblePieceType(Piece& piece, LevelConfigFile& config)
{
    const BoardPos pos = piece.Tile->BoardPos;
    // A cell for which the level names a kind gets that piece back with its details; chance
    // decides only where the kind is NONE.
    PieceInfo info = config.GetSpecifiedPiece(pos.X, pos.Y).value_or(PieceInfo{});
    if (info.PieceType == PieceType::NONE)
        info.PieceType = ChooseRandomPieceType(pos);
    piece.SetPieceInfo(info);
}

// --- During play ----------------------------------------------------------------------------------------------------

Piece* PieceFactory::CreatePendingPiece(int columnIndex, int rowIndex, int spawnHeightOffset, float padding, Tile* tile)
{
    const std::optional<PieceInfo> info = ChooseRandomPieceType(columnIndex, rowIndex);
    // Refused before the tracker hears of it, so a piece that is not made is not counted.
    if (!info || info->PieceType == PieceType::BIGDUCK) // too big to come from above
        return nullptr;
    ObstaclePieceGoalTracker::Instance->CalculateForSpawn(_pieceInfos, *info, 1);

    Piece& piece = InstantiatePiece();
    piece.SetPieceInfo(*info);
    piece.SetupDuckVariant(piece);
    if (tile)
    {
        tile->Piece = &piece;
        piece.SetTile(tile, true);
    }
    else
    {
        // With a Height of 9 and an offset of 2 it waits at the place of row 11, moved by the
        // padding. It has no tile yet.
        const Board& board = *Board::Instance;
        const Vector2 place = board.BoardView->GetTileRestPos({columnIndex, board.Height + spawnHeightOffset});
        piece.GetObject().SetLocalPosition(place + Vector2{0, padding});
    }
    // Comes last, when the piece has its kind and its place.
    piece.OnPendingSpawn();
    return &piece;
}

std::optional<PieceInfo> PieceFactory::ChooseRandomPieceType(int column, int row)
{
    // A queued piece skips the spawn rate and the percentage limit, and keeps its own StartState.
    // One that may not spawn gives way to the random choice.
    if (auto queued = _config->GetSpecifiedColumnPiece(column, row); queued && IsColumnSpecifiedSpawnable(*queued))
        return queued;

    const ObstaclePieceGoalTracker& tracker = *ObstaclePieceGoalTracker::Instance;
    // These are indices into _pieceInfos; the entries not named here become the others.
    std::vector<int> goals = tracker.GetGoalIndices(_pieceInfos);
    std::vector<PieceInfo> others;
    for (int index = 0; index < static_cast<int>(_pieceInfos.size()); ++index)
        if (std::ranges::find(goals, index) == goals.end())
            others.push_back(_pieceInfos[index]);

    Random& chance = Random::Play();
    std::optional<PieceInfo> choice;
    // With a rate of 0.2 a draw of 0.15 lets a goal piece in and 0.2 does not. No number is drawn
    // when there are no goals.
    if (!goals.empty() && chance.Real() < _config->GetObstaclePieceSpawnRate() && !tracker.HasReachedPercentageLimit())
        while (!choice && !goals.empty())
        {
            const auto goal = goals.begin() + chance.Integer(0, static_cast<int>(goals.size()) - 1);
            if (!tracker.HasReachedSpecificLimit(_pieceInfos[*goal], false))
                choice = _pieceInfos[*goal];
            // Erased whether it was taken or not, which ends the loop. With goals 2 and 5, if 5 is
            // at its limit, 2 is tried next; if that fails too, the others are used.
            goals.erase(goal);
        }
    if (!choice && !others.empty())
        choice = chance.Pick(others);
    // Also reached when only goal kinds are listed and the draw went against them;
    // CreatePendingPiece then returns null.
    if (!choice)
        return std::nullopt;
    // The choice is a copy, so the state picked here does not change the list.
    if (const std::vector<int>* states = _config->GetRandomPieceSpawnStates(*choice))
        choice->StartState = chance.Pick(*states);
    return choice;
}

bool PieceFactory::IsColumnSpecifiedSpawnable(const PieceInfo& info) const
{
    // The limit is tested first and holds for colours and gifts too.
    if (ObstaclePieceGoalTracker::Instance->HasReachedSpecificLimit(info, true))
        return false;
    if (Piece::IsColorPiece(info.PieceType) || info.PieceType == PieceType::COIN)
        return true;
    const bool isGift = Piece::IsPowerup(info.PieceType) || info.PieceType == PieceType::POUCH ||
                        info.PieceType == PieceType::TREASUREBOTTLE;
    // Gifts need not be listed as long as there is no EndGameManager; once there is one, they must
    // be found in the list like the remaining kinds.
    return (isGift && !EndGameManager::Instance) || std::ranges::find(_pieceInfos, info) != _pieceInfos.end();
}

void PieceFactory::SetFanfareValidPieceTypes()
{
    std::erase_if(_pieceInfos, [](const PieceInfo& info)
                  { return !Piece::IsColorPiece(info.PieceType) && info.PieceType != PieceType::COIN; });
    const auto coins = std::ranges::count(_pieceInfos, PieceType::COIN, &PieceInfo::PieceType);
    // Fills up to four entries besides the coins. With two coins, BLUE and RED there are 4 entries
    // and the bound is 6, so GREEN and YELLOW are added and PURPLE is not. Surplus colours stay.
    for (const PieceType color :
         {PieceType::BLUE, PieceType::GREEN, PieceType::YELLOW, PieceType::RED, PieceType::PURPLE})
        if (std::ssize(_pieceInfos) < 4 + coins &&
            std::ranges::find(_pieceInfos, color, &PieceInfo::PieceType) == _pieceInfos.end())
            _pieceInfos.emplace_back(color);
}
}
