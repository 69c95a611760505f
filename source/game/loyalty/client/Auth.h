/*
 * Declares the steps of a sign-in and the ways that string them together. AuthProcessExecutor puts
 * a process component on the owner, waits for its one request and removes it; results travel
 * through the shared context, not through return values. The sign-in methods report to their
 * callback when they end, while the request methods report to nobody and leave the caller to look
 * at the context.
 */
#pragma once

#include "ConnectionContext.h"

#include "engine/world/Component.h"

namespace ZQ_Lumiscape
{
// One request of a sign-in. Its result is left in the context; the callback belongs to whoever runs it.
class AuthProcessBase : public Component
{
public:
    // Param is used by OtpLoginProcess alone, for the code; the four processes below leave
    // Callback uncalled.
    virtual Routine CommunicationProcess(SharedContext Context, std::string Param, BasicLmxCallback Callback) = 0;
};
class GuestTokenProcessAuth : public AuthProcessBase
{
public:
    Routine CommunicationProcess(SharedContext Context, std::string Param, BasicLmxCallback Callback) override;
};
class OtpEmailRequestProcess : public AuthProcessBase
{
public:
    Routine CommunicationProcess(SharedContext Context, std::string Param, BasicLmxCallback Callback) override;
};
class OtpLoginProcess : public AuthProcessBase
{
public:
    Routine CommunicationProcess(SharedContext Context, std::string Param, BasicLmxCallback Callback) override;
};
class RefreshTokenLoginProcess : public AuthProcessBase
{
public:
    Routine CommunicationProcess(SharedContext Context, std::string Param, BasicLmxCallback Callback) override;
};

// The ways to sign in. A later one, or a sign-out, puts an end to those that still run.
class Auth
{
public:
    template <class T>
    static Routine AuthProcessExecutor(Ref<Object> Owner, SharedContext Context, std::string Param,
                                       BasicLmxCallback Callback)
    {
        // Without an owner nothing is sent and nobody is told: RunAuthAndOtp, for one, finds the
        // access token still empty and reports BAD_CONNECTION.
        if (!Owner)
            co_return;
        const Ref<T> process = &Owner->Add<T>();
        co_await process->CommunicationProcess(Context, Param, Callback);
        // The component may have gone during the wait, along with its owner.
        if (process)
            process->Destroy();
    }

    static Routine GennerateGuestToken(Ref<Object> owner, SharedContext context);
    static Routine RequestOtpEmail(Ref<Object> owner, SharedContext context);
    static Routine RequestRefreshTokenLogin(Ref<Object> owner, SharedContext context);
    static Routine CompleteOtpLogin(Ref<Object> owner, SharedContext context, std::string code);

    static Routine RunAuthAndOtp(Ref<Object> owner, SharedContext context, BasicLmxCallback callback);
    static Routine ConnectWithOtpSecret(Ref<Object> owner, SharedContext context, std::string code,
                                        BasicLmxCallback callback);
    static Routine RefreshTokenLogin(Ref<Object> owner, SharedContext context, BasicLmxCallback callback);
    // Expects a fresh id token in the context.
    static Routine CommonLoggedInSequence(SharedContext context, BasicLmxCallback callback);

private:
    static Routine FinishLogin(SharedContext context, int login, eLmxError failure, BasicLmxCallback callback);
};
}
