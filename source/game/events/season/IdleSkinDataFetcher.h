#pragma once

#include "game/common/rewards/EventRewardParameter.h"

#include "engine/drawing/Picture.h"
#include "engine/world/Component.h"

namespace Common
{
// Knows the skins of a companion game. A title that has one supplies it; without it no skin is shown.
class IdleSkinDataFetcher : public Component
{
public:
    static inline Ref<IdleSkinDataFetcher> Instance;

    virtual bool HasCloseupIcon(const EventRewardParameter& skin) const = 0;
    virtual Asset<Picture> GetCloseupIcon(const EventRewardParameter& skin) const = 0;
    virtual Asset<Picture> GetFullIcon(const EventRewardParameter& skin) const = 0;
    virtual std::string GetBusinessName(const EventRewardParameter& skin) const = 0;
    virtual std::string GetSkinName(const EventRewardParameter& skin) const = 0;
    virtual int GetSkinPoints(const EventRewardParameter& skin) const = 0;

    void OnCreated() override
    {
        if (Instance)
            return GetObject().Destroy();
        Instance = this;
    }
};
}
