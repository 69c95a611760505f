#pragma once

#include "game/backend/NakamaAuthenticator.h"

// The running events belong to an account, and begin anew with another one.
class ZQTNakamaAuthenticator : public QuorvNakama::NakamaAuthenticator
{
protected:
    std::string GetThirdPartyAuthToken(AuthTypes type) const override;
    void OnDeleteAccount() override;
    void ForgetDeletedPlayer() override;
    Task<> Reload(std::string formerUserId) override;
};
