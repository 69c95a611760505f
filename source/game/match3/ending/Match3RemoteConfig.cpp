#include "Match3RemoteConfig.h"

#include "engine/Json.h"
#include "services/RemoteConfig.h"

REGISTER_COMPONENT(Match3::Match3RemoteConfig)

namespace Match3
{
void Match3RemoteConfig::OnCreated()
{
    Register(*this, Instance);
}

void Match3RemoteConfig::MarkForRefresh()
{
    if (Instance)
        Instance->_refreshConfigData = true;
}

int Match3RemoteConfig::GetNumFreeCoinOffers()
{
    return Instance && Instance->Config ? Instance->Config->num_free_coin_offers : 0;
}

void Match3RemoteConfig::UpdateTest()
{
    if (_refreshConfigData)
        RefreshConfig();
}

void Match3RemoteConfig::RefreshConfig()
{
    _refreshConfigData = false;
    Config.reset();
    Match3Config read;
    const std::string text = RemoteConfig::GetText(KEY);
    if (text.empty() || !Json::Read(text, read))
        return;
    Config = read;
    SendAB_Analytic(&read);
}
}
