/*
 * Reads both addresses out of one remote JSON value; nothing is kept between calls, and the
 * getters turn a value that can't be read into "".
 */
#include "RemotePrivacyDocuments.h"

#include "engine/core/Json.h"
#include "services/RemoteConfig.h"

std::optional<RemotePrivacyDocuments::AgreementData> RemotePrivacyDocuments::GetDataFromConfig()
{
    AgreementData data;
    if (!Json::Read(RemoteConfig::GetText("AgreementAddresses", "{}"), data))
        return std::nullopt;
    return data;
}

std::string RemotePrivacyDocuments::GetTosURL()
{
    return GetDataFromConfig().value_or(AgreementData{}).tos;
}

std::string RemotePrivacyDocuments::GetPrivacyPolicyURL()
{
    return GetDataFromConfig().value_or(AgreementData{}).privacy;
}
