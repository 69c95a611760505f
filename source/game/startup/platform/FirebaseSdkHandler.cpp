/*
 * Starts the crash reporter for the current handler and passes exceptions on only after the start
 * has succeeded. OnCreated must come before Initialize, since the static reference decides who may
 * start it and whom the static methods ask.
 */
#include "FirebaseSdkHandler.h"

#include "engine/core/Log.h"
#include "game/common/singletons/BecomeInstance.h"
#include "services/CrashReporter.h"

REGISTER_COMPONENT(FirebaseSdkHandler)

void FirebaseSdkHandler::OnCreated()
{
    Common::BecomeInstance(CurrentFirebaseSdkHandlerHandler, *this);
}

void FirebaseSdkHandler::Initialize(InitCallbackFunc callback)
{
    // A handler that isn't the current one starts nothing and reports its own flag; the current
    // one answers true at once when it has already started.
    if (CurrentFirebaseSdkHandlerHandler != this || _isStarted)
        return callback(_isStarted);
    Start(std::move(callback));
}

Task<> FirebaseSdkHandler::Start(InitCallbackFunc callback)
{
    const Verdict verdict = co_await CrashReporter::Start();
    _isStarted = static_cast<bool>(verdict);
    if (!_isStarted)
        Log::Warning("Firebase failed to load!");
    callback(_isStarted);
}

void FirebaseSdkHandler::LogException(const std::exception& error)
{
    if (CurrentFirebaseSdkHandlerHandler && CurrentFirebaseSdkHandlerHandler->_isStarted)
        CrashReporter::Record(error.what());
}

void FirebaseSdkHandler::OnTokenReceived(const std::string& token)
{
    // An empty token leaves the last one in place.
    if (!token.empty())
        MessagingToken = token;
}

std::string FirebaseSdkHandler::GetMessagingToken()
{
    return CurrentFirebaseSdkHandlerHandler ? CurrentFirebaseSdkHandlerHandler->MessagingToken : "";
}
