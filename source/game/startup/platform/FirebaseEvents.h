/*
 * Offers static helpers only, so reporters can share them without a common object.
 */
#pragma once

#include "game/common/analytics/AnalyticsReports.h"
#include "services/EventService.h"

namespace Common
{
// What both reporters to Firebase say alike.
class FirebaseEvents
{
public:
    static void AddParam(EventService::Parameters& parameters, Words key, Words text);
    // An int widens to 64 bits here, so a level index or an amount can be passed as it is.
    static void AddParam(EventService::Parameters& parameters, Words key, std::int64_t number);
    static void Send(Words event, const EventService::Parameters& parameters);
    static void SendCurrency(Words event, Words currencyName, int amount);
    static void SendPromoSeen(Words promoId, Words eventId, Words data);
    static void SendStoreVisit(Words viewLocation);
};
}
