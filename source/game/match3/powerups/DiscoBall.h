#pragma once

#include "Powerup.h"

#include "engine/world/Template.h"
#include "game/match3/board/Match.h"
#include "game/match3/pieces/PieceType.h"

#include <memory>

namespace Match3
{
class PieceTypeSpriteLibrarySwapper;

// Catches the pieces of one colour, one after another, and then destroys them all at once. Swapped with another
// powerup it turns them into that one instead, and lets them fire.
class DiscoBall : public Powerup
{
public:
    enum class BurstTriggeringState
    {
        NONE,
        FIRING,
        COMPLETE
    };

    PieceType TargetColor = PieceType::NONE;     // NONE: the colour that the board has most of
    PieceType PowerupToBecome = PieceType::NONE; // NONE: the pieces are destroyed
    std::vector<Ref<Tile>> MatchedTiles;         // also hunted, whatever stands on them

    void Init();
    void Update() override;
    void OnDestroyed() override;

private:
    Asset<Template> _discoLinePrefab;
    float _maxLifetime = 5;
    float _minLifetime = 1; // before this, finding nothing doesn't end the hunt
    float _graceTime = 0.25f;
    float _timeBetweenLineSpawn = 0.1f;
    float _lineSpawnTimer = 0;
    int _numExtraChecks = 2;
    bool _isFinished = false;
    Ref<Piece> _myPiece;
    Ref<PieceTypeSpriteLibrarySwapper> _librarySwapper;
    bool _spreadJelly = false;
    std::vector<Ref<Piece>> _allTargetedPieces;
    BurstTriggeringState _burstTriggeringState = BurstTriggeringState::NONE;
    int _triggerCounter = 0;
    std::shared_ptr<TileSet> _hitTiles = std::make_shared<TileSet>(); // shared with the bombs that it makes

    void Hunt();
    void ContinueFiring();
    Tile* GetNextTarget() const { return GetTileOfPieceType(TargetColor); }
    Tile* GetTileOfPieceType(PieceType type) const;
    void CreateDiscoLine(const Tile& tile);
    void EnterDiscoHold(Piece& piece);

    void Finish();
    void PrepareToFire();
    void DestroyTargetedPieces();
    void HitObstaclesAround(const Piece& piece, const SharedMatch& match);
    void HitNeighbour(Tile& neighbour, const Piece& piece, const SharedMatch& match);
    void TriggerPowerups();
    int TriggerPowerup(int index);
    void CreatePowerup(Match3::BoardPos boardPos, PieceType type);
    void RandomizeRocketPowerup();
    void ReleaseHeldPieces(); // what could not be destroyed goes on with its life
    static bool SortByBoardPos(const Ref<Piece>& a, const Ref<Piece>& b); // rows from the top, each from the left

    FIELDS(_discoLinePrefab, _maxLifetime, _minLifetime, _graceTime, _timeBetweenLineSpawn)
    WATCH(TargetColor, PowerupToBecome, _isFinished, _allTargetedPieces)
};
}
