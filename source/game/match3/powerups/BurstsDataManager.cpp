/*
 * Keeps what disco balls and helicopters must know of one another, so that they can spread over
 * different targets. For disco balls these are the colours they may hunt and those already hunted.
 * For helicopters they are counts per tile and colour, and lists of helicopters per piece and
 * obstacle. An added target stays reserved until its matching removal or the next Init. Tile and
 * piece targets also move the colour count, obstacle targets do not.
 */
#include "BurstsDataManager.h"

#include "Helicopter.h"

#include "game/match3/board/Board.h"
#include "game/match3/board/LevelConfigFile.h"
#include "game/match3/goals/PieceCollectionManager.h"
#include "game/match3/obstacles/Obstacle.h"
#include "game/match3/pieces/Piece.h"

REGISTER_COMPONENT(Match3::BurstsDataManager)

namespace Match3
{
namespace
{
// Looks up without operator[], so that asking for an unknown key adds no entry.
template <class Map, class Key>
int CountIn(const Map& counts, const Key& key)
{
    const auto found = counts.find(key);
    return found == counts.end() ? 0 : found->second;
}

// Drops the entry when its count reaches 0, so a stored count is at least 1. A key that is not
// there is left alone, and nothing falls below zero.
template <class Map, class Key>
void TakeOne(Map& counts, const Key& key)
{
    if (const auto found = counts.find(key); found != counts.end() && --found->second <= 0)
        counts.erase(found);
}

template <class Reservations, class T>
int CountAiming(const Reservations& reservations, T* target)
{
    const auto found = reservations.find(target);
    return found == reservations.end() ? 0 : static_cast<int>(found->second.size());
}

template <class Reservations, class T>
bool IsAiming(const Reservations& reservations, T* target, Helicopter* helicopter)
{
    const auto found = reservations.find(target);
    return found != reservations.end() && std::ranges::count(found->second, Ref<Helicopter>(helicopter)) > 0;
}

// False when nobody aimed there.
template <class Reservations, class T>
bool LetGo(Reservations& reservations, T* target, Helicopter* helicopter)
{
    const auto found = reservations.find(target);
    if (found == reservations.end())
        return false;
    // Takes out a single entry, so a helicopter that was added twice still aims there once.
    auto& helicopters = found->second;
    if (const auto aiming = std::ranges::find(helicopters, Ref<Helicopter>(helicopter));
        helicopter && aiming != helicopters.end())
        helicopters.erase(aiming);
    // A null helicopter stands for all of them and frees the target at once. Otherwise the entry
    // goes with its last helicopter.
    if (!helicopter || helicopters.empty())
        reservations.erase(found);
    return true;
}
}

void BurstsDataManager::OnCreated()
{
    Instance = this;
}

void BurstsDataManager::Init(const LevelConfigFile& config)
{
    // The valid colours stay: obstacles that were placed before this have added theirs.
    for (const PieceInfo& gem : config.GetAvailableGems())
        AddValidDiscoPieceType(gem.PieceType);
    _targetedDiscoColors.clear(); // a disco ball that a retry swept away hunts no more
    _targetedHelicopterTiles.clear();
    _targetedHelicopterColors.clear();
    _targetedHelicopterPieces.clear();
    _targetedHelicopterObstacles.clear();

    _highestPriorityHelicopterPieces.clear();
    _highestPriorityHelicopterObstacles.clear();
    for (const std::string& name : config.HighestPriorityHelicopterTargets)
    {
        // A name is tried as a piece first and as an obstacle only if that fails. One that is
        // neither is passed over.
        if (const PieceType piece = LevelConfigFile::GetPieceType(name); piece != PieceType::NONE)
            _highestPriorityHelicopterPieces.insert(piece);
        else if (const ObstacleType obstacle = LevelConfigFile::GetObstacleType(name); obstacle != ObstacleType::NONE)
            _highestPriorityHelicopterObstacles.insert(obstacle);
    }
}

// --- Disco balls ----------------------------------------------------------------------------------------------------

void BurstsDataManager::AddValidDiscoPieceType(PieceType pieceType)
{
    // Colours only, and each once. Their order matters, as it settles ties in
    // GetMostNumerousPieceColor.
    if (Piece::IsColorPiece(pieceType) && !std::ranges::count(_validDiscoPieceTypes, pieceType))
        _validDiscoPieceTypes.push_back(pieceType);
}

PieceType BurstsDataManager::GetMostNumerousPieceColor() const
{
    std::map<PieceType, int> counts;
    // Pieces under an obstacle that blocks matching do not count.
    for (const Ref<Tile>& tile : Board::Instance->GetAllTiles())
        if (tile->Piece && !tile->ObstacleBlocksMatching())
            ++counts[tile->Piece->GetPieceType()];

    PieceType best = PieceType::NONE;
    // Below zero, so that a valid colour with no piece on the board can still be chosen. NONE
    // comes back only when there is no valid colour or all are hunted already.
    int most = -1;
    // With 9 green, 7 red and 7 blue pieces and green already hunted, red or blue is taken,
    // whichever was added first.
    for (const PieceType color : _validDiscoPieceTypes)
        if (const int count = CountIn(counts, color); !_targetedDiscoColors.contains(color) && count > most)
        {
            best = color;
            most = count;
        }
    return best;
}

// A disco ball makes a combo with another powerup, whichever of the two was moved, and none with
// an ordinary piece. When neither is a disco ball the answer is true as well.
bool BurstsDataManager::IsDiscoCombo(const Piece& movedPiece, PieceType swappedPieceType) const
{
    const PieceType moved = movedPiece.GetPieceType();
    if (moved == PieceType::DISCO)
        return Piece::IsPowerup(swappedPieceType);
    return swappedPieceType != PieceType::DISCO || Piece::IsPowerup(moved);
}

// --- Helicopters ----------------------------------------------------------------------------------------------------

void BurstsDataManager::AddHelicopterTarget(Tile* tile, PieceType pieceType)
{
    // RemoveHelicopterTarget has the same test, so what was not counted here is not taken off
    // there.
    if (!tile || tile->IsMissingTile)
        return;
    ++_targetedHelicopterTiles[tile];
    AddHelicopterColorTarget(pieceType);
}

void BurstsDataManager::RemoveHelicopterTarget(Tile* tile, PieceType pieceType)
{
    if (!tile || tile->IsMissingTile)
        return;
    TakeOne(_targetedHelicopterTiles, tile);
    RemoveHelicopterColorTarget(pieceType);
}

int BurstsDataManager::GetNumHelicoptersTargeting(Tile* tile) const
{
    return CountIn(_targetedHelicopterTiles, tile);
}

void BurstsDataManager::AddHelicopterTarget(Piece* piece, Helicopter* helicopter)
{
    if (!piece || !helicopter)
        return;
    // There is no check for duplicates: each call adds an entry and needs a removal of its own.
    _targetedHelicopterPieces[piece].emplace_back(helicopter);
    AddHelicopterColorTarget(piece->GetPieceType());
}

void BurstsDataManager::RemoveHelicopterTarget(Piece* piece, Helicopter* helicopter)
{
    // The colour is given back only if the piece was reserved at all. It is read from the piece
    // again, so the piece must still have the type it had when it was added.
    if (piece && LetGo(_targetedHelicopterPieces, piece, helicopter))
        RemoveHelicopterColorTarget(piece->GetPieceType());
}

bool BurstsDataManager::IsHelicopterTargeting(Piece* piece, Helicopter* helicopter) const
{
    return IsAiming(_targetedHelicopterPieces, piece, helicopter);
}

int BurstsDataManager::GetNumHelicoptersTargeting(Piece* piece) const
{
    return CountAiming(_targetedHelicopterPieces, piece);
}

void BurstsDataManager::AddHelicopterTarget(Obstacle* obstacle, Helicopter* helicopter)
{
    // Obstacles are left out of the colour counts, so nothing but the list changes.
    if (obstacle && helicopter)
        _targetedHelicopterObstacles[obstacle].emplace_back(helicopter);
}

void BurstsDataManager::RemoveHelicopterTarget(Obstacle* obstacle, Helicopter* helicopter)
{
    if (obstacle)
        LetGo(_targetedHelicopterObstacles, obstacle, helicopter);
}

bool BurstsDataManager::IsHelicopterTargeting(Obstacle* obstacle, Helicopter* helicopter) const
{
    return IsAiming(_targetedHelicopterObstacles, obstacle, helicopter);
}

int BurstsDataManager::GetNumHelicoptersTargeting(Obstacle* obstacle) const
{
    return CountAiming(_targetedHelicopterObstacles, obstacle);
}

void BurstsDataManager::AddHelicopterColorTarget(PieceType colorType)
{
    const auto found = _targetedHelicopterColors.find(colorType);
    if (found == _targetedHelicopterColors.end())
    {
        // The first helicopter is counted without asking what is needed.
        _targetedHelicopterColors[colorType] = 1;
        return;
    }
    // Never more than the collecting obstacles still need.
    const std::optional<int> needed = PieceCollectionManager::Instance
                                          ? PieceCollectionManager::Instance->GetCollectableTotalRemaining(colorType)
                                          : std::nullopt;
    // With 3 pieces still needed, four helicopters bring the count to 1, 2, 3 and again 3. Without
    // a collector for this colour there is no limit.
    if (!needed || found->second < *needed)
        ++found->second;
}

void BurstsDataManager::RemoveHelicopterColorTarget(PieceType colorType)
{
    // After a capped count there can be more removals than the count holds. TakeOne ignores those
    // left over.
    TakeOne(_targetedHelicopterColors, colorType);
}

int BurstsDataManager::GetNumHelicoptersTargetingColor(PieceType colorType) const
{
    return CountIn(_targetedHelicopterColors, colorType);
}
}
