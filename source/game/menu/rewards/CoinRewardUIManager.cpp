/*
 * Runs a burst of coins from scattering to the last landing. Init splits the amount and creates
 * the coins, Begin starts them one after another, and a coin that lands reports to CollectCoin,
 * which passes its share on. `_collectedIndex` counts the landings; once it reaches the number of
 * shares, Update ends the burst, and Land does so at once. Actions have to be set before Begin,
 * and the object destroys itself at the end.
 */
#include "CoinRewardUIManager.h"

#include "FlyToTargetUI.h"
#include "RewardUIEarnedText.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/interface/Canvas.h"
#include "game/common/sound/SoundManager.h"
#include "game/menu/MainMenuMetaController.h"

#include <algorithm>

REGISTER_COMPONENT(Common::CoinRewardUIManager)

namespace Common
{
void CoinRewardUIManager::Init(Object* destination, const Asset<Template>& coinPrefab, int coinsEarned,
                               std::optional<Vector2> position, RewardUIEarnedText* earnedText)
{
    if (_running)
    {
        Log::Error("CoinRewardUIManager already running. Cannot have concurrent runs");
        return;
    }
    _earnedText = earnedText;
    if (position)
        GetObject().SetPosition(*position);
    // The split comes first, as its length decides how many coins are spawned; the move above
    // precedes both because coins scatter around the object's position.
    SplitAmount(coinsEarned);
    _collectedIndex = 0;
    _coins.clear();
    for (std::size_t number = 1; number <= _amountsEarned.size(); ++number)
        SpawnCoin(destination, coinPrefab, static_cast<int>(number));
}

// The first coins carry what the division leaves over.
void CoinRewardUIManager::SplitAmount(int coinsEarned)
{
    // With 125 for 10 coins the share is 12 and the remainder 5, so five coins carry 13 and five
    // carry 12: 65 + 60 = 125. An amount of 7 gives seven coins worth 1 and three worth 0. A
    // configured count below 1 is taken as 1, which also rules out dividing by 0.
    const int count = std::max(1, _numCoinsToSpawn);
    _amountsEarned.assign(static_cast<std::size_t>(count), coinsEarned / count);
    std::for_each_n(_amountsEarned.begin(), coinsEarned % count, [](int& amount) { ++amount; });
}

void CoinRewardUIManager::SpawnCoin(Object* destination, const Asset<Template>& coinPrefab, int number)
{
    const Canvas* canvas = Canvas::Of(GetObject());
    // An offset of 50 on a canvas of scale 2 scatters coins up to 100 to either side.
    const Vector2 reach = _spawnPossibleOffsetValues * (canvas ? canvas->GetScale() : 1);
    const Vector2 offset{Random::Looks().Real(-reach.X, reach.X), Random::Looks().Real(-reach.Y, reach.Y)};
    Object& coin =
        Object::Create(*coinPrefab, GetObject().GetPosition() + offset, _coinParent ? _coinParent.Get() : &GetObject());
    coin.Name += std::to_string(number);

    FlyToTargetUI* motor = coin.Get<FlyToTargetUI>();
    motor->Init(destination, false);
    Action<> landed;
    landed.Add(this, &CoinRewardUIManager::CollectCoin);
    motor->SetCompleteCallback(std::move(landed));
    _coins.emplace_back(motor);
}

void CoinRewardUIManager::Begin()
{
    _running = true;
    if (_earnedText)
        _earnedText->Animate();
    StartRoutine(StartCoins());
}

Routine CoinRewardUIManager::StartCoins()
{
    SoundManager::SoundManager::TryPlay(_coinsAppearSoundId);
    for (std::size_t index = 0; index < _coins.size(); ++index)
    {
        if (_coins[index])
            _coins[index]->StartAnimation();
        co_await Seconds{_delayBetweenCoins};
    }
}

void CoinRewardUIManager::CollectCoin()
{
    // Shares go out in order of landing, whichever coin it is. The index moves on before the early
    // return below, since Update waits for it.
    const int amount = _amountsEarned.at(static_cast<std::size_t>(_collectedIndex++));
    if (!MainMenuMetaController::Instance)
        return; // no counter to add it to, but the burst has to end
    SoundManager::SoundManager::TryPlay(_coinCollectedSoundId);
    _onCoinCollectAction(amount);
}

void CoinRewardUIManager::Land()
{
    if (!_running)
        return;
    // Coins still waiting for their turn must not be started any more; they are landed right here.
    StopRoutines();
    for (const Ref<FlyToTargetUI>& coin : _coins)
        if (coin && !coin->GetObject().IsDestroyed())
            coin->Land();
    if (_earnedText)
        _earnedText->GetObject().Destroy();
    End();
}

void CoinRewardUIManager::Update()
{
    // Checked here and not in CollectCoin, so that the last coin landed by Land's loop doesn't end
    // the burst in the middle of it.
    if (_running && _collectedIndex >= static_cast<int>(_amountsEarned.size()))
        End();
}

void CoinRewardUIManager::End()
{
    // Cleared first, so that neither Update nor Land can end the burst a second time.
    _running = false;
    _onCompleteAction();
    GetObject().Destroy();
}
}
