/*
 * Works out the reward of a won level and keeps what the steps after the last move share.
 * Remaining moves become a queue of tiles and powerup types, which GetSpawnData hands out one at a
 * time; a powerup that bursts during the celebration pays coins, which then fly to the counter.
 * Until a win is paid, Update adds what the counter holds to what is still on its way and promises
 * that sum to the progression handler. PayReward books the rest at once and then clears the queue,
 * the showers and the flying coins, so that they can't count a second time.
 */
#include "EndGameManager.h"

#include "EndGamePowerupSpawn.h"
#include "ExplodePowerupsEndGameState.h"
#include "ShowLevelCompleteEndGameState.h"
#include "SpawnPowerupsEndGameState.h"
#include "WaitForRestEndGameState.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/common/sound/SoundManager.h"
#include "game/common/states/StateMachine.h"
#include "game/events/manager/EventManager.h"
#include "game/match3/board/Board.h"
#include "game/match3/goals/FlyToUIParent.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/goals/PieceCollectionManager.h"
#include "game/match3/input/MyExtensions.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/LevelGoalsUI.h"
#include "game/match3/session/Match3GameSettings.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::EndGameManager)

namespace Match3
{
namespace
{
const Match3GameSettings* GetSettings()
{
    const Match3GameSettings* settings = GameModeBase::Instance->GameSettings;
    if (!settings)
        Log::Info("Missing game settings");
    return settings;
}

void AddCoins(int amount)
{
    GoalsManager::Instance->Increment(GoalType::COIN, PieceType::NONE, amount);
}

// Each object returned stands for one coin, because CountCoinsToCome adds the size of this list.
// The hat's parent hangs among the coins without being one, so it has to be left out.
std::vector<Object*> GetFlyingCoins()
{
    std::vector<Object*> coins;
    if (const FlyToUIParent* flyers = FlyToUIParent::Instance)
        for (Object* flyer : flyers->GetRectTransform().GetChildren())
            if (!flyer->IsDestroyed() && flyer != flyers->GetMagicHatFlyToUIParent())
                coins.push_back(flyer);
    return coins;
}

// A powerup that is bursting may still lie on its tile and is listed too, so a caller that counts
// unpaid coins must check _paidPieces itself.
std::vector<Piece*> GetPowerupsOnBoard()
{
    std::vector<Piece*> powerups;
    for (const Ref<Tile>& tile : Board::Instance->GetAllTiles())
        if (Piece* piece = tile->Piece; piece && piece->IsPowerup())
            powerups.push_back(piece);
    return powerups;
}

bool IsRocket(PieceType type)
{
    return type == PieceType::ROCKET_HORIZONTAL || type == PieceType::ROCKET_VERTICAL;
}
}

void EndGameManager::OnCreated()
{
    Instance = this;
    HideDarkenScreen();
}

void EndGameManager::ShowDarkenScreen()
{
    if (_darkOverlay)
        _darkOverlay->SetActive(true);
}

void EndGameManager::HideDarkenScreen()
{
    if (_darkOverlay)
        _darkOverlay->SetActive(false);
}

void EndGameManager::Hide()
{
    HideDarkenScreen();
    LevelGoalsUI::Instance->StandOut(false);
    setUpCoinsGoal = false;
    DoSkip = false;
    // Cleared before the object is destroyed, so that Instance no longer leads to a manager on its
    // way out.
    Instance = nullptr;
    GetObject().Destroy();
}

// Progress counts while the board settles and while moves turn into powerups. In other states, or
// with no current state, both casts give null and the answer is false.
bool EndGameManager::ShouldCountEventProgress() const
{
    const Common::State* state = _stateMachine->CurrentState;
    return dynamic_cast<const WaitForRestEndGameState*>(state) || dynamic_cast<const SpawnPowerupsEndGameState*>(state);
}

// The reward

void EndGameManager::SetUpCoinsGoal()
{
    // The flag is set and tested in one step, so the start coins are added once even if a skip
    // calls this again.
    if (std::exchange(setUpCoinsGoal, true))
        return;
    AddCoins(GetStartCoins());
    LevelGoalsUI& display = *LevelGoalsUI::Instance;
    display.Clear();
    display.Init({LevelGoal(GoalType::COIN, PieceType::NONE, 0)}, true);
    display.SetText("Reward");
}

int EndGameManager::GetStartCoins()
{
    const Match3GameSettings* settings = GetSettings();
    return settings ? settings->GetCoinReward(GameModeBase::Instance->GetLevelDifficulty()) : 0;
}

int EndGameManager::GetPowerupCoinValue(PieceType type)
{
    const Match3GameSettings* settings = GetSettings();
    return settings ? settings->GetBurstReward(type) : 0;
}

// Pays during the celebration and not in other states. The insert succeeds once for each piece, so
// a piece hit by a second blast while it keeps its tile brings nothing more.
void EndGameManager::OnTileExploded(Tile* tile)
{
    auto* celebration = dynamic_cast<ExplodePowerupsEndGameState*>(_stateMachine->CurrentState.Get());
    if (celebration && tile && tile->Piece && _paidPieces.insert(tile->Piece).second)
        celebration->OnTileExploded(*tile);
}

void EndGameManager::SkipFanfare()
{
    DoSkip = true;
    if (SoundManager::SoundManager::Exists())
        SoundManager::SoundManager::Instance()->Stop("you_win");
    // A skip from the win banner can come before the coin goal was set up; if it already was, this
    // does nothing.
    SetUpCoinsGoal();
    ZeroOutMoves();
    _stateMachine->SetState<ShowLevelCompleteEndGameState>();
}

void EndGameManager::ZeroOutMoves()
{
    GameModeBase& mode = *GameModeBase::Instance;
    // Ends because each OnMove is expected to use up a move; a count of zero or less is left
    // alone.
    while (mode.GetMovesRemaining() > 0)
        mode.OnMove();
}

// Adds the start coins to the counter's value, so it must be asked before SetUpCoinsGoal has put
// them there, or they would count twice. Negative moves are taken as 0 so that they don't lower
// the sum.
int EndGameManager::GetSureReward()
{
    int coins = GetStartCoins() + GoalsManager::Instance->GetCurrentVal(GoalType::COIN, PieceType::NONE) +
                CountSureCoins(std::max(GameModeBase::Instance->GetMovesRemaining(), 0));
    for (const Piece* piece : GetPowerupsOnBoard())
        coins += GetPowerupCoinValue(piece->GetPieceType());
    return coins;
}

// A rocket and a bomb by turns, unless an event wants other ones: see SetPowerupSpawnType.
int EndGameManager::CountSureCoins(int moves)
{
    const int rocket = GetPowerupCoinValue(PieceType::ROCKET_HORIZONTAL);
    const int bomb = GetPowerupCoinValue(PieceType::BOMB);
    const std::vector<PieceType> wanted = GetEventPowerups();
    // The spawn type is picked at random from the wanted ones, so only the cheapest of them is
    // certain for each move.
    if (!wanted.empty())
        return moves * GetPowerupCoinValue(std::ranges::min(wanted, {}, &GetPowerupCoinValue));
    // It isn't known whether a rocket or a bomb comes first, so an odd move counts as the cheaper
    // one. With 5 moves, a rocket at 3 and a bomb at 5, this gives 2 * 8 + 3 = 19; the show brings
    // 19 or 21.
    return moves / 2 * (rocket + bomb) + moves % 2 * std::min(rocket, bomb);
}

// Whatever has not reached the counter yet: powerups that wait for their turn, coins that wait for theirs or fly.
int EndGameManager::CountCoinsToCome() const
{
    int coins = 0;
    for (Piece* piece : GetPowerupsOnBoard())
        if (!_paidPieces.contains(piece))
            coins += GetPowerupCoinValue(piece->GetPieceType());
    // A spark that has landed no longer runs: its powerup is then on the board and was counted
    // above.
    for (const EndGamePowerupSpawn* spark : _spawnedPowerupParent->GetAllInChildren<EndGamePowerupSpawn>())
        if (spark->IsRunning())
            coins += GetPowerupCoinValue(spark->SpawnData.PowerupType);
    for (const SpawnData& waiting : _powerupSpawnDatas)
        coins += GetPowerupCoinValue(waiting.PowerupType);
    if (const auto* celebration = _stateMachine->GetState<ExplodePowerupsEndGameState>())
        coins += celebration->GetCoinsToRelease();
    return coins + static_cast<int>(GetFlyingCoins().size());
}

// A player who leaves or loses the game in mid-celebration finds the same coins at the next start.
void EndGameManager::PromiseReward()
{
    // The start coins are added here until SetUpCoinsGoal has put them on the counter, so the sum
    // doesn't jump at that moment: 50 + 0 before, 0 + 50 after.
    const int coins = GoalsManager::Instance->GetCurrentVal(GoalType::COIN, PieceType::NONE) +
                      (setUpCoinsGoal ? 0 : GetStartCoins()) + CountCoinsToCome();
    // The handler is called when the sum has changed, not in each frame. Coins that merely pass
    // from powerup to shower to flight leave it as it was.
    if (coins != std::exchange(_promisedCoins, coins) && Common::ProgressionHandler::Exists())
        Common::ProgressionHandler::Instance()->PromiseCoins(coins);
}

void EndGameManager::Update()
{
    // Once paid, powerups still on the board are already on the counter, and another promise would
    // add them again.
    if (HasWon && !_hasPaid)
        PromiseReward();
}

void EndGameManager::PayReward()
{
    if (std::exchange(_hasPaid, true))
        return;
    // Must come before the queue, the showers and the flying coins are cleared below, since the
    // count is taken from them.
    AddCoins(CountCoinsToCome());
    _powerupSpawnDatas.clear();
    if (auto* celebration = _stateMachine->GetState<ExplodePowerupsEndGameState>())
        celebration->EndShowers();
    for (Object* coin : GetFlyingCoins())
        coin->Destroy();

    // Reads the counter after the remaining coins were added, so the statistics hold the full
    // reward.
    if (Common::InGameStats::Instance)
        Common::InGameStats::Instance->StatsCache.Set(
            Common::StatDescriptions::NUM_COINS,
            GoalsManager::Instance->GetCurrentVal(GoalType::COIN, PieceType::NONE));
    if (Common::ProgressionHandler::Exists())
        Common::ProgressionHandler::Instance()->UpdateCoinMeta();
}

// The powerups that the remaining moves become

void EndGameManager::SetUpSpawnData()
{
    _powerupSpawnDatas.clear();
    const int moves = GameModeBase::Instance->GetMovesRemaining();
    const std::vector<PieceType> overrides = GetEventPowerups();
    for (const Ref<Tile>& tile : Board::Instance->GetRandomTilesWithBasicPiece(moves))
    {
        SetPowerupSpawnType(overrides);
        _powerupSpawnDatas.push_back({tile, _currSpawnPowerupType});
        // The piece still has its old type here, which decides what it counts for. The event gets
        // its progress now; the spark shows the amounts when it lands.
        if (PieceCollectionManager::Instance)
            PieceCollectionManager::Instance->NotifyPieceReplacedByPowerupEvent(
                PieceCollectionManager::GetEventGoalType_Goal(tile->Piece->GetPieceType()), GemsForEachMove,
                PieceCollectionManager::GetEventGoalType_Powerup(_currSpawnPowerupType), 1);
    }
    // The types were dealt by turns, so the shuffle mixes their order of flight. Each tile keeps
    // the type chosen for it.
    MyExtensions::Shuffle(_powerupSpawnDatas);
}

// An empty list means that no running event asks for a powerup, and rockets and bombs then take
// turns. Rockets add both directions: with helicopters also wanted, two of the three entries are
// rockets.
std::vector<PieceType> EndGameManager::GetEventPowerups()
{
    std::vector<PieceType> wanted;
    const Common::EventManager* events = Common::EventManager::Instance;
    if (!events)
        return wanted;
    const auto counts = [&](Match3EventGoalTypes goal)
    { return events->IsGoalTypeInRunningCollectionEvent(NameOf(goal)); };
    if (counts(Match3EventGoalTypes::HelicoptersMade))
        wanted.push_back(PieceType::HELICOPTER);
    if (counts(Match3EventGoalTypes::RocketsMade))
        wanted.insert(wanted.end(), {PieceType::ROCKET_HORIZONTAL, PieceType::ROCKET_VERTICAL});
    if (counts(Match3EventGoalTypes::BombsMade))
        wanted.push_back(PieceType::BOMB);
    return wanted;
}

// The last type is the memory for the turns: a rocket is followed by a bomb, a bomb by a random
// rocket. At the start it is NONE, and chance decides which of the two begins.
void EndGameManager::SetPowerupSpawnType(const std::vector<PieceType>& overrideTypes)
{
    if (!overrideTypes.empty())
        _currSpawnPowerupType = Random::Play().Pick(overrideTypes);
    else if (IsRocket(_currSpawnPowerupType))
        _currSpawnPowerupType = PieceType::BOMB;
    else if (_currSpawnPowerupType == PieceType::BOMB || Random::Play().Chance(0.5f))
        _currSpawnPowerupType = Piece::GetRandomRocket();
    else
        _currSpawnPowerupType = PieceType::BOMB;
}

// Takes the entry out of the queue, so the caller must start its spark right away for
// CountCoinsToCome to keep seeing the coins. No value means that the queue is used up.
std::optional<EndGameManager::SpawnData> EndGameManager::GetSpawnData()
{
    if (_powerupSpawnDatas.empty())
        return std::nullopt;
    const SpawnData next = _powerupSpawnDatas.front();
    _powerupSpawnDatas.erase(_powerupSpawnDatas.begin());
    return next;
}
}
