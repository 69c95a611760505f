#include "KeptCopy.h"

#include "engine/core/Json.h"
#include "engine/device/Preferences.h"

#include <algorithm>
#include <map>

namespace QuorvNakama
{
namespace
{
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
}

std::string KeptCopy::GetData(const std::string& key) const
{
    const auto found = std::ranges::find(Records, key, &Record::Key);
    return found == Records.end() ? "" : found->Data;
}

std::optional<KeptCopy> KeptCopy::Find(const std::string& account)
{
    auto copies = ReadAll();
    const auto found = copies.find(account);
    return found == copies.end() ? std::nullopt : std::optional(std::move(found->second));
}

void KeptCopy::Store(const std::string& account, const KeptCopy& copy)
{
    auto copies = ReadAll();
    copies[account] = copy;
    WriteAll(copies);
}

void KeptCopy::Forget(const std::string& account)
{
    auto copies = ReadAll();
    if (copies.erase(account))
        WriteAll(copies);
}
}
