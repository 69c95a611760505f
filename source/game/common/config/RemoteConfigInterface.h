#pragma once

// Why values are read again.
enum class eRefreshSource
{
    COLD_BOOT,
    REFOCUS,
    REQUESTED,
    OTHER
};

// Whoever reads the remote configuration and can be told to do so again.
class RemoteConfigInterface
{
public:
    virtual ~RemoteConfigInterface() = default;
    virtual void MarkForRefresh(eRefreshSource RefreshSource) = 0;
};
