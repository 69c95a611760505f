#pragma once

#include "PieceInfo.h"
#include "PieceVariant.h"
#include "game/match3/input/Directions.h"

class Animator;
class ClipArea;
class Particles;

namespace Common
{
class State;
class StateMachine;
}

namespace Match3
{
class ErrorMatchState;
class ExplodingPieceState;
class FallingPieceState;
class FormingPowerupPieceState;
class HoldPieceState;
class MatchedPieceState;
class PieceHintController;
class PieceMover;
class PowerupFormAnimationController;
class RestingPieceState;
class ServingPieceState;
class ShufflingPieceState;
class SpawningPieceState;
class SwappingPieceState;
class Tile;

// A piece of the board. Everyone acts on it through this class: it switches its state, tells its variant what happened,
// and claims and leaves the tiles that it covers.
class Piece : public Component
{
public:
    using PieceType = Match3::PieceType;

    struct AnimatorParams
    {
        static constexpr const char* STOP_FALLING = "StopFalling";
        static constexpr const char* MATCHED = "Matched";
        static constexpr const char* DISCO = "Disco";
        static constexpr const char* REFUSED = "Refused";
    };
    // Who gives the player a powerup: each has its own way to appear.
    enum class BonusSource
    {
        Booster,
        WinStreak
    };
    enum AnimationState
    {
        NONE,
        EXPLODED,
        STOPPED_FALLING,
        EXPLODING
    };

    // The tile that its shape starts from; none while it waits above the board.
    Ref<Match3::Tile> Tile;
    Ref<Match3::PieceMover> PieceMover;
    Ref<::Animator> Animator;
    Ref<Match3::PowerupFormAnimationController> PowerupFormAnimationController;
    double LastPieceTypeChangeTime = 0;
    SharedMatch Match;
    Ref<Piece> MasterPiece;    // of a linked part of a big piece
    BoardPos OffsetFromMaster; // which it keeps while they fall
    bool WasAutomatched = false;

    // One of each, found once: every question below is asked for many pieces in every frame.
    struct
    {
        Ref<SpawningPieceState> Spawning;
        Ref<ServingPieceState> Serving;
        Ref<FallingPieceState> Falling;
        Ref<RestingPieceState> Resting;
        Ref<SwappingPieceState> Swapping;
        Ref<ErrorMatchState> ErrorMatch;
        Ref<ShufflingPieceState> Shuffling;
        Ref<MatchedPieceState> Matched;
        Ref<ExplodingPieceState> Exploding;
        Ref<FormingPowerupPieceState> FormingPowerup;
        Ref<HoldPieceState> Hold;
    } States;

    // What it is.
    PieceType GetPieceType() const { return _pieceTypeInfo.PieceType; }
    PieceType GetColorType() const { return _pieceTypeInfo.ColorType; }
    void SetColorType(PieceType colorType) { _pieceTypeInfo.ColorType = colorType; }
    const PieceInfo& GetPieceInfo() const { return _pieceTypeInfo; }
    void SetPieceType(PieceType pieceType);
    void SetPieceInfo(PieceType pieceType, PieceType colorType, int startState,
                      const std::vector<std::string>& extraDetails);
    void SetPieceInfo(const PieceInfo& info);
    void SetPieceExtraDetails(int startState, const std::vector<std::string>& extraDetails);
    PieceVariant* GetCurrentPieceVariant() const { return _currentVariant; }
    PieceVariant* GetVariantOfType(PieceType pieceType) const;

    static constexpr bool IsColorPiece(PieceType type) { return type >= PieceType::BLUE && type <= PieceType::PURPLE; }
    static constexpr bool IsPowerup(PieceType type)
    {
        return type >= PieceType::ROCKET_VERTICAL && type <= PieceType::DISCO;
    }
    static constexpr bool IsObstaclePiece(PieceType type) { return type > PieceType::DISCO; }
    // Collected at the bottom of the board, never by hits.
    static constexpr bool IsIndestructibleObstaclePiece(PieceType type)
    {
        return type == PieceType::DUCK || type == PieceType::BIGDUCK || type == PieceType::FROG;
    }
    // Its goal counts when it has flown there, not when it leaves the board.
    static constexpr bool CountsOnArrival(PieceType type)
    {
        return type == PieceType::COIN || IsIndestructibleObstaclePiece(type);
    }
    // Flies to the goal's display when it is collected.
    static constexpr bool IsFlyingGoalPiece(PieceType type)
    {
        return IsColorPiece(type) || type == PieceType::BOWTIE || type == PieceType::SOAP;
    }
    static PieceType GetRandomRocket();
    bool IsColorPiece() const { return IsColorPiece(GetPieceType()); }
    bool IsPowerup() const { return IsPowerup(GetPieceType()); }
    bool IsObstaclePiece() const { return IsObstaclePiece(GetPieceType()); }
    bool IsIndestructibleObstaclePiece() const { return IsIndestructibleObstaclePiece(GetPieceType()); }

