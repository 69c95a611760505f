#include "StoredLogin.h"

#include "engine/device/Preferences.h"
#include "engine/device/Secrets.h"

namespace
{
const std::string Key = "BREVANTA_REFRESH_TOKEN";
const std::string AccountKey = "LUMISCAPE_ACCOUNT_NUMBER";
}

namespace ZQ_Lumiscape
{
std::string StoredLogin::Read()
{
    // Earlier versions kept it among the preferences.
    if (Preferences::Has(Key))
    {
        if (const std::string old = Preferences::GetText(Key); !old.empty())
            Secrets::Set(Key, old);
        Preferences::Delete(Key);
        Preferences::Save();
    }
    return Secrets::Get(Key);
}

void StoredLogin::Keep(const std::string& refreshToken)
{
    Secrets::Set(Key, refreshToken);
}

std::string StoredLogin::ReadAccountNumber()
{
    return Secrets::Get(AccountKey);
}

void StoredLogin::KeepAccountNumber(const std::string& accountNumber)
{
    if (ReadAccountNumber() != accountNumber)
        Secrets::Set(AccountKey, accountNumber);
}

void StoredLogin::Forget()
{
    Read();
    Secrets::Delete(Key);
    Secrets::Delete(AccountKey);
}
}
