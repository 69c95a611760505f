// How a device that several people use keeps their copies apart.

#include "CopyMark.h"
#include "KeptCopy.h"
#include "NakamaDataManager.h"
#include "NakamaHandler.h"

#include "engine/device/Preferences.h"
#include "game/common/progression/KnowsPlayer.h"
#include "game/shop/purchases/AwaitedOrders.h"
#include "game/shop/purchases/PaidOrders.h"
#include "services/LocalGameServer.h"

#include <algorithm>

namespace QuorvNakama
{
using Common::CopyMark;
using Common::CopyOwner;

// Earlier versions noted whose a copy is by his account alone. Where the server doesn't know that, perhaps the one does that
// came with the game. Else nobody can tell any more, and the copy in use is a guest's.
Task<> NakamaDataManager::FindLogins()
{
    std::vector<std::string> owners = KeptCopy::GetTexts(CopyMark::OWNER_KEY);
    owners.push_back(CopyMark::GetOwner().ToText());
    std::vector<std::string> unknown;
    for (const std::string& text : owners)
        if (const CopyOwner owner(text); !owner.IsGuest() && !owner.HasLogins())
            unknown.push_back(owner.GetAccount());
    if (unknown.empty())
        co_return;

    const ServerSession session = *_hub->GetConnection().Session;
    const auto accounts = co_await _hub->GetConnection().Client->FindAccounts(session, unknown);
    for (const auto& known : {LocalGameServer::Recall(unknown), accounts})
        for (const ServerAccount& account : known)
            NoteOwner(CopyOwner(account));
    const CopyOwner owner = CopyMark::GetOwner();
    if (!owner.HasLogins() && std::ranges::count(unknown, owner.GetAccount()) > 0)
        CopyMark::SetOwner({});
}

void NakamaDataManager::NoteOwner(const CopyOwner& owner)
{
    if (CopyMark::GetOwner().IsSame(owner))
        CopyMark::SetOwner(owner);
    if (std::optional<KeptCopy> kept = KeptCopy::Find(owner))
    {
        kept->SetOwner(owner);
        KeptCopy::Store(*kept);
    }
}

// Whose copy the device holds then. Another named player's has made room for a new game, or for one that a guest has left if
// the account has none yet, unless the device's own account is nobody's: there he plays on with it.
TwoCopies::Player NakamaDataManager::MeetAccount(const StorageObject* remote)
{
    using enum TwoCopies::Player;
    const CopyOwner former = CopyMark::GetOwner();
    if (CopyMark::GetAccount() == GetUserId() && !former.IsGuest())
        return Accounts;
    const CopyOwner owner(*_hub->GetConnection().Account);
    if (!former.IsGuest())
        KeepCopy();
    if (const std::optional<KeptCopy> kept = KeptCopy::Find(owner))
    {
        KeptCopy::Forget(owner);
        if (!IsDeleted(*kept, remote))
            return ReturnCopy(*kept);
        if (!former.IsGuest())
            ChangePlayer({});
        Common::KnowsPlayer::JoinAll(*kept); // what he still waits for is his all the same
        return former.IsGuest() ? Guest : NamedAnother;
    }
    if (IsOwnAccount())
        return Accounts;
    if (former.IsGuest())
        return Guest;
    if (!IsNamed())
        return NamedAnother;
    const std::optional<KeptCopy> guests = remote ? std::nullopt : KeptCopy::TakeGuests();
    ChangePlayer(guests.value_or(KeptCopy()));
    return guests ? Guest : NamedAnother;
}

// For its owner.
void NakamaDataManager::KeepCopy() const
{
    KeptCopy copy = KeptCopy::OfPresentPlayer();
    if (CopyMark::GetAccount() != copy.GetOwner().GetAccount()) // he has signed out since: his account is as he left it
    {
        KeptCopy former = KeptCopy::Find(copy.GetOwner()).value_or(KeptCopy());
        const std::string keys[] = {GetCopy().front().VersionKey, AgreedSumKey, SentSumKey};
        for (const std::string& key : keys)
            copy.Texts[key] = former.Texts[key];
    }
    KeptCopy::Store(copy);
}

std::string NakamaDataManager::GetRecordOf(const KeptCopy& copy) const
{
    const KeptCopy present = KeptCopy::OfPresentPlayer();
    copy.PutBack(); // only to see it
    const std::string record = GetCopy().front().Data;
    present.PutBack();
    return record;
}

// With its account, on another device, where the player has begun anew. Unless he has played on here: that isn't deleted.
bool NakamaDataManager::IsDeleted(KeptCopy kept, const StorageObject* remote) const
{
    return remote && kept.GetOwner().IsSame(CopyOwner(CopyMark::Of(remote->Value).DeletedAccounts)) &&
           kept.Texts[AgreedSumKey] == SumOfRecord(GetRecordOf(kept));
}

// Of a guest's copy and the one that was kept, the further one holds, with the orders and the other games of both. But a guest
// who hasn't signed in came by the device's own account, and may be anybody: then the kept one holds, and his, once he has won
// or bought something, waits for the next newcomer who signs in.
TwoCopies::Player NakamaDataManager::ReturnCopy(KeptCopy kept)
{
    const bool isAccountLost = kept.GetOwner().GetAccount() != GetUserId();
    if (isAccountLost) // then what both had agreed on is old news to the new one, and no more
        kept.Texts[SentSumKey] = std::exchange(kept.Texts[AgreedSumKey], "");
    const CopyOwner owner = CopyMark::GetOwner();
    const KeptCopy present = KeptCopy::OfPresentPlayer();
    const std::string presentRecord = GetCopy().front().Data;
    const std::string record = GetRecordOf(kept);
    const bool hasSignedIn = _hub->AuthenticationService->GetAuthType() != Common::AuthTypes::DEVICE;
    const bool isGuestAhead = owner.IsGuest() && hasSignedIn && CompareWith(record) > 0;
    const bool hasAnything = HasWonLevels() || Common::PaidOrders::HasAny() || Common::AwaitedOrders::HasAny();
    const bool mustWait = owner.IsGuest() && !hasSignedIn && hasAnything;
    if (!isGuestAhead)
    {
        ChangePlayer(kept);
        CopyMark::SetAccount(GetUserId());
        if (!owner.IsSame(kept.GetOwner()))
            OnPlayerExchanged();
    }
    if (mustWait)
        KeptCopy::Store(present);
    else if (owner.IsGuest())
    {
        Common::KnowsPlayer::JoinAll(isGuestAhead ? kept : present);
        AddMissing(isGuestAhead ? record : presentRecord);
    }
    return isGuestAhead && !IsOwnAccount() ? TwoCopies::Player::Guest : TwoCopies::Player::Accounts;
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
