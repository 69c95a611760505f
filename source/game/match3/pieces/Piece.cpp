/*
 * Runs one piece on the board: its type, the tiles it covers, its state and what a hit does to it.
 * The type picks a variant, which answers for shape, swiping and hits. Events such as OnFalling or
 * OnSwapped fill in a state object and switch the state machine to it, so the current state also
 * answers questions like IsFalling. Hits pass through OnBroken or OnExplodedByPowerup, which ask
 * the variant whether the piece goes and then start the exploding state. Tiles and pieces point at
 * each other, and MoveToTile updates both sides.
 */
#include "Piece.h"

#include "DuckPieceVariant.h"
#include "PieceHintController.h"
#include "PieceMover.h"
#include "PowerupFormAnimationController.h"
#include "VariantExplodeAnimationSystem.h"
#include "engine/animation/Animator.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/drawing/ClipArea.h"
#include "engine/drawing/Particles.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/world/Clock.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/states/StateMachine.h"
#include "game/match3/analytics/StatDescriptions.h"
#include "game/match3/board/Board.h"
#include "game/match3/effects/MatchEffectsFactory.h"
#include "game/match3/goals/PieceCollectionManager.h"
#include "game/match3/matching/MatchHandler.h"
#include "game/match3/obstacles/Obstacle.h"
#include "game/match3/session/BoardGameMode.h"
#include "states/ErrorMatchState.h"
#include "states/ExplodingPieceState.h"
#include "states/FallingPieceState.h"
#include "states/FormingPowerupPieceState.h"
#include "states/HoldPieceState.h"
#include "states/MatchedPieceState.h"
#include "states/RestingPieceState.h"
#include "states/ServingPieceState.h"
#include "states/ShufflingPieceState.h"
#include "states/SpawningPieceState.h"
#include "states/SwappingPieceState.h"

REGISTER_COMPONENT(Match3::Piece)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<Piece>(Piece::EXPLODED, Piece::STOPPED_FALLING));

void Piece::OnCreated()
{
    Animator = Get<::Animator>();
    PieceMover = GetInChildren<Match3::PieceMover>();
    PowerupFormAnimationController = GetInChildren<Match3::PowerupFormAnimationController>(true);
    _stateMachine = Get<Common::StateMachine>();
    // Filled by position, so the order here has to follow the order of the fields in States.
    States = {Get<SpawningPieceState>(),       Get<ServingPieceState>(),  Get<FallingPieceState>(),
              Get<RestingPieceState>(),        Get<SwappingPieceState>(), Get<ErrorMatchState>(),
              Get<ShufflingPieceState>(),      Get<MatchedPieceState>(),  Get<ExplodingPieceState>(),
              Get<FormingPowerupPieceState>(), Get<HoldPieceState>()};
    for (PieceVariant* variant : GetObject().GetAllInChildren<PieceVariant>(true))
        _variants.emplace_back(variant);
}

Common::StateMachine& Piece::GetStateMachine() const
{
    return *_stateMachine;
}

// --- What it is -----------------------------------------------------------------------------------------------------

void Piece::SetPieceType(PieceType pieceType)
{
    const PieceType previous = std::exchange(_pieceTypeInfo.PieceType, pieceType);
    LastPieceTypeChangeTime = Clock::GetTime();
    if (IsPowerup(pieceType) && PowerupFormAnimationController)
    {
        // The animations are numbered from ROCKET_VERTICAL, which gives 0, so the order of the
        // powerups in PieceType matters.
        PowerupFormAnimationController->SelectAnimations(static_cast<int>(pieceType) -
                                                         static_cast<int>(PieceType::ROCKET_VERTICAL));
        if (previous == PieceType::POUCH)
            PowerupFormAnimationController->AnimatePouchReveal();
    }

    for (const Ref<PieceVariant>& variant : _variants)
    {
        // Both sizes of duck are one variant.
        const bool growsIntoBigDuck = pieceType == PieceType::BIGDUCK && variant->PieceType == PieceType::DUCK;
        // Has to come before the comparison below. From here on the variant is found as BIGDUCK,
        // and GetVariantOfType no longer finds it as DUCK.
        if (growsIntoBigDuck)
            variant->PieceType = PieceType::BIGDUCK;
        const bool isChosen = variant->PieceType == pieceType;
        if (isChosen)
            _currentVariant = variant;
        variant->GetObject().SetActive(isChosen);
        // OnSelected sets up a freshly chosen variant; a duck that grows is already running and
        // keeps what it has.
        if (isChosen && !growsIntoBigDuck)
            variant->OnSelected();
    }
}

