#pragma once

#include "engine/world/Component.h"
#include "game/match3/pieces/PieceType.h"

#include <optional>
#include <set>

class Canvas;

namespace Common
{
class StateMachine;
}

namespace Match3
{
class Piece;
class Tile;

// Leads from the last move to the way out: waits until the board has settled, then celebrates a win or offers to go on.
// What happens on the way is known to its states; it keeps what they share.
class EndGameManager : public Component
{
public:
    // A move that was left over, and the powerup that it becomes.
    struct SpawnData
    {
        Ref<Match3::Tile> Tile;
        Match3::PieceType PowerupType = Match3::PieceType::NONE;
    };

    // A remaining move counts for collection events like a match of five.
    static constexpr int GemsForEachMove = 5;

    static inline Ref<EndGameManager> Instance;

    bool DoSkip = false;    // the player wants no more of the show
    bool ForceWin = false;  // ended as a win, whatever the goals say
    bool HasResult = false; // won or lost, it is recorded
    bool HasWon = false;
    std::string ProgressionKey;

    void ShowDarkenScreen();
    void HideDarkenScreen();
    void Hide(); // play goes on: the next end of the level has a new one

    void SetCompleteCallback(const Action<>& callback) { _callback = callback; }
    void OnComplete() { _callback(); }
    bool ShouldCountEventProgress() const;

    // The reward: coins for the level, and for each powerup that bursts.
    static int GetSureReward(); // of a won level, with the board as it lies; the show may bring more
    void SetUpCoinsGoal();
    static int GetStartCoins();
    static int GetPowerupCoinValue(PieceType type);
    void OnTileExploded(Tile* tile);
    void SkipFanfare(); // to the end of the show
    void PromiseReward();
    void PayReward(); // at once, with all coins that the show would still have brought

    bool HasPaid() const { return _hasPaid; } // what bursts now brings nothing more

    // The powerups that the remaining moves become.
    void SetUpSpawnData();
    static std::vector<PieceType> GetEventPowerups();
    void SetPowerupSpawnType(const std::vector<PieceType>& overrideTypes);
    std::optional<SpawnData> GetSpawnData(); // the next one
    Object& GetPendingSpawnParent() const { return *_spawnedPowerupParent; }

    void OnCreated() override;
    void Update() override;

private:
    std::vector<SpawnData> _powerupSpawnDatas;
    bool setUpCoinsGoal = false;
    bool _hasPaid = false;
    int _promisedCoins = 0;
    Ref<Common::StateMachine> _stateMachine;
    Ref<Object> _spawnedPowerupParent;
    Ref<Object> _darkOverlay;
    Action<> _callback;
    PieceType _currSpawnPowerupType = PieceType::NONE;
    std::set<Ref<Piece>> _paidPieces; // they burst, but keep their tiles for a moment

    void ZeroOutMoves();
    int CountCoinsToCome() const;
    static int CountSureCoins(int moves);

    FIELDS(_stateMachine, _spawnedPowerupParent, _darkOverlay)
    WATCH(DoSkip, ForceWin, setUpCoinsGoal)
};
}
