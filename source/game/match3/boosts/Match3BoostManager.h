#pragma once

#include "game/levelframe/items/BoostManager.h"
#include "game/match3/board/BoardListener.h"
#include "game/match3/pieces/PieceType.h"

#include <map>

namespace Match3
{
class Tile;

// Turns pieces into the powerups that the player chose before the level, or bought with a continue. On a board without
// a piece to spare they wait for a later move.
class Match3BoostManager : public Common::BoostManager, public BoardListener
{
public:
    enum class BoosterCode
    {
        ROCKET = 1,
        BOMB,
        DISCO
    };

    void StartBoosts(const std::vector<std::string>& allBoosts) override;
    void DoDelayedBoosts() override; // after each move of the player
    void OnCompleteSpawn() override;
    void UseBoost(int boostNum, int numToUse) override;
    bool IsPlacing() const override { return _work.IsRunning(); }
    void Reset(); // for a fresh attempt
    void OnBoardCleared() override { Reset(); }

    void OnCreated() override;

private:
    std::map<std::string, PieceType> _boostDict{{"NUM_BOOST1", PieceType::ROCKET_HORIZONTAL},
                                                {"NUM_BOOST2", PieceType::BOMB},
                                                {"NUM_BOOST3", PieceType::DISCO}};
    double _delayBetweenSpawns = 0.25;
    bool _waitForValidTile = false;
    RoutineHandle _work; // two moves may land before the board rests: one wait is enough

    std::vector<Ref<Tile>> DrawTiles() const;
    void WaitForTiles();
    Routine PlaceWhenAtRest();
    Routine Place(std::vector<Ref<Tile>> tiles, bool delayInitialSpawn);
    void SpawnBoost(Tile& tile, const std::string& boostName, int indexer) const;

    FIELDS()
    WATCH(_waitForValidTile, _allBoosts)
};
}