void Piece::SetPieceInfo(PieceType pieceType, PieceType colorType, int startState,
                         const std::vector<std::string>& extraDetails)
{
    _pieceTypeInfo.ColorType = colorType; // first: some variants dress in it when they are switched on
    SetPieceType(pieceType);
    // Last, because the details go to the variant that SetPieceType has just chosen.
    SetPieceExtraDetails(startState, extraDetails);
}

void Piece::SetPieceInfo(const PieceInfo& info)
{
    SetPieceInfo(info.PieceType, info.ColorType, info.StartState, info.ExtraDetails);
}

void Piece::SetPieceExtraDetails(int startState, const std::vector<std::string>& extraDetails)
{
    if (_currentVariant)
        _currentVariant->SetExtraDetails(startState, extraDetails);
}

PieceVariant* Piece::GetVariantOfType(PieceType pieceType) const
{
    for (const Ref<PieceVariant>& variant : _variants)
        if (variant->PieceType == pieceType)
            return variant;
    return nullptr;
}

Piece::PieceType Piece::GetRandomRocket()
{
    return Random::Play().Integer(0, 1) == 1 ? PieceType::ROCKET_HORIZONTAL : PieceType::ROCKET_VERTICAL;
}

// --- What it is doing -----------------------------------------------------------------------------------------------

template <class T>
bool Piece::IsIn(const Ref<T>& state) const
{
    // Without the check for null, a state that the piece does not have would equal a machine that
    // is in no state.
    const Common::State* current = _stateMachine->CurrentState;
    return current && current == state.Get();
}

bool Piece::IsAtRest() const
{
    // A piece whose machine is in no state counts as resting.
    return !_stateMachine->CurrentState || IsIn(States.Resting);
}

bool Piece::IsInteractable() const
{
    return _currentVariant && _currentVariant->IsSwipable && IsAtRest();
}

bool Piece::IsFalling() const
{
    return IsIn(States.Falling);
}

bool Piece::IsShuffling() const
{
    return IsIn(States.Shuffling);
}

bool Piece::IsSwapping() const
{
    return IsIn(States.Swapping);
}

bool Piece::IsInHold() const
{
    return IsIn(States.Hold);
}

bool Piece::IsInHoldBySource(const Referable* source) const
{
    // Source says who holds the piece only while the hold lasts, so the state is checked first.
    return IsInHold() && States.Hold->Source == source;
}

bool Piece::IsBeingMatched() const
{
    return IsIn(States.Matched);
}

bool Piece::IsBeingConsumed() const
{
    // Past this point the piece is going: OnMatched, OnBroken and OnExplodedByPowerup turn away
    // further hits. Being matched is not enough, and such a piece can still be broken.
    return IsIn(States.FormingPowerup) || IsIn(States.Exploding);
}

bool Piece::IsFormingPowerup() const
{
    return IsIn(States.FormingPowerup);
}

bool Piece::IsMasterPieceInPowerupForming() const
{
    return IsFormingPowerup() && States.FormingPowerup->IsMasterPiece;
}

bool Piece::IsSpawningOrServing() const
{
    return IsIn(States.Spawning) || IsIn(States.Serving);
}

bool Piece::CanBeHit() const
{
    return _currentVariant && _currentVariant->CanBeHit();
}

bool Piece::IsLocked() const
{
    return Tile && Tile->IsPieceLocked();
}

bool Piece::IsDiscoAndCannotFire() const
{
    // One tile is enough to tell whether the board has a basic piece left.
    return GetPieceType() == PieceType::DISCO && Board::Instance->GetRandomTilesWithBasicPiece(1).empty();
}

// --- The tiles that it covers ---------------------------------------------------------------------------------------

const std::vector<BoardPos>& Piece::GetShapeOffsets() const
{
    static const std::vector<BoardPos> oneTile{{0, 0}};
    return _currentVariant ? _currentVariant->GetPieceShapeOffsets() : oneTile;
}

int Piece::GetWidth() const
{
    return _currentVariant ? _currentVariant->GetWidth() : 1;
}

int Piece::GetHeight() const
{
    return _currentVariant ? _currentVariant->GetHeight() : 1;
}

bool Piece::FallDiagonally() const
{
    return !_currentVariant || _currentVariant->FallsDiagonally;
}

