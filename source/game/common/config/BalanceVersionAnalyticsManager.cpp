/*
 * Gives the balance version as the larger of a local file's number and the remote one. The file is
 * read when a component becomes CurrentInstance, while the remote number is asked for at each
 * query, so one that arrives later counts from then on.
 */
#include "BalanceVersionAnalyticsManager.h"

#include "ABTesting_LevelData.h"

#include "engine/core/Assets.h"
#include "engine/core/Log.h"
#include "game/common/singletons/BecomeInstance.h"

#include <sstream>

REGISTER_COMPONENT(BalanceVersionAnalyticsManager)

void BalanceVersionAnalyticsManager::OnCreated()
{
    if (!Common::BecomeInstance(CurrentInstance, *this))
        return;
    ParseFile();
}

int BalanceVersionAnalyticsManager::GetBalanceVersion()
{
    // Local 3 and remote 5 give 5; local 3 and remote 2 give 3. A missing instance or remote
    // record counts as 0.
    return std::max(ABTesting_LevelData::GetBalanceVersion(),
                    CurrentInstance ? CurrentInstance->localBalanceVersion : 0);
}

void BalanceVersionAnalyticsManager::ParseFile()
{
    localBalanceVersion = 0;
    const std::optional<std::string> text = Assets::ReadText(_localBalanceVersionFile);
    if (!text)
        return Log::Warning("No local balance version file found. Defaulting balance version to 0");
    std::istringstream stream(*text);
    int version = 0;
    // The whole text must be one number, with white space around it allowed: 12 and a line break
    // is taken, while 12a or 1.2 is refused and leaves 0.
    if (stream >> version && (stream >> std::ws).eof())
        localBalanceVersion = version;
    else
        Log::Warning("Could not parse local balance version file. Defaulting balance version to 0");
}
