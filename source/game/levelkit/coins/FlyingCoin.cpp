/*
 * Plays the spawn sound and starts the flight to the coin counter with the award set by
 * AwardCoins.
 */
#include "FlyingCoin.h"

#include "game/common/progression/StatDescriptions.h"
#include "game/common/sound/SoundManager.h"

REGISTER_COMPONENT(FlyingCoin)

void FlyingCoin::OnStarted()
{
    SoundManager::SoundManager::TryPlayRestart("end_game_spawn_coin");
    _flyToUI->Init(Common::StatDescriptions::NUM_COINS, CoinAward, true);
}