std::vector<Ref<Tile>> Piece::GetAllTiles() const
{
    std::vector<Ref<Match3::Tile>> tiles;
    // One entry for each offset, in the same order. An entry can be null: where the board has no
    // tile, or throughout when the piece itself has none.
    for (const BoardPos offset : GetShapeOffsets())
        tiles.emplace_back(Tile ? Board::Instance->GetTile(Tile->BoardPos + offset) : nullptr);
    return tiles;
}

void Piece::SetTile(Match3::Tile* tile, bool setPosImmediate)
{
    // Sets only the piece's side of the link; Tile->Piece is left to the caller, as in MoveToTile.
    Tile = tile;
    if (setPosImmediate)
        AlignWithTile();
}

void Piece::AlignWithTile()
{
    if (Tile)
        GetObject().SetLocalPosition(Tile->GetObject().GetLocalPosition());
}

void Piece::MoveToTile(Match3::Tile& nextTile, bool setPositionImmediate)
{
    // Before SetTile, since LeaveTiles works from the old Tile. Afterwards it would look at the
    // new tiles, and the old ones would go on pointing here.
    LeaveTiles();
    SetTile(&nextTile, setPositionImmediate);
    for (const BoardPos offset : GetShapeOffsets())
        if (Match3::Tile* covered = Board::Instance->GetTile(nextTile.BoardPos + offset))
            covered->Piece = this;
    // After the loop above, so where the shape and a part share a tile, the tile ends up pointing
    // at the part.
    TakePartsAlong();
}

// At once: between two steps of a big piece others would slip in.
void Piece::TakePartsAlong()
{
    std::vector<Piece*> parts;
    // The master of a big duck is in its own list and has moved already.
    for (const Ref<Piece>& part : _tetheredPieces)
        if (part && part != this)
            parts.push_back(part);
    // Every part leaves before the first is set down, as one part's new tile can be another's old
    // one.
    for (Piece* part : parts)
        part->LeaveTiles();
    // Places come from the master's new tile: with the master at (3,4), a part with offset (1,0)
    // goes to (4,4).
    for (Piece* part : parts)
        if (Match3::Tile* place = Board::Instance->GetTile(Tile->BoardPos + part->OffsetFromMaster))
        {
            part->SetTile(place, false);
            place->Piece = part;
            // A part that is falling already is not sent into the state again, which would ask for
            // a reset of its speed.
            if (!part->IsFalling())
                part->OnFalling(true);
        }
}

void Piece::LeaveTiles()
{
    if (!Tile)
        return;
    // A tile that another piece has taken over in the meantime is left to it. Tile itself is not
    // cleared.
    for (const BoardPos offset : GetShapeOffsets())
        if (Match3::Tile* covered = Board::Instance->GetTile(Tile->BoardPos + offset);
            covered && covered->Piece == this)
            covered->Piece = nullptr;
    // The shape need not contain (0,0), so the tile it is counted from is cleared too.
    if (Tile->Piece == this)
        Tile->Piece = nullptr;
}

// Gives the rectangle that starts at startTile and runs right and up: 2 by 2 from (3,5) is (3,5),
// (3,6), (4,5), (4,6). If one of them is unusable the piece is destroyed and the list is empty, so
// the caller must stop there.
std::vector<Ref<Tile>> Piece::GetTilesToOccupy(const Match3::Tile& startTile)
{
    std::vector<Ref<Match3::Tile>> tiles;
    for (int column = 0; column < GetWidth(); ++column)
        for (int row = 0; row < GetHeight(); ++row)
        {
            Match3::Tile* tile = Board::Instance->GetTile(startTile.BoardPos + BoardPos{column, row});
            const Piece* there = tile ? tile->Piece.Get() : nullptr;
            // Belongs to a big piece already, as its master or as a part. An ordinary piece is no
            // hindrance, since SetupDuckVariant takes it in.
            const bool isOfAnother = there && (there->MasterPiece || !there->GetTetheredPieces().empty());
            if (!tile || tile->IsMissingTile || tile->ObstacleBlocksFalling() || isOfAnother)
            {
                Log::Error("Cannot find tile with position ({},{}) to place the {} Piece.", startTile.BoardPos.X,
                           startTile.BoardPos.Y, NameOf(GetPieceType()));
                LeaveTiles();
                GetObject().Destroy();
                return {};
            }
            tiles.emplace_back(tile);
        }
    return tiles;
}

