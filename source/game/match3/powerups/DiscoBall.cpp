/*
 * Runs a disco ball in two phases, both driven by Update. First Hunt picks one tile at a time,
 * puts its piece on hold and collects it in _allTargetedPieces, until time or targets run out.
 * Finish then destroys the collected pieces at once or, with a powerup in PowerupToBecome, sorts
 * them for firing. From there ContinueFiring follows _burstTriggeringState and destroys the ball
 * at the end. A colour picked in Init stays registered with BurstsDataManager until Finish, or
 * until OnDestroyed when the ball goes earlier.
 */
#include "DiscoBall.h"

#include "BurstsDataManager.h"
#include "PowerupsFactory.h"

#include "engine/world/Clock.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/effects/DiscoLine.h"
#include "game/match3/effects/MatchEffectsFactory.h"
#include "game/match3/input/MyExtensions.h"
#include "game/match3/obstacles/Obstacle.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/pieces/PieceTypeSpriteLibrarySwapper.h"

REGISTER_COMPONENT(Match3::DiscoBall)

namespace Match3
{
void DiscoBall::Init()
{
    if (Object* sprite = GetObject().FindChild("DiscoSprite"))
        _librarySwapper = sprite->Get<PieceTypeSpriteLibrarySwapper>();
    _lineSpawnTimer = _timeBetweenLineSpawn;
    PlaceOnTile();

    if (TargetColor == PieceType::NONE)
    {
        // The count leaves out colours already hunted; registering this one makes the next ball
        // that has to choose pick another.
        TargetColor = BurstsDataManager::Instance->GetMostNumerousPieceColor();
        BurstsDataManager::Instance->AddTargetedDiscoColor(TargetColor);
    }
    if (const Tile* tile = Board::Instance->GetTile(BoardPos))
        _myPiece = tile->Piece;
    if (_myPiece)
        _myPiece->SetColorType(TargetColor);
    if (_librarySwapper)
        _librarySwapper->SetLibrary(TargetColor);

    _spreadJelly = StandsOnJelly();
    PlaySfx(SoundDictionary::DISCO_START);
    Match(BoardPos, &_destroyEvent, nullptr, true);
}

void DiscoBall::Update()
{
    // Until the ball has finished, firing powerups of other kinds pause it: Hunt isn't called, so
    // none of its timers run down.
    if (_isFinished)
        ContinueFiring();
    else if (!Board::Instance->BoardView->FiringNonDiscoPowerups())
        Hunt();
}

void DiscoBall::OnDestroyed()
{
    Powerup::OnDestroyed();
    // Finish has already let go of the colour and stopped the sound; a second removal could free a
    // colour that another ball has taken since.
    if (_isFinished)
        return;
    StopSfx(SoundDictionary::DISCO_START);
    if (BurstsDataManager::Instance)
        BurstsDataManager::Instance->RemoveTargetedDiscoColor(TargetColor);
}

// --- The hunt -------------------------------------------------------------------------------------------------------

void DiscoBall::Hunt()
{
    const float seconds = Clock::GetFrameTime();
    _maxLifetime -= seconds;
    _minLifetime -= seconds;
    _lineSpawnTimer -= seconds;
    // Ends by age or by failed searches, then waits out _graceTime before the blow. With the
    // default values and no targets on the board, searches count as failed from 1 s on, the second
    // failure closes the hunt, and Finish follows about 0.25 s later.
    if (_maxLifetime <= 0 || _numExtraChecks == 0)
    {
        _graceTime -= seconds;
        if (_graceTime <= 0)
            Finish();
        return;
    }
    if (_lineSpawnTimer > 0)
        return;
    _lineSpawnTimer = _timeBetweenLineSpawn;
    // Only a failed search after _minLifetime uses up a check, and a later success doesn't give it
    // back.
    if (const Tile* target = GetNextTarget())
        CreateDiscoLine(*target);
    else if (_minLifetime <= 0)
        --_numExtraChecks;
}

Tile* DiscoBall::GetTileOfPieceType(PieceType type) const
{
    if (type == PieceType::NONE)
        return nullptr;
    std::vector<Ref<Tile>> primary;
    std::vector<Ref<Tile>> falling;
    for (const Ref<Tile>& tile : Board::Instance->GetAllTiles())
    {
        const Piece* piece = tile->Piece;
        if (!piece || !piece->IsValidPowerupTarget() || piece->IsObstaclePiece() || tile->ObstacleBlocksMatching())
            continue;
        if (piece->GetPieceType() == type)
            (piece->IsFalling() ? falling : primary).push_back(tile);
        // A matched tile has to pass the filter above too, but counts as primary even while its
        // piece falls. The ball's own tile is left out.
        if (tile->BoardPos != BoardPos && std::ranges::count(MatchedTiles, tile))
            primary.push_back(tile);
    }
    // Falling pieces are used only when nothing else qualifies.
    std::vector<Ref<Tile>>& candidates = primary.empty() ? falling : primary;
    MyExtensions::Shuffle(candidates);
    return candidates.empty() ? nullptr : candidates.front().Get();
}

void DiscoBall::CreateDiscoLine(const Tile& tile)
{
    if (!tile.Piece)
        return;
    // The piece is held and collected before the line is made, so the hunt works without a prefab
    // too.
    EnterDiscoHold(*tile.Piece);
    if (!_discoLinePrefab)
        return;
    Object& line = Object::Create(*_discoLinePrefab, GetObject().GetPosition(), &GetObject());
    if (DiscoLine* beam = line.Get<DiscoLine>())
        beam->SetUp(tile);
}

void DiscoBall::EnterDiscoHold(Piece& piece)
{
    RandomizeRocketPowerup(); // each rocket its own direction
    piece.OnDiscoHold(Piece::IsPowerup(PowerupToBecome) ? PowerupToBecome : TargetColor, this);
    if (_spreadJelly)
        SpreadJellyTo(piece.Tile, JellySpawnOrigin::DISCO);
    _allTargetedPieces.emplace_back(&piece);
}

void DiscoBall::RandomizeRocketPowerup()
{
    if (PowerupToBecome == PieceType::ROCKET_VERTICAL || PowerupToBecome == PieceType::ROCKET_HORIZONTAL)
        PowerupToBecome = Piece::GetRandomRocket();
}

// --- The explosion --------------------------------------------------------------------------------------------------

void DiscoBall::Finish()
{
    for (Object* child : GetObject().GetChildren())
        child->SetActive(false);
    BurstsDataManager::Instance->RemoveTargetedDiscoColor(TargetColor);

    // PrepareToFire moves the state to FIRING when it has pieces. DestroyTargetedPieces leaves it
    // at NONE, so the next Update only cleans up and destroys the ball.
    if (Piece::IsPowerup(PowerupToBecome))
        PrepareToFire();
    else
        DestroyTargetedPieces();

    _isFinished = true;
    StopSfx(SoundDictionary::DISCO_START);
    PlaySfx(SoundDictionary::DISCO_EXPLODE_ID);
    if (MatchEffectsFactory::Instance)
        MatchEffectsFactory::Instance->CreateDiscoExplosionEffect(GetObject().GetLocalPosition());
}

void DiscoBall::PrepareToFire()
{
    RandomizeRocketPowerup();
    if (_myPiece)
        _myPiece->SetPieceType(PowerupToBecome);
    _allTargetedPieces.push_back(_myPiece);
    // SortByBoardPos dereferences both pieces, so those destroyed meanwhile, and a missing
    // _myPiece, must go first.
    std::erase_if(_allTargetedPieces, [](const Ref<Piece>& piece) { return !piece; });
    std::ranges::sort(_allTargetedPieces, SortByBoardPos);
    if (!_allTargetedPieces.empty())
        _burstTriggeringState = BurstTriggeringState::FIRING;
}

void DiscoBall::DestroyTargetedPieces()
{
    const auto match = std::make_shared<Match3::Match>();
    match->Tiles.emplace_back(Board::Instance->GetTile(BoardPos));
    _allTargetedPieces.push_back(_myPiece);
    for (const Ref<Piece>& piece : _allTargetedPieces)
    {
        if (!piece || !piece->Tile)
            continue;
        HitObstaclesAround(*piece, match);
        piece->SetColorMatchParticles(true);
        // The obstacles on this tile have had their hit in HitObstaclesAround, so this one passes
        // them by.
        MatchIgnoreObstacles(piece, nullptr, nullptr, 1, false);
    }
    ReleaseHeldPieces();
}

void DiscoBall::HitObstaclesAround(const Piece& piece, const SharedMatch& match)
{
    Tile& tile = *piece.Tile;
    tile.MatchObstacles(this, 1);
    for (const Ref<Tile>& neighbour : Board::Instance->GetAdjacentTiles(tile))
        if (!_hitTiles->contains(neighbour))
            HitNeighbour(*neighbour, piece, match);
}

void DiscoBall::HitNeighbour(Tile& neighbour, const Piece& piece, const SharedMatch& match)
{
    if (neighbour.Piece && neighbour.Piece->IsObstaclePiece())
    {
        neighbour.Piece->OnAdjacentTileMatched(piece.GetPieceType(), match);
        _hitTiles->insert(&neighbour);
    }
    const Obstacle* top = neighbour.GetObstacleOnTop();
    if (!top)
        return;
    // Entering the neighbour in _hitTiles is what limits it to one hit. With three caught pieces
    // beside it, an ordinary obstacle is hit once; one that counts each piece isn't entered here
    // and can be hit three times.
    if (!top->IsHitByEachPieceOfDisco())
    {
        neighbour.MatchObstaclesAdjacent(match, 1);
        _hitTiles->insert(&neighbour);
        return;
    }
    // Each piece beside it hits on its own account.
    const auto ownMatch = std::make_shared<Match3::Match>();
    ownMatch->Tiles.push_back(piece.Tile);
    neighbour.MatchObstaclesAdjacent(ownMatch, 1);
}

// --- Pieces that became powerups ------------------------------------------------------------------------------------

void DiscoBall::ContinueFiring()
{
    switch (_burstTriggeringState)
    {
    case BurstTriggeringState::NONE:
        DestroyExplodedPieces();
        GetObject().Destroy();
        break;
    case BurstTriggeringState::FIRING: TriggerPowerups(); break;
    case BurstTriggeringState::COMPLETE:
        // The pieces stay on hold until the powerups are through, since those may still destroy
        // some of them.
        if (Board::Instance->BoardView->FiringNonDiscoPowerups())
            break;
        ReleaseHeldPieces();
        GetObject().Destroy();
        break;
    }
}

void DiscoBall::TriggerPowerups()
{
    const int count = static_cast<int>(_allTargetedPieces.size());
    // Bombs all go off in one frame, other powerups one a frame: five rockets take five frames.
    // FIRING is set only for a non-empty list, so the first index is valid.
    do
        _triggerCounter = TriggerPowerup(_triggerCounter);
    while (PowerupToBecome == PieceType::BOMB && _triggerCounter < count);
    if (_triggerCounter >= count)
        _burstTriggeringState = BurstTriggeringState::COMPLETE;
}

int DiscoBall::TriggerPowerup(int index)
{
    const Ref<Piece> piece = _allTargetedPieces[static_cast<std::size_t>(index)];
    // The ball's own piece fires from BoardPos. The others fire their own type, which keeps the
    // rocket direction given in EnterDiscoHold. Pieces without a tile or already being consumed
    // are passed over, but still counted.
    if (piece && piece == _myPiece)
    {
        DestroyExplodedPieces();
        CreatePowerup(BoardPos, PowerupToBecome);
    }
    else if (piece && piece->Tile && !piece->IsBeingConsumed())
        CreatePowerup(piece->Tile->BoardPos, piece->GetPieceType());
    return index + 1;
}

void DiscoBall::CreatePowerup(Match3::BoardPos boardPos, PieceType type)
{
    PowerupsFactory& factory = *PowerupsFactory::Instance;
    switch (type)
    {
    case PieceType::ROCKET_VERTICAL: return factory.CreateVerticalRocket(boardPos, nullptr, false);
    case PieceType::ROCKET_HORIZONTAL: return factory.CreateHorizontalRocket(boardPos, nullptr, false);
    case PieceType::BOMB: return factory.CreateBomb(boardPos, _hitTiles, this);
    case PieceType::HELICOPTER: return factory.CreateHelicopter(boardPos, PieceType::NONE, false, 0);
    default: return;
    }
}

void DiscoBall::ReleaseHeldPieces()
{
    // Entries are null for destroyed pieces; the source check leaves alone those that something
    // else holds.
    for (const Ref<Piece>& piece : _allTargetedPieces)
        if (piece && piece->IsInHoldBySource(this))
            piece->OnReachedRest();
}

bool DiscoBall::SortByBoardPos(const Ref<Piece>& a, const Ref<Piece>& b)
{
    const Match3::BoardPos first = Board::Instance->GetBoardPos(*a);
    const Match3::BoardPos second = Board::Instance->GetBoardPos(*b);
    return first.Y != second.Y ? first.Y > second.Y : first.X < second.X;
}
}
