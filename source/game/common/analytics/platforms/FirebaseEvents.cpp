/*
 * Names Firebase events and their parameters and passes them on through Send, the one place that
 * picks the "firebase" channel of EventService.
 */
#include "FirebaseEvents.h"

#include "FirstLaunch.h"

namespace Common
{
void FirebaseEvents::AddParam(EventService::Parameters& parameters, Words key, Words text)
{
    // Appends without looking for the key, so a key added twice stands in the list twice.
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
    Send(event, {{"virtual_currency_name", currencyName}, {"value", amount}});
}

void FirebaseEvents::SendPromoSeen(Words promoId, Words eventId, Words data)
{
    Send("promo_seen", {{"promo_id", promoId}, {"event_id", eventId}, {"data", data}});
}

void FirebaseEvents::SendStoreVisit(Words viewLocation)
{
    // Asking may also rewrite the stored launch date, when that lies in the future.
    Send(FirstLaunch::WasWithinADay() ? "first_store_visit_within_24h_install" : "first_store_visit",
         {{"data", viewLocation}});
}
}
