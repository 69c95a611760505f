#pragma once

#include "engine/world/Component.h"
#include "engine/world/Task.h"

// Starts the crash reporter.
class FirebaseSdkHandler : public Component
{
public:
    using InitCallbackFunc = std::function<void(bool)>;

    // Calls back in every case, with false when nothing will be reported.
    void Initialize(InitCallbackFunc callback);

    void OnCreated() override;

private:
    static inline Ref<FirebaseSdkHandler> CurrentFirebaseSdkHandlerHandler;
    bool _isStarted = false;

    Task<> Start(InitCallbackFunc callback);
};
