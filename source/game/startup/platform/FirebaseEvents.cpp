/*
 * Wraps the event service so that these events go out under one service name. Send is the single
 * way out: the currency, promotion and store reports build their parameters and end there, while
 * AddParam only extends a list that the caller keeps.
 */
#include "FirebaseEvents.h"

#include "FirstLaunch.h"

#include "game/common/analytics/AnalyticEvents.h"
#include "game/common/analytics/AnalyticParams.h"

namespace Common
{
void FirebaseEvents::AddParam(EventService::Parameters& parameters, Words key, Words text)
{
    parameters.emplace_back(key, text);
}

void FirebaseEvents::AddParam(EventService::Parameters& parameters, Words key, std::int64_t number)
{
    parameters.emplace_back(key, number);
}

void FirebaseEvents::Send(Words event, const EventService::Parameters& parameters)
{
    EventService::Send("firebase", event, parameters);
}

void FirebaseEvents::SendCurrency(Words event, Words currencyName, int amount)
{
    Send(event, {{AnalyticParams::VIRTUAL_CURRENCY_NAME, currencyName}, {AnalyticParams::VALUE, amount}});
}

void FirebaseEvents::SendPromoSeen(Words promoId, Words eventId, Words data)
{
    Send(AnalyticEvents::PROMO_SEEN,
         {{AnalyticParams::PROMO_ID, promoId}, {AnalyticParams::EVENT_ID, eventId}, {AnalyticParams::DATA, data}});
}

void FirebaseEvents::SendStoreVisit(Words viewLocation)
{
    // Two event names tell an early first visit from a later one; the place of the visit goes
    // along in both cases.
    Send(FirstLaunch::WasWithinADay() ? AnalyticEvents::FIRST_STORE_VISIT_WITHIN_24HOURS_OF_INSTALL
                                      : AnalyticEvents::FIRST_STORE_VISIT,
         {{AnalyticParams::DATA, viewLocation}});
}
}
