#include "KeptCopy.h"

#include "engine/core/Json.h"
#include "engine/device/Preferences.h"

#include <algorithm>

namespace QuorvNakama
{
namespace
{
std::string GetKey(const std::string& account)
{
    return "COPY_KEPT_" + account;
}
}

std::string KeptCopy::GetData(const std::string& key) const
{
    const auto found = std::ranges::find(Records, key, &Record::Key);
    return found == Records.end() ? "" : found->Data;
}

std::optional<KeptCopy> KeptCopy::Find(const std::string& account)
{
    KeptCopy copy;
    if (!Json::Read(Preferences::GetText(GetKey(account)), copy))
        return {};
    return copy;
}

void KeptCopy::Store(const std::string& account, const KeptCopy& copy)
{
    Preferences::SetText(GetKey(account), Json::Write(copy));
}

void KeptCopy::Forget(const std::string& account)
{
    Preferences::Delete(GetKey(account));
}
}
