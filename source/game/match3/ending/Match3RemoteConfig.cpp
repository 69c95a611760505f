/*
 * Reads the number of free offers from the remote configuration; without an instance or a readable
 * text it is 0.
 */
#include "Match3RemoteConfig.h"

#include "engine/core/Json.h"
#include "services/RemoteConfig.h"

REGISTER_COMPONENT(Match3::Match3RemoteConfig)

namespace Match3
{
void Match3RemoteConfig::OnCreated()
{
    RemoteReader::OnCreated();
    MarkForRefresh(); // the values were fetched before the level began
}

int Match3RemoteConfig::GetNumFreeCoinOffers()
{
    return Instance && Instance->Config ? Instance->Config->num_free_coin_offers : 0;
}

void Match3RemoteConfig::RefreshConfig()
{
    // Dropped before reading, so an empty or unreadable text leaves no configuration instead of an
    // outdated one.
    Config.reset();
    Match3Config read;
    const std::string text = RemoteConfig::GetText(KEY);
    if (text.empty() || !Json::Read(text, read))
        return;
    Config = read;
    SendAB_Analytic(&read);
}
}
