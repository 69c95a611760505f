#pragma once

#include "LmxRecords.h"

#include "engine/world/Routine.h"

#include <memory>

namespace ZQ_Lumiscape
{
class ConnectionContext;

// A document of the programme, and whether the member agrees to it.
struct ConsentBasicInfo
{
    std::string consentName;
    std::string consentVersion;
    std::string language;
    bool agreed = false;
    FIELDS(consentName, consentVersion, language, agreed)
};
struct ConsentShortInformation : ConsentBasicInfo
{
    std::string agreedProperty;
    std::string agreedChannel;
    std::string agreedDateTime;
    FIELDS_OF(ConsentBasicInfo, agreedProperty, agreedChannel, agreedDateTime)
};
struct ConsentInformation : ConsentShortInformation
{
    std::string consentLongName;
    std::string agreedLocation;
    std::string agreedEmployee;
    std::string agreedDevice;
    std::string agreedSignature;
    FIELDS_OF(ConsentShortInformation, consentLongName, agreedLocation, agreedEmployee, agreedDevice, agreedSignature)
};
struct MemberConsentData
{
    std::vector<ConsentInformation> consents;
    FIELDS(consents)
};

class MemberConsent
{
public:
    // Into the context; without an answer it keeps what it has.
    static Routine GetMemberConsents(std::shared_ptr<ConnectionContext> context);
    // Agrees to every document that was fetched, and to none that wasn't.
    static Routine SendMemberConsentsAccepted(std::shared_ptr<ConnectionContext> context, BasicLmxCallback callback);
};
}