// Makes a little duck, or builds a big one, in which the call on the master draws in the pieces on
// its tiles and calls this again on them. Those calls get another piece as masterPiece and so go
// no deeper.
void Piece::SetupDuckVariant(Piece& masterPiece)
{
    auto* duck = dynamic_cast<DuckPieceVariant*>(_currentVariant.Get());
    if (!duck)
        return;
    duck->SetSize(GetPieceType());
    if (GetPieceType() == PieceType::DUCK)
        return duck->InitLittleDuck();

    if (&masterPiece == this)
    {
        const auto tiles = GetTilesToOccupy(*Tile);
        if (tiles.empty())
            return;
        // Not before GetTilesToOccupy: with a tethered piece the master would count as taken on
        // its own tile and be destroyed.
        AddTetheredPiece(*this);
        for (const Ref<Match3::Tile>& tile : tiles)
            if (Piece* part = tile->Piece; part && part != this)
            {
                // The type changes first, or the part's own call would end before it is tethered.
                part->SetPieceType(PieceType::BIGDUCK);
                part->SetupDuckVariant(*this);
            }
    }
    else
    {
        MasterPiece = &masterPiece;
        // Where TakePartsAlong puts the part later: part at (4,6) and master at (3,5) give (1,1).
        OffsetFromMaster = Tile->BoardPos - masterPiece.Tile->BoardPos;
        masterPiece.AddTetheredPiece(*this);
    }
    // For the master this comes after the parts have been tethered and set up.
    duck->InitBigDuck(masterPiece);
}

// --- Its states -----------------------------------------------------------------------------------------------------

void Piece::OnPendingSpawn()
{
    // Set before the switch, so that it holds when the state begins; the state object is kept and
    // reused.
    States.Spawning->SpawnFromPending = true;
    _stateMachine->SetState(States.Spawning);
}

void Piece::OnServe()
{
    _stateMachine->SetState(States.Serving);
}

void Piece::OnFalling(bool resetFallSpeed)
{
    States.Falling->ResetFallSpeed = resetFallSpeed;
    _stateMachine->SetState(States.Falling);
    if (_currentVariant)
        _currentVariant->OnFalling();
}

void Piece::OnReachedRest()
{
    _stateMachine->SetState(States.Resting);
    if (_currentVariant)
        _currentVariant->OnReachedRest();
}

void Piece::OnShuffled()
{
    _stateMachine->SetState(States.Shuffling);
}

void Piece::OnSwapped(Match3::Tile* destTile, bool isMasterPiece, bool forceSwap, bool triggerMoveComplete,
                      bool usedMove)
{
    SwappingPieceState& swap = *States.Swapping;
    swap.DestTile = destTile;
    swap.IsMasterPiece = isMasterPiece;
    swap.ForceSwap = forceSwap;
    swap.TriggerMoveComplete = triggerMoveComplete;
    swap.UsedMove = usedMove;
    _stateMachine->SetState(&swap);
    if (_currentVariant)
        _currentVariant->OnSwapped(forceSwap);
}

void Piece::OnErrorMatch()
{
    // A swap is the only state that can turn into an error; at other times the call does nothing.
    if (IsSwapping())
        _stateMachine->SetState(States.ErrorMatch);
}

void Piece::OnMatched(Piece* matchedPiece, const SharedMatch& match, bool isAutomatch)
{
    if ((Tile && Tile->ObstacleBlocksMatching()) || IsBeingConsumed())
        return;
    Match = match;
    WasAutomatched = isAutomatch;
    States.Matched->MatchedPiece = matchedPiece;
    _stateMachine->SetState(States.Matched);
}

void Piece::OnFormedPowerup(const SharedMatch& match, Match3::Tile* destTile, bool isAutomatch, bool formBurstCombo)
{
    Match = match;
    WasAutomatched = isAutomatch;
    FormingPowerupPieceState& forming = *States.FormingPowerup;
    forming.Match = match;
    forming.DestTile = destTile;
    forming.FormBurstCombo = formBurstCombo;
    _stateMachine->SetState(&forming);
}

void Piece::OnHold(bool finishFall, Referable* source)
{
    // The first to hold the piece keeps it; a second call changes neither the source nor the other
    // fields.
    if (IsInHold())
        return;
    HoldPieceState& hold = *States.Hold;
    hold.Source = source;
    hold.NewPieceType = PieceType::NONE;
    // OnDiscoHold shares this state object, so what it set has to be put back.
    hold.IsDisco = false;
    hold.FinishFall = finishFall;
    hold.NotifyReplacedByPowerupForEvents = false;
    _stateMachine->SetState(&hold);
}

