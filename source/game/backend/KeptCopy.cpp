/*
 * Keeps the games of players who aren't playing now, all in one preference that holds a map of
 * copies. Each call reads the whole map, and those that change it write it back, so nothing is
 * held in memory between calls. Owners are matched by any name they share, not by the map's key,
 * which only has to be free.
 */
#include "KeptCopy.h"

#include "CopyMark.h"
#include "NakamaConstants.h"

#include "engine/core/Json.h"

#include <algorithm>
#include <map>

namespace QuorvNakama
{
namespace
{
// These stay with the device, and all that begins like them. Everything else goes with its player.
constexpr std::string_view ofDevice[] = {"PLAYER_UDID",
                                         "ALREADY_INSTALLED",
                                         "FIRST_LAUNCH_DATE",
                                         "IAP_STORE_VISITED",
                                         "NOTIFICATIONS_ENABLED",
                                         "LocationData",
                                         "MusicMuted",
                                         "SFXMuted",
                                         "HapticMuted",
                                         "HINTS_ENABLED",
                                         "LUMISCAPE_TRANSACTION_ID",
                                         "PAID_TRANSACTIONS",
                                         "ORDERS_OF_NOBODY",
                                         KeptCopy::AllKey};
// These too, until an account is deleted there: the way to it, and what was agreed to.
constexpr std::string_view ofAccount[] = {"ACCEPTED_TOS", "Nakama", "APPLE_", "AccountDeletionStatus", "COPY_ACCOUNT"};

// AllKey has to be among these: otherwise each copy would contain all the kept ones, and PutBack
// would wipe out those who wait.
bool IsOfDevice(const std::string& key)
{
    return std::ranges::any_of(ofDevice, [&](std::string_view name) { return key.starts_with(name); });
}

// The copy's name, number and owner go with the player, but COPY_ACCOUNT doesn't: PutBack leaves
// it as it is.
bool IsOfPlayer(const std::string& key)
{
    return !IsOfDevice(key) &&
           std::ranges::none_of(ofAccount, [&](std::string_view name) { return key.starts_with(name); });
}

std::map<std::string, KeptCopy> ReadAll()
{
    std::map<std::string, KeptCopy> copies;
    Json::Read(Preferences::GetText(KeptCopy::AllKey), copies);
    return copies;
}

void WriteAll(const std::map<std::string, KeptCopy>& copies)
{
    if (copies.empty())
        return Preferences::Delete(KeptCopy::AllKey);
    Preferences::SetText(KeptCopy::AllKey, Json::Write(copies));
}

auto IsOf(const Common::CopyOwner& owner)
{
    // Holds the owner by reference, so the owner must outlive the search. A guest matches nobody,
    // not even another guest.
    return [&owner](const auto& entry) { return entry.second.GetOwner().IsSame(owner); };
}
}

KeptCopy KeptCopy::OfPresentPlayer()
{
    return {Preferences::GetAll(&IsOfPlayer)};
}

void KeptCopy::PutBack() const
{
    // The same filter as in OfPresentPlayer: what one takes, the other clears and fills, so
    // nothing of the former player is left among his successor's data.
    Preferences::Replace(&IsOfPlayer, *this);
}

// His other devices still have the game: the one that he begins now tells them that it is deleted.
void KeptCopy::DeletePresentPlayer()
{
    // Read before Replace, which clears DELETED_KEY too. The list grows by one account each time,
    // with a space before it.
    const std::string deleted = Preferences::GetText(Common::CopyMark::DELETED_KEY) + " " +
                                Preferences::GetText(NakamaConstants::DeletionAskedKey);
    // Has to come before Replace: without OWNER_KEY the owner would read as a guest, and his kept
    // copy would stay.
    Forget(Common::CopyMark::GetOwner());
    Preferences::Replace([](const std::string& key) { return !IsOfDevice(key); }, {});
    Preferences::SetText(Common::CopyMark::DELETED_KEY, deleted);
    Common::CopyMark::SetOwner({}); // else it looks like a copy of an earlier version, whose owner is guessed
}

Common::CopyOwner KeptCopy::GetOwner() const
{
    const auto owner = Texts.find(Common::CopyMark::OWNER_KEY);
    // A copy without an owner's entry counts as a guest's.
    return owner == Texts.end() ? Common::CopyOwner() : Common::CopyOwner(owner->second);
}

void KeptCopy::SetOwner(const Common::CopyOwner& owner)
{
    Texts[Common::CopyMark::OWNER_KEY] = owner.ToText();
}

std::optional<KeptCopy> KeptCopy::Find(const Common::CopyOwner& owner)
{
    auto copies = ReadAll();
    const auto found = std::ranges::find_if(copies, IsOf(owner));
    return found == copies.end() ? std::nullopt : std::optional(std::move(found->second));
}

std::vector<std::string> KeptCopy::GetTexts(const std::string& key)
{
    std::vector<std::string> texts;
    for (const auto& [account, copy] : ReadAll())
        if (const auto text = copy.Texts.find(key); text != copy.Texts.end())
            texts.push_back(text->second);
    return texts;
}

bool KeptCopy::ChangeText(const std::string& key, const std::function<bool(std::string&)>& change)
{
    auto copies = ReadAll();
    // Only a true answer is written back, with the whole map; what `change` does to a text before
    // it answers false is lost.
    for (auto& [account, copy] : copies)
        if (const auto text = copy.Texts.find(key); text != copy.Texts.end() && change(text->second))
        {
            WriteAll(copies);
            return true;
        }
    return false;
}

void KeptCopy::Store(const KeptCopy& copy)
{
    auto copies = ReadAll();
    const Common::CopyOwner owner = copy.GetOwner();
    // Removes a named owner's former copy even if it lies under another account's key, as when
    // only a login is the same. Guests' copies stay, since they match nobody.
    std::erase_if(copies, IsOf(owner));
    std::string place = owner.GetAccount();
    // Guests have no account, so the first gets the key "", the next "+", then "++".
    while (owner.IsGuest() && copies.contains(place)) // several may wait
        place += '+';
    copies[place] = copy;
    WriteAll(copies);
}

std::optional<KeptCopy> KeptCopy::TakeGuests()
{
    auto copies = ReadAll();
    // The first by key, not by time: once "" has been taken, a newer guest may get that place, and
    // then comes before the one at "+".
    const auto first =
        std::ranges::find_if(copies, [](const auto& entry) { return entry.second.GetOwner().IsGuest(); });
    if (first == copies.end())
        return {};
    // The extracted node keeps the copy alive outside the map, which is written without it before
    // the caller gets it.
    const auto taken = copies.extract(first);
    WriteAll(copies);
    return taken.mapped();
}

void KeptCopy::Forget(const Common::CopyOwner& owner)
{
    auto copies = ReadAll();
    if (std::erase_if(copies, IsOf(owner)) != 0)
        WriteAll(copies);
}
}
