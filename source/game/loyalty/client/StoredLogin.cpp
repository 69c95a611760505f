/*
 * Keeps a refresh token and an account number among the secrets, under names that carry a place
 * number, while the preferences hold just that number. Store takes a place when the preferences
 * have none, Find then answers with an empty string, and Join settles which place stays when two
 * copies of the preferences meet. Read and Forget first take over a token kept in the older way,
 * so that it has a place before it is looked up.
 */
#include "StoredLogin.h"

#include "engine/device/Secrets.h"

namespace
{
const std::string TokenKey = "BREVANTA_REFRESH_TOKEN";
const std::string AccountKey = "LUMISCAPE_ACCOUNT_NUMBER";
const std::string LastPlaceKey = "LUMISCAPE_LAST_LOGIN";

// Where his login stands among the secrets. The preferences that go with the player know only this number.
const std::string PlaceKey = "LOYALTY_LOGIN";

// LastPlaceKey holds the last number handed out, so that a new player's login doesn't overwrite
// another's: an empty record gives place 1, a record of "1" gives 2.
void TakePlace()
{
    if (Preferences::Has(PlaceKey))
        return;
    const std::string last = Secrets::Get(LastPlaceKey);
    const int place = last.empty() ? 1 : std::stoi(last) + 1;
    Secrets::Set(LastPlaceKey, std::to_string(place));
    Preferences::SetInteger(PlaceKey, place);
    Preferences::Save();
}

std::string NameAt(int place, const std::string& key)
{
    // Place 1 keeps the bare key, which is where TakeOverEarlier puts an old token; place 2 gives
    // "BREVANTA_REFRESH_TOKEN_2".
    return place <= 1 ? key : key + "_" + std::to_string(place);
}

void Store(const std::string& key, const std::string& value)
{
    TakePlace();
    Secrets::Set(NameAt(Preferences::GetInteger(PlaceKey), key), value);
}

std::string Find(const std::string& key)
{
    return Preferences::Has(PlaceKey) ? Secrets::Get(NameAt(Preferences::GetInteger(PlaceKey), key)) : "";
}

void Clear(int place)
{
    for (const std::string& key : {TokenKey, AccountKey})
        Secrets::Delete(NameAt(place, key));
}

// Earlier versions kept it among the preferences, and then for the whole device.
void TakeOverEarlier()
{
    if (Preferences::Has(TokenKey))
    {
        if (const std::string old = Preferences::GetText(TokenKey); !old.empty())
            Secrets::Set(TokenKey, old);
        Preferences::Delete(TokenKey);
        Preferences::Save();
    }
    // A token without any place handed out yet gets place 1, whose name is the bare key it already
    // lies under.
    if (Secrets::Get(LastPlaceKey).empty() && !Secrets::Get(TokenKey).empty())
        TakePlace();
}
}

namespace ZQ_Lumiscape
{
std::string StoredLogin::Read()
{
    TakeOverEarlier();
    return Find(TokenKey);
}

void StoredLogin::Keep(const std::string& refreshToken)
{
    Store(TokenKey, refreshToken);
}

std::string StoredLogin::ReadAccountNumber()
{
    return Find(AccountKey);
}

void StoredLogin::KeepAccountNumber(const std::string& accountNumber)
{
    if (ReadAccountNumber() != accountNumber)
        Store(AccountKey, accountNumber);
}

void StoredLogin::Forget()
{
    TakeOverEarlier();
    if (Preferences::Has(PlaceKey))
        Clear(Preferences::GetInteger(PlaceKey));
}

void StoredLogin::Join(const Preferences::Entries& other)
{
    // Equal places must end here, or Clear below would delete the login that both copies share.
    const auto place = other.Integers.find(PlaceKey);
    if (place == other.Integers.end() || place->second == Preferences::GetInteger(PlaceKey))
        return;
    if (Find(TokenKey).empty())
        Preferences::SetInteger(PlaceKey, place->second);
    else
        Clear(place->second);
}
}
