/*
 * Gives all kinds of obstacle their shared life cycle: settings, the check whether a hit counts,
 * helpers on further tiles, and removal. A hit passes the damage state and the record of earlier
 * hitters before it reaches the kind's own OnHit. Once LeaveTiles has set the state to MATCH, both
 * entry points ignore whatever arrives. Asking the record also fills it, so the order of the
 * conditions there matters.
 */
#include "Obstacle.h"

#include "HelperObstacle.h"
#include "ObstacleFactory.h"

#include "engine/core/Log.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/goals/PieceCollectionManager.h"
#include "game/match3/powerups/BurstsDataManager.h"

#include <algorithm>

namespace Match3
{
void Obstacle::SetSettings(const ObstacleInfo& info)
{
    // Sizes below 1 keep the template's value; hits and direction are taken over as they are.
    if (info.Width >= 1)
        _width = info.Width;
    if (info.Height >= 1)
        _height = info.Height;
    HitsRemaining = info.HitsRemaining;
    Direction = info.Direction;
}

Tile* Obstacle::GetTile() const
{
    if (!Tiles.empty())
        return Tiles.front();
    Log::Error("No tile set");
    return nullptr;
}

bool Obstacle::IsAdjacent(BoardPos origin) const
{
    return std::ranges::any_of(Tiles, [&](const Ref<Tile>& tile) { return tile && tile->BoardPos.IsBeside(origin); });
}

bool Obstacle::MindsMatchOf(PieceType color) const
{
    return !MindsOnlyPowerups() && (GetColorType() == PieceType::NONE || GetColorType() == color);
}

// --- Hits -----------------------------------------------------------------------------------------------------------

void Obstacle::OnTileMatched(Referable* source, int numHits)
{
    if (DamageState == DamageStates::MATCH || (MindsOnlyPowerups() && !HitRecord::IsPowerupOrConsumable(source)))
        return;
    // The combination's rule comes first: a source it has dealt with must not be judged again as
    // an ordinary one.
    if (!HandleRocketBombHits(source) && DefaultCheckForAllowHit(source))
        OnHit(numHits);
}

void Obstacle::OnAdjacentTileMatched(const SharedMatch& match, int numHits)
{
    // AddMatch stands last because it notes the match; one that is turned down for another reason
    // is not noted.
    if (DamageState != DamageStates::MATCH && !MindsOnlyPowerups() && _hitters.AddMatch(match))
        OnHit(numHits);
}

bool Obstacle::HandleRocketBombHits(Referable* source)
{
    HitterInfo* combination = HitRecord::GetRocketBombCombination(source);
    if (!combination)
        return false;
    if (_hitters.Count(*source) > 0)
        return true;

    _hitters.Add(*source);
    // Far from where the combination fired, its first rocket is the only one that counts.
    const int earlier = _hitters.Count(*combination);
    // With a limit of 2, an obstacle beside the origin takes the first two sources and refuses the
    // third, as earlier is then 2.
    if (earlier > 0 && (!IsAdjacent(combination->Origin) || earlier >= _rocketBombComboHitLimit))
        return true;

    // Noted only when it hits, so its count is the hits taken so far; the source above is noted
    // either way.
    _hitters.Add(*combination);
    OnHit(1);
    if (BlocksMatching())
        combination->HitObstacleBlocksMatching = true;
    return true;
}

// --- Many tiles, and the end ----------------------------------------------------------------------------------------

void Obstacle::CreateHelpers(Object& parent, ObstacleType helperType)
{
    if (!_usesHelpers)
        Log::Error("{} needs _usesHelpers in its template", GetObject().Name); // else it lies on those tiles as well
    for (const Ref<Tile>& tile : Tiles)
    {
        if (tile == Tiles.front())
            continue;
        const BoardPos pos = tile->BoardPos;
        HelperObstacle* helper =
            ObstacleFactory::Instance->CreateHelperObstacle(helperType, *this, pos.X, pos.Y, &parent);
        if (!helper)
            continue;
        // The difference makes the place local to the obstacle: one centred at x 1.5 with a tile
        // at x 2 puts the helper at 0.5.
        helper->GetObject().SetLocalPosition(Board::Instance->BoardView->GetTileRestPos(pos) -
                                             GetObject().GetLocalPosition());
        _helperObstacles.emplace_back(helper);
    }
}

std::array<std::array<bool, 3>, 3> Obstacle::GetAdjacencyMatrix(const Tile& tile) const
{
    std::array<std::array<bool, 3>, 3> isOwn{};
    for (const Ref<Tile>& own : Tiles)
    {
        // Offsets of -1 to 1 become indices 0 to 2, X first: for a tile at (4, 4), an own tile at
        // (5, 3) sets [2][0], and the tile itself sets the middle.
        const BoardPos away = own->BoardPos - tile.BoardPos;
        if (std::abs(away.X) <= 1 && std::abs(away.Y) <= 1)
            isOwn[static_cast<std::size_t>(away.X + 1)][static_cast<std::size_t>(away.Y + 1)] = true;
    }
    return isOwn;
}

bool Obstacle::LiesAcrossDirection() const
{
    // Equal sides never lie across: 3 wide and 1 high does for UP, 2 by 2 for no direction.
    const bool isUpright = Direction == Directions::UP || Direction == Directions::DOWN;
    return Direction != Directions::NONE && (isUpright ? _width > _height : _height > _width);
}

void Obstacle::ReportShape(const std::string& kind) const
{
    Log::Error("[{}] {} {}", kind, GetObject().Name,
               LiesAcrossDirection()
                   ? "lies across its Direction."
                   : "has equal width and height. Please set it so that they are not the same values.");
}

void Obstacle::ReportMissingStage(int hits) const
{
    Log::Error("{} has no picture for {} hits", GetObject().Name, hits);
}

void Obstacle::RemoveFromBoard()
{
    // Without a tile it is neither destroyed nor counted.
    const bool wasOnBoard = GetTile();
    LeaveTiles();
    if (!wasOnBoard)
        return;
    GetObject().Destroy();
    CountObstacleMatched();
}

void Obstacle::LeaveTiles()
{
    DamageState = DamageStates::MATCH;
    for (const Ref<HelperObstacle>& helper : _helperObstacles)
        if (helper)
            helper->DoDestroy();
    // With helpers, only the first tile lists the obstacle, so each tile is asked before it has to
    // remove it.
    for (const Ref<Tile>& tile : Tiles)
        if (tile && std::ranges::count(tile->GetObstacles(), Ref<Obstacle>(this)))
            tile->RemoveObstacle(*this);
    RemoveHelicopterTarget();
}

void Obstacle::BeginWork()
{
    // There is one mark however often work begins, so a single EndWork ends it all.
    if (_workMark)
        return;
    _workMark = &Object::Create("Work");
    Board::Instance->BoardView->AddChildToExplodingObstaclesParent(*_workMark);
}

void Obstacle::EndWork()
{
    // The reference is emptied before the mark goes, so a further call, such as the one from
    // OnDestroyed, finds nothing to do.
    if (_workMark)
        std::exchange(_workMark, nullptr)->Destroy();
}

void Obstacle::ShowEffect(const Asset<Template>& effect) const
{
    if (effect)
        Object::Create(*effect, GetObject().GetPosition());
}

void Obstacle::RemoveHelicopterTarget()
{
    if (BurstsDataManager::Instance)
        BurstsDataManager::Instance->RemoveHelicopterTarget(this);
}

void Obstacle::CountObstacleMatched()
{
    if (PieceCollectionManager::Instance)
        PieceCollectionManager::Instance->NotifyObstacleMatched(GetObstacleType(), GetObject().GetPosition());
}

void Obstacle::PlaySfx(const std::string& id, bool loop)
{
    SoundManager::SoundManager::TryPlay(id, loop);
}

void Obstacle::PlaySingleInstanceSfx(const std::string& id, bool loop)
{
    SoundManager::SoundManager::TryPlaySingle(id, loop);
}

void Obstacle::PlayRestartSfx(const std::string& id, bool loop)
{
    SoundManager::SoundManager::TryPlayRestart(id, loop);
}
}
