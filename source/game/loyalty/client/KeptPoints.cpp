/*
 * Keeps changes of points in the device's preferences as one JSON list until the service confirms
 * them. Each call reads the whole list, works on that copy and writes it back if something
 * changed, so nothing is cached between calls. Add gives a change the number by which the other
 * calls find it, GetTransaction fixes its id and time before it is sent, and Confirm takes it out.
 * TakeAll and Join deal with a change of player or member.
 */
#include "KeptPoints.h"

#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/world/Clock.h"
#include "game/common/time/DateTimeFormatExtensions.h"
#include "game/common/time/LocalClock.h"
#include "services/Device.h"

#include <cmath>

namespace ZQ_Lumiscape
{
namespace
{
const std::string Key = "LUMISCAPE_KEPT_CHANGES";

std::vector<PointsChangeRequest> Read(const std::string& text)
{
    std::vector<PointsChangeRequest> changes;
    if (!text.empty() && !Json::Read(text, changes))
        Log::Error("The loyalty points that wait to be credited can't be read");
    return changes;
}
std::vector<PointsChangeRequest> Read()
{
    return Read(Preferences::GetText(Key));
}

// It reaches the device with all else that happens in this frame: with the order that was paid, or the player who comes.
void Write(const std::vector<PointsChangeRequest>& changes)
{
    Preferences::SetText(Key, Json::Write(changes));
}

// 2024-05-01T13:45:30.1234567+02:00
std::string WriteLocalTime()
{
    const DateTime utc = Clock::GetUtcNow();
    const TimeSpan offset = LocalClock::GetOffset(utc);
    const auto minutes = std::lround(offset.TotalMinutes());
    // The sign is written apart from the digits, so both parts come from the absolute value: an
    // offset of -90 minutes gives -01:30. A tick is 100 ns, hence seven digits.
    return fmt::format("{}.{:07}{}{:02}:{:02}", DateTimeFormatExtensions::ToString(utc + offset, "yyyy-MM-ddTHH:mm:ss"),
                       utc.Ticks % TimeSpan::TicksPerSecond, minutes < 0 ? '-' : '+', std::abs(minutes) / 60,
                       std::abs(minutes) % 60);
}

// No other player's change has it either: one may still be on its way when the next player comes.
int MakeNumber()
{
    // Seven hex digits make at most 268435455, so the sum fits an int and is never 0, which marks
    // a change without a number.
    return std::stoi(Device::MakeToken().substr(0, 7), nullptr, 16) + 1;
}

int TakeTransactionId()
{
    const std::string key = "LUMISCAPE_TRANSACTION_ID";
    const int id = Preferences::GetInteger(key, 1);
    // The next id is saved before this one is used, so a restart doesn't hand it out again.
    Preferences::SetInteger(key, id + 1);
    Preferences::Save();
    return id;
}
}

void KeptPoints::Add(PointsChangeRequest& change, const std::string& accountNumber)
{
    if (change.Number != 0)
        return;
    std::vector<PointsChangeRequest> all = Read();
    // The caller's own change gets the number and the account too, and needs them to ask for it
    // later.
    change.Number = MakeNumber();
    change.AccountNumber = accountNumber;
    all.push_back(change);
    Write(all);
}

void KeptPoints::Confirm(int number)
{
    std::vector<PointsChangeRequest> all = Read();
    if (std::erase_if(all, [&](const PointsChangeRequest& one) { return one.Number == number; }) > 0)
        Write(all);
}

bool KeptPoints::Has(int number)
{
    return std::ranges::any_of(Read(), [&](const PointsChangeRequest& one) { return one.Number == number; });
}

KeptPoints::Transaction KeptPoints::GetTransaction(int number)
{
    std::vector<PointsChangeRequest> all = Read();
    const auto change = std::ranges::find(all, number, &PointsChangeRequest::Number);
    // A change that isn't kept gets a new id on each call, since there is nowhere to store one.
    if (change == all.end())
        return {std::to_string(TakeTransactionId()), WriteLocalTime()};
    if (change->TransactionId.empty())
    {
        change->TransactionId = std::to_string(TakeTransactionId());
        change->TransactionTime = WriteLocalTime();
        Write(all);
        Preferences::Save(); // first, since a killed game must not send it twice
    }
    return {change->TransactionId, change->TransactionTime};
}

std::vector<PointsChangeRequest> KeptPoints::TakeAll(const std::string& accountNumber)
{
    std::vector<PointsChangeRequest> all = Read();
    const auto isNobodys = [](const PointsChangeRequest& one) { return one.AccountNumber.empty(); };
    if (std::ranges::any_of(all, isNobodys))
    {
        for (PointsChangeRequest& one : all)
            if (isNobodys(one))
                one.AccountNumber = accountNumber;
        Write(all);
    }
    // Only the returned copy is narrowed down; other members' changes stay in the store.
    std::erase_if(all, [&](const PointsChangeRequest& one) { return one.AccountNumber != accountNumber; });
    return all;
}

void KeptPoints::Join(const Preferences::Entries& other)
{
    const auto kept = other.Texts.find(Key);
    if (kept == other.Texts.end())
        return;
    std::vector<PointsChangeRequest> all = Read();
    // A number that is here already keeps its local entry, with the transaction id it may have.
    for (const PointsChangeRequest& one : Read(kept->second))
        if (!std::ranges::count(all, one.Number, &PointsChangeRequest::Number))
            all.push_back(one);
    Write(all);
}
}
