#include "Secrets.h"

#include "Preferences.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/world/Phases.h"

#include <fcntl.h>
#include <fstream>
#include <map>
#include <sstream>
#include <unistd.h>

namespace fs = std::filesystem;

namespace
{
using Entries = std::map<std::string, std::string>;

Entries entries;
fs::path source; // the file that the entries are from

// The player's folder may have changed since the last call.
Entries& Current()
{
    const fs::path& folder = Preferences::GetFolder();
    const fs::path file = folder.empty() ? fs::path() : folder / "secrets.json";
    if (file == source)
        return entries;
    source = file;
    entries.clear();
    if (!fs::exists(file))
        return entries;
    std::ostringstream text;
    text << std::ifstream(file, std::ios::binary).rdbuf();
    if (!Json::Read(text.str(), entries)) // no details: they could quote a token
    {
        Log::Error("{} is damaged and set aside", file.string());
        std::error_code ignored;
        fs::rename(file, file.string() + ".damaged", ignored);
    }
    return entries;
}

bool WriteAll(int file, std::string_view text)
{
    while (!text.empty())
    {
        const ssize_t written = write(file, text.data(), text.size());
        if (written <= 0)
            return false;
        text.remove_prefix(written);
    }
    return fsync(file) == 0;
}

// Readable by nobody else from its first byte on, and never half written.
void Store()
{
    if (source.empty())
        return;
    const std::string draft = source.string() + ".new";
    unlink(draft.c_str());
    const int file = open(draft.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, S_IRUSR | S_IWUSR);
    const bool isWritten = file >= 0 && WriteAll(file, Json::Write(entries));
    if (file >= 0)
        close(file);
    if (!isWritten || rename(draft.c_str(), source.c_str()) != 0)
        Log::Error("{} can't be written", source.string());
}

[[maybe_unused]] const bool forgets = Phases::AddReset(
    []
    {
        entries.clear();
        source.clear();
    });
}

std::string Secrets::Get(const std::string& key)
{
    const Entries& all = Current();
    const auto found = all.find(key);
    return found == all.end() ? "" : found->second;
}

void Secrets::Set(const std::string& key, const std::string& value)
{
    Current()[key] = value;
    Store();
}

void Secrets::Delete(const std::string& key)
{
    if (Current().erase(key))
        Store();
}
