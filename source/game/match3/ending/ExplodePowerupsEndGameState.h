#pragma once

#include "EndGameState.h"

namespace Match3
{
class Piece;
class Tile;

// All powerups burst one by one, from the top down, and each pays its coins.
class ExplodePowerupsEndGameState : public EndGameState
{
public:
    void OnEnter() override;
    void OnStateUpdate() override;
    void OnMouseClick() override;
    void OnTileExploded(const Tile& tile);

    int GetCoinsToRelease() const { return _coinsToRelease; }
    void EndShowers();

private:
    float _timeBetweenExplosions = 1;
    float _longestShow = 1000; // many powerups follow each other faster; the reward holds what is left at its end
    float _timeLeft = 0;
    float _timeUntilExplosion = 0;
    float _timeBeforeProgress = 1;
    float _timeToProgress = 0;
    float _timeBeforeExploding = 0.25f; // a new powerup is seen before it goes
    int _coinsToRelease = 0;

    Piece* FindNextPowerup() const;
    void WaitForRest();
    Routine ShowerCoins(Vector2 place, int amount);

    FIELDS(_timeBetweenExplosions, _longestShow, _timeBeforeProgress, _timeBeforeExploding)
    WATCH(_coinsToRelease)
};
}
