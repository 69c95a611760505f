/*
 * Runs a bomb from its fuse to its removal. Init readies it and starts the animation, whose states
 * call OnExploding and OnFinishedExploding. From the first on, Update hits one ring a frame, then
 * shakes the board, and after the second it destroys the exploded pieces and the bomb. HitTiles
 * must be set before Init if bombs are to share it, as Prepare makes a new set for a bomb without
 * one.
 */
#include "Bomb.h"

#include "BurstsDataManager.h"

#include "engine/animation/Animator.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/FallCalculator.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/pieces/Piece.h"

REGISTER_COMPONENT(Match3::Bomb)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<Bomb>(Bomb::EXPLODE_ANIMATOR_STATE,
                                                   Bomb::FINISHED_EXPLODE_ANIMATOR_STATE));

void Bomb::Init(int radius)
{
    Prepare();
    _radiusUsed = radius;
    // A big bomb sounds as it winds up, an ordinary one only when it explodes.
    if (IsBigBomb)
        PlaySingleInstanceSfx(SoundDictionary::BIG_BOMB_ID);
    _animator->SetTrigger(IsBigBomb ? WINDUP_TRIGGER : EXPLODE_TRIGGER);
    // The width of the blast in cells: a radius of 2 gives 5.
    ScaleHalo(static_cast<float>(2 * radius + 1));
}

void Bomb::Prepare()
{
    _animator = Get<Animator>();
    _animationStateHandler = Get<Common::AnimatorStateHandler>();
    _animationStateHandler->AddListener(EXPLODE_ANIMATOR_STATE, this, &Bomb::OnExploding);
    _animationStateHandler->AddListener(FINISHED_EXPLODE_ANIMATOR_STATE, this, &Bomb::OnFinishedExploding);
    PlaceOnTile();
    // The bomb's own cell is hit here, because the rings in Update begin at 1.
    Match(BoardPos, &_destroyEvent, Source, false);
    if (!HitTiles)
        HitTiles = std::make_shared<TileSet>();
    SpreadJelly = SpreadJelly || StandsOnJelly();
}

void Bomb::ScaleHalo(float size)
{
    if (_haloParent)
        _haloParent->SetLocalScale(size);
}

void Bomb::OnExploding()
{
    _exploding = true;
    if (_viewObject)
        _viewObject->SetActive(false);
    if (!IsBigBomb)
        PlaySingleInstanceSfx(SoundDictionary::BOMB_ID);
    if (SpreadJelly)
        SpreadJellyTo(Board::Instance->GetTile(BoardPos), JellySpawnOrigin::BOMB);
}

void Bomb::Update()
{
    if (!_exploding)
        return;
    // Counts up before it compares: with a radius of 2, rings 1 and 2 are hit in two frames, and
    // the third goes on to the shake.
    if (++_offset <= _radiusUsed)
        return HitAlgorithm();
    // Update comes by here each frame until the animation ends, and the flag keeps the shake to
    // one.
    if (!std::exchange(_shakeDone, true))
        Board::Instance->BoardView->Shake();
    if (!_finishedExploding)
        return;
    if (HelicopterFerried)
        ReleaseReservations();
    DestroyExplodedPieces();
    DestroyBomb();
}

void Bomb::HitAlgorithm()
{
    for (int x = -_offset; x <= _offset; ++x)
    {
        // For ring 2 the columns -2 and 2 get five cells each, and the three between them only
        // their top and bottom: 16 cells, none twice.
        const int step = std::abs(x) == _offset ? 1 : 2 * _offset; // whole columns at the sides, else top and bottom
        for (int y = -_offset; y <= _offset; y += step)
            HitCell(BoardPos + Match3::BoardPos{x, y});
    }
}

void Bomb::HitCell(Match3::BoardPos pos)
{
    Tile* tile = Board::Instance->GetTile(pos);
    if (!tile)
        return;
    // Comes before the test of HitTiles, so jelly also reaches cells that another bomb has hit.
    if (SpreadJelly)
        SpreadJellyTo(tile, JellySpawnOrigin::BOMB);
    if (HitTiles->contains(tile))
        return;
    // Must come before the hit, while the obstacle that is about to break still tells which tiles
    // it covers.
    CheckMultiTileObstacles(*tile);
    HitTiles->insert(tile);
    Match(pos, &_destroyEvent, Source, false);
}

void Bomb::CheckMultiTileObstacles(const Tile& tile)
{
    for (const Ref<Tile>& covered : GetTilesOfBreakingObstacle(tile))
        if (covered != &tile)
            HitTiles->insert(covered);
}

void Bomb::ReleaseReservations() const
{
    // The middle cell is left out. Cells beyond the edge come as null, which
    // RemoveHelicopterTarget ignores.
    for (int x = -_radiusUsed; x <= _radiusUsed; ++x)
        for (int y = -_radiusUsed; y <= _radiusUsed; ++y)
            if (x != 0 || y != 0)
                BurstsDataManager::Instance->RemoveHelicopterTarget(
                    Board::Instance->GetTile(BoardPos + Match3::BoardPos{x, y}), PieceType::NONE);
}

void Bomb::HoldBoard()
{
    FallCalculator::Instance->Pause(*this);
    for (const Ref<Tile>& tile : Board::Instance->GetAllTiles())
        if (Piece* piece = tile->Piece; piece && tile->BoardPos != BoardPos && piece->IsValidPowerupTarget())
            piece->OnHold(true, this);
}

void Bomb::ReleaseBoard()
{
    FallCalculator::Instance->Resume(*this);
    for (const Ref<Tile>& tile : Board::Instance->GetAllTiles())
        if (Piece* piece = tile->Piece; piece && piece->IsInHoldBySource(this))
            piece->OnReachedRest();
}

void Bomb::DestroyBomb()
{
    ReleaseBoard();
    GetObject().Destroy();
}
}
