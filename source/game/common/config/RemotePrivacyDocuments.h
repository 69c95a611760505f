#pragma once

#include "engine/core/Fields.h"

#include <string>

// Where the terms of service and the privacy policy stand; "" when unknown.
class RemotePrivacyDocuments
{
public:
    struct AgreementData
    {
        std::string tos;
        std::string privacy;
        FIELDS(tos, privacy)
    };

    static std::optional<AgreementData> GetDataFromConfig();
    static std::string GetTosURL();
    static std::string GetPrivacyPolicyURL();
};
