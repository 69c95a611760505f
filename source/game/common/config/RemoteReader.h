#pragma once

#include "ABTesting_Base.h"

#include "services/RemoteConfig.h"

#include <utility>

// The one reader of its kind, T itself; a second one destroys its object. After each fetch of new values it is marked,
// and reads them on its next frame.
template <class T>
class RemoteReader : public ABTesting_Base
{
public:
    static inline Ref<T> Instance;

    static void MarkForRefresh()
    {
        if (Instance)
            Instance->_refreshConfigData = true;
    }
    virtual void RefreshConfig() = 0;

    void UpdateTest() override
    {
        if (std::exchange(_refreshConfigData, false))
            RefreshConfig();
    }
    void OnCreated() override
    {
        if (!Instance)
        {
            Instance = static_cast<T*>(this);
            RemoteConfig::FetchCompleted().Add(this, [](bool) { MarkForRefresh(); });
            return;
        }
        SetEnabled(false);
        GetObject().Destroy();
    }

private:
    bool _refreshConfigData = false;
};
