#pragma once

#include "engine/world/Template.h"
#include "game/common/sound/SoundName.h"

#include <optional>

namespace Common
{
class FlyToTargetUI;
class RewardUIEarnedText;

// A burst of coins: they pop up scattered and fly off one after another. Whatever the amount, there are always as many
// coins, each worth its share.
class CoinRewardUIManager : public Component
{
public:
    // The burst moves to the position, when there is one.
    void Init(Object* destination, const Asset<Template>& coinPrefab, int coinsEarned, std::optional<Vector2> position,
              RewardUIEarnedText* earnedText);
    void Begin();
    void Land(); // all of it, now
    void SetOnCoinCollectAction(Action<int> action) { _onCoinCollectAction = std::move(action); }
    void SetOnCompleteAction(Action<> action) { _onCompleteAction = std::move(action); }
    bool OnlyOneWithThisKey() const { return _onlyOneWithThisKey; }
    bool IsActive() const { return _running; }

    void Update() override;

private:
    int _numCoinsToSpawn = 10;
    Ref<Object> _coinParent;
    Vector2 _spawnPossibleOffsetValues; // how far to each side coins appear, in units of the canvas
    float _delayBetweenCoins = 0.1f;
    bool _onlyOneWithThisKey = false;
    SoundName _coinsAppearSoundId;
    SoundName _coinCollectedSoundId;

    std::vector<Ref<FlyToTargetUI>> _coins;
    std::vector<int> _amountsEarned;
    int _collectedIndex = 0;
    bool _running = false;
    Ref<RewardUIEarnedText> _earnedText;
    Action<int> _onCoinCollectAction;
    Action<> _onCompleteAction;

    void SplitAmount(int coinsEarned);
    void SpawnCoin(Object* destination, const Asset<Template>& coinPrefab, int number);
    void CollectCoin();
    void End();
    Routine StartCoins();

    FIELDS(_numCoinsToSpawn, _coinParent, _spawnPossibleOffsetValues, _delayBetweenCoins, _onlyOneWithThisKey,
           _coinsAppearSoundId, _coinCollectedSoundId)
    WATCH(_collectedIndex, _running)
};
}
