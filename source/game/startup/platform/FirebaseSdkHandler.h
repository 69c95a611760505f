#pragma once

#include "engine/world/Component.h"
#include "engine/world/Task.h"

// Starts the crash reporter, and would keep the address for messages if the game asked for any.
class FirebaseSdkHandler : public Component
{
public:
    using InitCallbackFunc = std::function<void(bool)>;

    // Calls back in every case, with false when nothing will be reported.
    void Initialize(InitCallbackFunc callback);
    static void LogException(const std::exception& error); // reports it, once started

    void OnTokenReceived(const std::string& token);
    static std::string GetMessagingToken(); // a secret

    void OnCreated() override;

private:
    static inline Ref<FirebaseSdkHandler> CurrentFirebaseSdkHandlerHandler;
    bool _isStarted = false;
    std::string MessagingToken;

    Task<> Start(InitCallbackFunc callback);
};
