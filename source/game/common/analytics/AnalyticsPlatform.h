#pragma once

#include "AnalyticsReports.h"

#include "engine/world/Component.h"

namespace Common
{
// A service that is told how the game is played. It overrides the reports that it wants; each is described in
// AnalyticsReports.h. Once its object starts, the hub tells it everything.
class AnalyticsPlatform : public Component
{
public:
    // What currency was earned with or spent on.
    static constexpr const char* MISC_PRODUCTS__NULL = "";
    static constexpr const char* MISC_PRODUCTS__LEVEL = "level";
    static constexpr const char* MISC_PRODUCTS__LEVEL_RETRY = "level_retry";
    static constexpr const char* MISC_PRODUCTS__LEVEL_CONTINUE = "level_continue";
    static constexpr const char* MISC_PRODUCTS__END_OF_CONTENT = "end_of_content";
    static constexpr const char* MISC_PRODUCTS__MISC = "misc";
    static constexpr const char* MISC_PRODUCTS__COINS_EVENT = "coins_event";
    static constexpr const char* MISC_PRODUCTS__LIVES_EVENT = "lives_event";
    static constexpr const char* MISC_PRODUCTS__HEART_REFILL = "heart refill";

#define EMPTY_REPORT(name, parameters, arguments)                                                                      \
    virtual void name parameters                                                                                       \
    {                                                                                                                  \
        Ignore arguments;                                                                                              \
    }
    FORWARDED_REPORTS(EMPTY_REPORT)
    SHAPED_REPORTS(EMPTY_REPORT)
#undef EMPTY_REPORT

    void OnStarted() override;

private:
    template <class... Arguments>
    static void Ignore(const Arguments&...)
    {
    }
};
}
