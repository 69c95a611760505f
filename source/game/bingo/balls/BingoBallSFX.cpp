/*
 * Turns a number into a list of sound ids, letter first, and plays them in a routine with a fixed
 * pause after each. The debug component sends one number after the other down the same path.
 */
#include "BingoBallSFX.h"

#include "engine/core/Log.h"
#include "game/bingo/session/Utils.h"
#include "game/common/sound/SoundManager.h"
#include "game/common/utilities/Utilities.h"

REGISTER_COMPONENT(Bingo::BingoBallSFX)
REGISTER_COMPONENT(Bingo::DebugBingoBallSFX)

namespace Bingo
{
void BingoBallSFX::PlaySFX(int number)
{
    if (SoundManager::SoundManager::Exists())
        StartRoutine(Play(ListSounds(number)));
}

// 47 is "g", "40", "7", unless it has a sound of its own.
std::vector<std::string> BingoBallSFX::ListSounds(int number)
{
    const SoundManager::SoundManager& sounds = *SoundManager::SoundManager::Instance();
    std::vector<std::string> ids{"bingo_" + Utilities::ToLower(Utils::GetLetter(number))};
    // Ends in the second round at the latest, when the rest is below 10.
    for (int rest = number;; rest %= 10)
    {
        if (const std::string own = fmt::format("bingo_{}", rest); sounds.HasSound(own))
        {
            ids.push_back(own);
            return ids;
        }
        const std::string tens = fmt::format("bingo_{}", rest / 10 * 10);
        // Below 10 there are no tens to split off. What was found so far is still returned and
        // played.
        if (rest < 10 || !sounds.HasSound(tens))
        {
            Log::Error("Cannot find sfx for: {}", rest);
            return ids;
        }
        ids.push_back(tens);
    }
}

// Takes the list by value, because the routine runs on after the caller's temporary is gone.
Routine BingoBallSFX::Play(std::vector<std::string> ids)
{
    for (const std::string& id : ids)
    {
        SoundManager::SoundManager::TryPlay(id);
        co_await Seconds{_soundDelay};
    }
}

void DebugBingoBallSFX::Run()
{
    BingoBallSFX::Instance->PlaySFX(_number++);
}

void DebugBingoBallSFX::Update()
{
    if (std::exchange(_run, false))
        Run();
}
}
