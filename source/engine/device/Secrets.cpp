/*
 * Keeps secret texts by key in two JSON files, each with the whole record, a write count and a
 * checksum. Access goes through Current, which reads the files anew when the preferences have
 * moved to another folder. Set and Delete change the record and write both files at once; a file
 * that fails stays outdated and is tried again in the storage phase. Without a folder the secrets
 * stay in memory.
 */
#include "Secrets.h"

#include "Preferences.h"
#include "engine/core/Checksum.h"
#include "engine/core/Files.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/world/Phases.h"

#include <array>
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <map>
#include <sstream>
#include <unistd.h>

namespace fs = std::filesystem;

namespace
{

struct SecretRecord
{
    std::map<std::string, std::string> Entries;
    int Writes = 0; // of two records the higher one is newer
    std::string Sum;
    FIELDS(Entries, Writes, Sum)
};

struct SecretFile
{
    const char* Name;
    // Stays -1 for a file that is absent, damaged or unreadable, which is below the count of any
    // record written here.
    int Writes = -1; // as found
    bool IsOutdated = false;
    bool IsOutOfReach = false; // perhaps sound, so it must not be replaced
};

struct SecretStore
{
    static constexpr int FramesBetweenTries = 30; // while a file can't be stored
    SecretRecord Record;
    fs::path Folder; // where the record is from
    bool IsFailing = false;
    int FramesUntilTry = 0;
} secrets;
std::array<SecretFile, 2> files{{{"secrets.json"}, {"secrets.copy.json"}}}; // each holds everything

// Covers the count, keys and values, but not Sum itself. The map is sorted, so equal content gives
// an equal sum whatever the order of insertion.
std::string SumUp(const SecretRecord& secrets)
{
    Checksum sum;
    sum.Add(std::to_string(secrets.Writes));
    for (const auto& [key, value] : secrets.Entries)
    {
        sum.Add(key);
        sum.Add(value);
    }
    return fmt::format("{:016x}", sum.Get());
}

bool Parse(const std::string& text, SecretRecord& secrets)
{
    if (Json::Read(text, secrets) && !secrets.Sum.empty())
        return secrets.Sum == SumUp(secrets);
    // Only a text that never mentions Sum may pass as a plain map of keys. One that does, yet
    // couldn't be read above, is damaged. A plain map keeps count 0 and so loses to any record
    // that Store has counted.
    secrets = {};
    return text.find("\"Sum\"") == std::string::npos &&
           Json::Read(text, secrets.Entries); // from before there were sums
}

// The newest sound record wins. No details in the log: they could quote a token.
void ReadFiles()
{
    secrets.Record = {};
    int newest = -1;
    for (SecretFile& file : files)
    {
        const fs::path path = secrets.Folder / file.Name;
        file.IsOutOfReach = false;
        file.Writes = -1;
        std::error_code error;
        if (!fs::exists(path, error) && !error)
            continue;
        std::ifstream stream(path, std::ios::binary);
        std::ostringstream text;
        // Inserting an empty buffer would set the fail bit of text, and an empty file would pass
        // for an unreadable one; so it is skipped and left to Parse.
        if (stream && stream.peek() != std::ifstream::traits_type::eof())
            text << stream.rdbuf();
        SecretRecord found;
        if (!stream.is_open() || stream.bad() || text.fail())
        {
            file.IsOutOfReach = true;
            Log::Error("{} can't be read", path.string());
        }
        else if (!Parse(text.str(), found))
        {
            Log::Error("{} is damaged and set aside", path.string());
            Files::SetAside(path);
        }
        else
        {
            file.Writes = found.Writes;
            if (found.Writes > newest)
                secrets.Record = std::move(found);
            newest = std::max(newest, file.Writes);
        }
    }
    // With no sound record and one file out of reach, neither file may be written: the record in
    // memory may lack what that file holds.
    const bool isOutOfReach = newest < 0 && std::ranges::any_of(files, &SecretFile::IsOutOfReach);
    for (SecretFile& file : files)
    {
        // With counts 5 and 4 the second file is outdated. Two absent files both equal the newest,
        // -1, so merely looking into an empty folder writes nothing.
        file.IsOutdated = file.Writes != newest;
        file.IsOutOfReach = file.IsOutOfReach || isOutOfReach;
    }
}

bool WriteAll(int file, std::string_view text)
{
    while (!text.empty())
    {
        // write may take only a part of the text, so the loop goes on with the rest.
        const ssize_t written = write(file, text.data(), text.size());
        if (written <= 0)
            return false;
        text.remove_prefix(written);
    }
    return fsync(file) == 0;
}

// Readable by nobody else from its first byte on, and never half written.
bool WriteFile(const fs::path& path, std::string_view text)
{
    const std::string draft = path.string() + ".new";
    // A draft left by a killed process would make O_EXCL refuse. The draft must be a new file,
    // because the mode given to open counts only at creation.
    unlink(draft.c_str());
    const int file = open(draft.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, S_IRUSR | S_IWUSR);
    const bool isWritten = file >= 0 && WriteAll(file, text);
    if (file >= 0)
        close(file);
    // The text is on the disk by now, and rename swaps the files in one step; after a failure the
    // old file is still there.
    if (isWritten && rename(draft.c_str(), path.c_str()) == 0)
        return true;
    unlink(draft.c_str());
    return false;
}

void StoreOutdated()
{
    const auto waits = [](const SecretFile& file) { return file.IsOutdated && !file.IsOutOfReach; };
    if (secrets.Folder.empty() || std::ranges::none_of(files, waits))
        return;
    // The sum must follow the last change of Writes and Entries and precede the JSON text, or
    // Parse would reject the file.
    secrets.Record.Sum = SumUp(secrets.Record);
    const std::string text = Json::Write(secrets.Record);
    bool hasFailed = false;
    for (SecretFile& file : files)
        if (waits(file))
        {
            file.IsOutdated = !WriteFile(secrets.Folder / file.Name, text);
            hasFailed = hasFailed || file.IsOutdated;
        }
    if (hasFailed && !secrets.IsFailing)
        Log::Error("The secrets in {} can't be written", secrets.Folder.string());
    secrets.IsFailing = hasFailed;
    secrets.FramesUntilTry = secrets.FramesBetweenTries;
}

// The player's folder may have changed since the last call.
std::map<std::string, std::string>& Current()
{
    if (secrets.Folder.native() == Preferences::GetFolder())
        return secrets.Record.Entries;
    // ReadFiles builds its paths from Folder, so that is set first. The old record is dropped:
    // secrets set without a folder don't move into one opened later.
    secrets.Folder = Preferences::GetFolder();
    secrets.IsFailing = false;
    secrets.Record = {};
    if (!secrets.Folder.empty())
        ReadFiles();
    StoreOutdated();
    return secrets.Record.Entries;
}

void Store()
{
    ++secrets.Record.Writes;
    for (SecretFile& file : files)
        file.IsOutdated = true;
    StoreOutdated();
}

AT_START(Phases::Add(Phase::Storage,
                     []
                     {
                         if (secrets.IsFailing && --secrets.FramesUntilTry <= 0)
                             StoreOutdated();
                     }));
AT_START(Phases::AddReset(
    []
    {
        // Clearing the folder as well makes the next access read the files again, even if the same
        // folder is opened.
        secrets.Record = {};
        secrets.Folder.clear();
        secrets.IsFailing = false;
    }));
}

std::string Secrets::Get(const std::string& key)
{
    const auto& all = Current();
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