void Piece::OnDiscoHold(PieceType newPieceType, Referable* source)
{
    if (IsInHold())
        return;
    HoldPieceState& hold = *States.Hold;
    hold.Source = source;
    hold.NewPieceType = newPieceType;
    hold.IsDisco = true;
    hold.FinishFall = true;
    hold.NotifyReplacedByPowerupForEvents =
        PieceCollectionManager::GetEventGoalType_Powerup(newPieceType) != Match3EventGoalTypes::Unknown;
    _stateMachine->SetState(&hold);
}

// --- Hits -----------------------------------------------------------------------------------------------------------

void Piece::OnBroken(bool triggerAdjacentObstacles, PieceType hitType, const SharedMatch& match, Referable* source)
{
    if (!Tile || Tile->ObstacleBlocksMatching() || IsSpawningOrServing() || IsBeingConsumed())
        return;
    if (IsPowerup())
        return SpawnPowerup();

    // With no hitType the piece is judged as if matched by its own type; beside a match it is the
    // type of the neighbour.
    const PieceType hit = hitType == PieceType::NONE ? GetPieceType() : hitType;
    // OnMatched comes last because it can use up a hit, even when it answers false and the piece
    // stays.
    if (!_currentVariant || !_currentVariant->IsValidMatch(hit) || !_currentVariant->OnMatched(1, source, match))
        return;
    ExplodingPieceState& exploding = *States.Exploding;
    exploding.VariantAnimatorSystem = _currentVariant->GetVariantExplodeAnimationSystem();
    exploding.DestroyEvent = nullptr;
    CheckObstacleHits(Tile, triggerAdjacentObstacles);
    _stateMachine->SetState(&exploding);
}

void Piece::OnExplodedByPowerup(BoardPos sourcePos, Referable* source, Action<>* destroyEvent, int numHits,
                                bool doColorMatchSfx)
{
    // The cover stops the blow unless numHits exceeds what it has left: with 1 left, 1 hit is
    // stopped and 2 go on to the piece. The cover's own count is not lowered here.
    if (const Obstacle* cover = Tile ? Tile->GetTopMatchBlockingObstacle() : nullptr;
        cover && (!cover->CanBeHit() || cover->HitsRemaining >= numHits))
        return;
    // A color piece in a match is left to that match; other matched pieces can still be hit.
    if (IsIndestructibleObstaclePiece() || IsSpawningOrServing() || IsBeingConsumed() ||
        (IsBeingMatched() && IsColorPiece()) || !_currentVariant)
        return;

    // A powerup hit from elsewhere goes off itself. One on sourcePos is taken for the source and
    // goes on to be hit like other pieces.
    if (IsPowerup() && Tile && Tile->BoardPos != sourcePos)
        return SpawnPowerup();
    if (!_currentVariant->OnMatched(numHits, source, nullptr))
        return;
    ExplodingPieceState& exploding = *States.Exploding;
    exploding.DestroyEvent = destroyEvent;
    exploding.VariantAnimatorSystem = _currentVariant->GetVariantExplodeAnimationSystem();
    exploding.DoColorMatchSfx = doColorMatchSfx;
    _stateMachine->SetState(&exploding);
}

void Piece::OnAdjacentTileMatched(PieceType pieceType, const SharedMatch& match)
{
    // False stops the spread: a piece broken from the side does not hit its own neighbours in
    // turn.
    if (_currentVariant && _currentVariant->MatchOnAdjacent)
        OnBroken(false, pieceType, match, nullptr);
}

void Piece::CheckObstacleHits(Match3::Tile* tile, bool triggerAdjacentObstacles)
{
    CheckObstacleHitTile(tile);
    if (triggerAdjacentObstacles)
        CheckObstacleHitsAdjacent(tile);
}

void Piece::CheckObstacleHitTile(Match3::Tile* tile)
{
    if (tile && !IsObstaclePiece())
        tile->MatchObstacles(this, 1);
}

void Piece::CheckObstacleHitsAdjacent(Match3::Tile* tile)
{
    if (!tile || IsObstaclePiece())
        return;
    for (const Ref<Match3::Tile>& neighbour : Board::Instance->GetAdjacentTiles(*tile))
    {
        if (Piece* piece = neighbour->Piece)
            piece->OnAdjacentTileMatched(GetPieceType(), Match);
        neighbour->MatchObstaclesAdjacent(Match, 1);
    }
}