    // What it is doing.
    bool IsAtRest() const;
    bool IsInteractable() const;
    bool IsFalling() const;
    bool IsShuffling() const;
    bool IsSwapping() const;
    bool IsInHold() const;
    bool IsInHoldBySource(const Referable* source) const;
    bool IsBeingMatched() const;
    bool IsBeingConsumed() const;
    bool IsFormingPowerup() const;
    bool IsMasterPieceInPowerupForming() const;
    bool IsSpawningOrServing() const;
    bool IsValidPowerupTarget() const { return IsAtRest() || IsFalling(); }
    bool CanBeHit() const;
    bool IsLocked() const; // chained to its tile
    bool IsDiscoAndCannotFire() const;

    // The tiles that it covers.
    const std::vector<BoardPos>& GetShapeOffsets() const;
    int GetWidth() const;
    int GetHeight() const;
    bool FallDiagonally() const;
    std::vector<Ref<Match3::Tile>> GetAllTiles() const; // absent where its shape leaves the board
    void SetTile(Match3::Tile* tile, bool setPosImmediate);
    void AlignWithTile();
    void MoveToTile(Match3::Tile& nextTile, bool setPositionImmediate);
    void LeaveTiles(); // no tile names it any more
    std::vector<Ref<Match3::Tile>> GetTilesToOccupy(const Match3::Tile& startTile);

    // Parts that move as one.
    void SetupDuckVariant(Piece& masterPiece);
    void AddTetheredPiece(Piece& piece) { _tetheredPieces.emplace_back(&piece); }
    void ClearTetheredPieces() { _tetheredPieces.clear(); }
    const std::vector<Ref<Piece>>& GetTetheredPieces() const { return _tetheredPieces; }

    // Its states.
    void OnPendingSpawn();
    void OnServe();
    void OnFalling(bool resetFallSpeed);
    void OnReachedRest();
    void OnShuffled();
    void OnSwapped(Match3::Tile* destTile, bool isMasterPiece, bool forceSwap, bool triggerMoveComplete, bool usedMove);
    void OnErrorMatch();
    void OnMatched(Piece* matchedPiece, const SharedMatch& match, bool isAutomatch);
    void OnFormedPowerup(const SharedMatch& match, Match3::Tile* destTile, bool isAutomatch, bool formBurstCombo);
    void OnHold(bool finishFall, Referable* source);
    void OnDiscoHold(PieceType newPieceType, Referable* source);
    Common::StateMachine& GetStateMachine() const;

    // Hits. `destroyEvent` belongs to the powerup that hits: the piece goes when it is called.
    void OnBroken(bool triggerAdjacentObstacles, PieceType hitType, const SharedMatch& match, Referable* source);
    void OnExplodedByPowerup(BoardPos sourcePos, Referable* source, Action<>* destroyEvent, int numHits,
                             bool doColorMatchSfx);
    void OnAdjacentTileMatched(PieceType pieceType, const SharedMatch& match);
    void CheckObstacleHits(Match3::Tile* tile, bool triggerAdjacentObstacles);
    void CheckObstacleHitTile(Match3::Tile* tile);
    void CheckObstacleHitsAdjacent(Match3::Tile* tile);
    void SpawnPowerup();                         // fires it, once
    void NotifyMatched(Match3::Tile* spawnTile); // counts it, once
    void ClearNotifyMatchedFlag() { _notifiedMatched = false; }
    void SetColorMatchParticles(bool doColorMatchParticles);
    void SetPieceFromBonus(PieceType powerupType, BonusSource source, int indexer);

    // Looks.
    void Hide();
    void SetClip(ClipArea* area); // it is seen only inside; none when it has come out
    void EvaluateGlowForAdjacentPowerups();
    void ActivatePowerupGlow();
    void DeactivatePowerupGlow();
    void ToggleHintHighlight(bool turnOn);
    void HintShimmy(Directions direction);

    void OnCreated() override;

private:
    PieceInfo _pieceTypeInfo;
    Ref<Object> _viewParent;
    Ref<Common::StateMachine> _stateMachine;
    std::vector<Ref<PieceVariant>> _variants;
    Ref<PieceVariant> _currentVariant;
    bool _usePowerupGlowParticles = true;
    Ref<Particles> _powerupGlowSystem;
    Ref<PieceHintController> _hintController;
    std::vector<Ref<Piece>> _tetheredPieces;
    bool _notifiedMatched = false;
    bool _spawnedPowerup = false;
    bool _isGlowing = false;

    template <class T>
    bool IsIn(const Ref<T>& state) const;
    void TakePartsAlong();

    FIELDS(_viewParent, _usePowerupGlowParticles, _hintController)
    WATCH(_pieceTypeInfo, Tile)
};
}
