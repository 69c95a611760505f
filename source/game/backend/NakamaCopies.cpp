// How a device that several people use keeps their copies apart.

#include "CopyMark.h"
#include "KeptCopy.h"
#include "NakamaDataManager.h"

#include "engine/device/Preferences.h"

namespace QuorvNakama
{
using Common::CopyMark;

// Whose copy the device holds then. Another named player's has made room for a new game, unless the device's own account is
// nobody's: there he plays on with it.
TwoCopies::Player NakamaDataManager::MeetAccount()
{
    using enum TwoCopies::Player;
    if (IsOwnAccount())
        return Accounts;
    const std::string owner = CopyMark::GetOwner();
    if (!owner.empty())
        KeepCopyFor(owner);
    const std::string account = GetUserId();
    if (const std::optional<KeptCopy> kept = KeptCopy::Find(account))
    {
        ReturnCopy(*kept);
        KeptCopy::Forget(account);
        return Accounts;
    }
    if (owner.empty())
        return Guest;
    if (IsNamed())
        BeginNewPlayer();
    return NamedAnother;
}

void NakamaDataManager::KeepCopyFor(const std::string& account) const
{
    KeptCopy kept;
    const Infos copy = GetCopy();
    for (const Info& info : copy)
        kept.Records.push_back({info.Key, info.Data});
    kept.OtherProgress = GetOtherProgress();
    kept.ChangeTime = Preferences::GetText(GetUpdateTimeKey(copy.front()));
    if (CopyMark::GetAccount() == account)
    {
        kept.Version = GetVersion(copy.front());
        kept.AgreedSum = Preferences::GetText(AgreedSumKey);
    }
    else if (const std::optional<KeptCopy> former = KeptCopy::Find(account)) // he has signed out since
    {
        kept.Version = former->Version;
        kept.AgreedSum = former->AgreedSum;
    }
    KeptCopy::Store(account, kept);
}

void NakamaDataManager::ReturnCopy(const KeptCopy& kept)
{
    BeginNewPlayer();
    const Infos copy = GetCopy();
    for (const Info& info : copy)
        Take(info, kept.GetData(info.Key));
    SetOtherProgress(kept.OtherProgress);
    Preferences::SetText(AgreedSumKey, kept.AgreedSum);
    Preferences::Delete(SentSumKey);
    Preferences::SetText(GetUpdateTimeKey(copy.front()), kept.ChangeTime);
    SetVersion(copy.front(), kept.Version);
    CopyMark::SetAccount(GetUserId());
}

void NakamaDataManager::BeginNewPlayer()
{
    const Infos copy = GetCopy();
    ForgetPlayer();
    for (const Info& info : copy)
        if (info.SubscriberKey != copy.front().SubscriberKey)
            Take(info, "");
    SetOtherProgress("");
    Preferences::Delete(GetUpdateTimeKey(copy.front()));
    _changeTime.reset();
}
}
