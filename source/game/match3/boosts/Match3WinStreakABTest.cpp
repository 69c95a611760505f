/*
 * Loads the remote settings of the win streak into _config and answers questions about them.
 * RefreshConfig runs at creation on the registered instance; once a config is read, it reports it
 * to analytics and starts TellEvents, which waits for the event manager before it passes on the
 * multiplier flag.
 */
#include "Match3WinStreakABTest.h"

#include "engine/core/Json.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/events/manager/EventManager.h"
#include "services/RemoteConfig.h"

REGISTER_COMPONENT(Match3::Match3WinStreakABTest)

namespace Match3
{
void Match3WinStreakABTest::OnCreated()
{
    RemoteReader::OnCreated();
    if (Instance == this)
        RefreshConfig(); // fetched before the level began, and asked for while it loads
}

// With three reward lists, a streak of 3 or more is at the maximum and 2 is not.
bool Match3WinStreakABTest::AtMaxStreak()
{
    return HasConfig() && Instance->_config->rewards && Common::ProgressionHandler::Exists() &&
           Common::ProgressionHandler::Instance()->GetBonusWinStreak() >=
               static_cast<int>(Instance->_config->rewards->size());
}

// The remote list replaces the defaults as a whole; if it is absent or empty, they stay.
std::vector<Match3WinStreakRewards>
Match3WinStreakABTest::AdjustWinStreakRewards(const std::vector<Match3WinStreakRewards>& defaultRewards)
{
    const bool isReplaced = HasConfig() && Instance->_config->rewards && !Instance->_config->rewards->empty();
    return isReplaced ? *Instance->_config->rewards : defaultRewards;
}

void Match3WinStreakABTest::NotifyGameContinued()
{
    SendAB_AnalyticExecution(Maybe(_config));
}

void Match3WinStreakABTest::RefreshConfig()
{
    // Dropped first, so that a failed read leaves no old config behind.
    _config.reset();
    Match3WinStreakConfig read;
    const std::string text = RemoteConfig::GetText(KEY);
    if (text.empty() || !Json::Read(text, read))
        return;
    _config = read;
    SendAB_Analytic(&*_config);
    StartRoutine(TellEvents());
}

Routine Match3WinStreakABTest::TellEvents()
{
    while (!Common::EventManager::Instance)
        co_await NextFrame{};
    Common::EventManager::Instance->WinStreakMultiplierActive = MultiplierActive();
}
}
