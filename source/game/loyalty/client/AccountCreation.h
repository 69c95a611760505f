/*
 * Declares the sign-up and the data that is sent with it; the caller fills in the person, and
 * Create adds the consents.
 */
#pragma once

#include "ConnectionContext.h"

namespace ZQ_Lumiscape
{
struct NewAccountStructure
{
    std::string firstName;
    std::string lastName;
    std::string email;
    std::string dateOfBirth; // "1990-05-17"
    bool consentMarketing = true;
    std::vector<ConsentBasicInfo> consents;
    FIELDS(firstName, lastName, email, dateOfBirth, consentMarketing, consents)
};

class AccountCreation
{
public:
    // Ends with a mailed code, as signing in does.
    static Routine TryToCreateAccount(Ref<Object> owner, SharedContext context, NewAccountStructure account,
                                      BasicLmxCallback callback);

private:
    // Leaves its result in outcome; needs a context, which TryToCreateAccount has checked.
    static Routine Create(Ref<Object> owner, SharedContext context, NewAccountStructure account,
                          std::shared_ptr<eLmxError> outcome);
};
}