void Piece::SpawnPowerup()
{
    if (_spawnedPowerup)
        return;
    Hide();
    // Set before CreatePowerup, so that a blast which comes back to this piece does not create a
    // second one.
    _spawnedPowerup = true;
    if (MatchHandler::Instance && Tile)
        MatchHandler::Instance->CreatePowerup(*Tile, nullptr);
}

void Piece::NotifyMatched(Match3::Tile* spawnTile)
{
    // A piece is counted once, however many paths report it, until ClearNotifyMatchedFlag.
    if (std::exchange(_notifiedMatched, true))
        return;
    if (Common::InGameStats::Instance)
        Common::InGameStats::Instance->StatsCache.Increment(StatDescriptions::GetPieceMatchedStat(GetPieceType()), 1);
    if (PieceCollectionManager::Instance)
        PieceCollectionManager::Instance->NofityMatch(_pieceTypeInfo, spawnTile ? spawnTile : Tile.Get(),
                                                      GetObject().GetPosition());
}

void Piece::SetColorMatchParticles(bool doColorMatchParticles)
{
    States.Exploding->DoColorMatchParticles = doColorMatchParticles;
}

void Piece::SetPieceFromBonus(PieceType powerupType, BonusSource source, int indexer)
{
    NotifyMatched(nullptr); // the piece that it replaces counts
    SetPieceType(powerupType);
    if (PowerupFormAnimationController && source == BonusSource::WinStreak)
        PowerupFormAnimationController->AnimateWinStreakSpawn();
    else if (PowerupFormAnimationController && source == BonusSource::Booster)
        PowerupFormAnimationController->AnimateBoosterSpawn(
            _currentVariant->GetObject().GetAllInChildren<SpriteRenderer>(true), indexer);
    // The powerup is a new piece to the counters, so its own match has to count again.
    ClearNotifyMatchedFlag();
}

// --- Looks ----------------------------------------------------------------------------------------------------------

void Piece::Hide()
{
    for (const Ref<PieceVariant>& variant : _variants)
        variant->GetObject().SetActive(false);
}

void Piece::SetClip(ClipArea* area)
{
    // Reaches the renderers of the current variant; those of the other variants are not touched.
    if (_currentVariant)
        for (SpriteRenderer* renderer : _currentVariant->GetObject().GetAllInChildren<SpriteRenderer>(true))
            renderer->Clip = area;
}

void Piece::EvaluateGlowForAdjacentPowerups()
{
    if (!_usePowerupGlowParticles || !IsPowerup() || !Tile)
        return;
    const bool hasPartner = std::ranges::any_of(Board::AdjacentOffsets,
                                                [&](BoardPos offset)
                                                {
                                                    const auto* tile =
                                                        Board::Instance->GetTile(Tile->BoardPos + offset);
                                                    return tile && tile->Piece && tile->Piece->IsPowerup();
                                                });
    hasPartner ? ActivatePowerupGlow() : DeactivatePowerupGlow();
}

void Piece::ActivatePowerupGlow()
{
    if (!_powerupGlowSystem && MatchEffectsFactory::Instance && _viewParent)
        _powerupGlowSystem = MatchEffectsFactory::Instance->CreatePowerupGlowEffect(*_viewParent);
    if (!_powerupGlowSystem)
    {
        Log::Warning(
            "No Powerup Glow Particle System defined in the GameSettings. Turning off powerup glow particles.");
        // Stays off for this piece, so the warning is not repeated by later calls of
        // EvaluateGlowForAdjacentPowerups.
        _usePowerupGlowParticles = false;
        return;
    }
    // Play is called on the change from dark to glowing, so repeated calls do not restart the
    // effect.
    if (!std::exchange(_isGlowing, true))
        _powerupGlowSystem->Play();
}

void Piece::DeactivatePowerupGlow()
{
    if (_powerupGlowSystem && std::exchange(_isGlowing, false))
        _powerupGlowSystem->Stop();
}

void Piece::ToggleHintHighlight(bool turnOn)
{
    if (_hintController && BoardGameMode::Instance && BoardGameMode::Instance->HintSystemEnabled)
        _hintController->ToggleHintHighlight(turnOn);
}

void Piece::HintShimmy(Directions direction)
{
    if (_hintController && BoardGameMode::Instance && BoardGameMode::Instance->HintSystemEnabled)
        _hintController->HintShimmy(direction);
}
}
