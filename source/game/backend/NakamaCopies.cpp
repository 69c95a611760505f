// How a device that several people use keeps their copies apart.

#include "CopyMark.h"
#include "KeptCopy.h"
#include "NakamaDataManager.h"
#include "NakamaHandler.h"

#include "game/common/progression/KnowsPlayer.h"

namespace QuorvNakama
{
using Common::CopyMark;

// The server may have lost his account, or be another one than before. Then the copy is a guest's.
Task<> NakamaDataManager::ForgetLostOwner()
{
    const std::string owner = CopyMark::GetOwner();
    const ServerSession session = *_hub->GetConnection().Session;
    if (owner.empty() || owner == session.UserId)
        co_return;
    const bool isKnown = co_await _hub->GetConnection().Client->HasAccount(session, owner);
    if (!isKnown && CopyMark::GetOwner() == owner)
        CopyMark::SetOwner("");
}

// Whose copy the device holds then. Another named player's has made room for a new game, unless the device's own account is
// nobody's: there he plays on with it.
TwoCopies::Player NakamaDataManager::MeetAccount()
{
    using enum TwoCopies::Player;
    const std::string account = GetUserId();
    if (CopyMark::GetAccount() == account)
        return Accounts;
    const std::string owner = CopyMark::GetOwner();
    if (!owner.empty())
        KeepCopyFor(owner);
    if (const std::optional<KeptCopy> kept = KeptCopy::Find(account))
    {
        KeptCopy::Forget(account);
        return ReturnCopy(*kept);
    }
    if (IsOwnAccount())
        return Accounts;
    if (owner.empty())
        return Guest;
    if (IsNamed())
        ChangePlayer({});
    return NamedAnother;
}

void NakamaDataManager::KeepCopyFor(const std::string& account) const
{
    KeptCopy copy = KeptCopy::OfPresentPlayer();
    if (CopyMark::GetAccount() != account) // he has signed out since: his account is as it was when he left it
    {
        KeptCopy former = KeptCopy::Find(account).value_or(KeptCopy());
        const std::string keys[] = {GetCopy().front().VersionKey, AgreedSumKey, SentSumKey};
        for (const std::string& key : keys)
            copy.Texts[key] = former.Texts[key];
    }
    KeptCopy::Store(account, copy);
}

// Of a guest's copy and the one that was kept, the further one holds, with the orders of both.
TwoCopies::Player NakamaDataManager::ReturnCopy(const KeptCopy& kept)
{
    const bool isGuestHere = CopyMark::GetOwner().empty();
    const KeptCopy present = KeptCopy::OfPresentPlayer();
    const std::string presentRecord = GetCopy().front().Data;
    kept.PutBack(); // only to see its record
    const std::string record = GetCopy().front().Data;
    present.PutBack();
    const bool isGuestAhead = isGuestHere && CompareWith(record) > 0;
    if (!isGuestAhead)
    {
        ChangePlayer(kept);
        CopyMark::SetAccount(GetUserId());
    }
    if (isGuestHere)
    {
        Common::KnowsPlayer::JoinAll(isGuestAhead ? kept : present);
        PayMissingOrders(isGuestAhead ? record : presentRecord);
    }
    return isGuestAhead ? TwoCopies::Player::Guest : TwoCopies::Player::Accounts;
}

// Without a copy he is a new one.
void NakamaDataManager::ChangePlayer(const KeptCopy& copy)
{
    copy.PutBack();
    _changeTime.reset();
    Common::KnowsPlayer::TellAll();
    const Infos infos = GetCopy();
    for (const Info& info : infos)
        if (info.SubscriberKey != infos.front().SubscriberKey)
            Take(info, info.Data);
}
}
