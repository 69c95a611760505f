/*
 * Keeps keyed values in memory and stores them in two files in the player's folder. Getters and
 * setters work on the record alone; setters also note each changed key, and once a frame Save can
 * hand the record and those keys to both files. Open locks the folder, reads both files, keeps one
 * record and lets Save bring the other file up to date. Without files, Save merely forgets the
 * noted keys.
 */
#include "Preferences.h"

#include "PreferenceFile.h"
#include "engine/core/Log.h"
#include "engine/world/Phases.h"

#include <cerrno>
#include <fcntl.h>
#include <filesystem>
#include <optional>
#include <sys/file.h>
#include <unistd.h>

namespace
{
constexpr int FramesBetweenTries = 30; // while a file can't be stored

PreferenceRecord record;
std::set<std::string> changed; // keys that the files don't know yet; a key without value was deleted
std::uint64_t changes = 0;
std::string folder;
int folderLock = -1;
std::optional<PreferenceFile> mainFile; // written first
std::optional<PreferenceFile> copyFile;
Preferences::Damage damage = Preferences::Damage::None;
bool isFailing = false; // neither file could be written
int framesUntilTry = 0;

void NoteChange(const std::string& key)
{
    changed.insert(key);
    ++changes;
}

// A value of another type counts as missing: for what SetInteger stored, GetReal gives its
// fallback, without conversion.
template <class T>
T Get(const std::string& key, const T& fallback)
{
    const auto found = record.Values.find(key);
    const T* value = found == record.Values.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : fallback;
}

void Set(const std::string& key, PreferenceValue value)
{
    // An equal value is no change, so setting the same one every frame causes no write. The
    // integer 1 and the real 1 differ, though, because their types do.
    const auto [place, isNew] = record.Values.try_emplace(key, value);
    if (!isNew && place->second == value)
        return;
    place->second = std::move(value);
    NoteChange(key);
}

// Others need not know what the player owns, types and buys. A folder that everybody shares stays as it is.
void KeepForOwner(const std::filesystem::path& path)
{
    using enum std::filesystem::perms;
    std::error_code error;
    const auto rights = std::filesystem::status(path, error).permissions();
    if (!error && (rights & sticky_bit) == none && (rights & (group_all | others_all)) != none)
        std::filesystem::permissions(path, group_all | others_all, std::filesystem::perm_options::remove, error);
    if (error)
        Log::Warning("{} can't be closed to others: {}", path.string(), error.message());
}

// The lock ends with the process, however that ends.
bool LockFolder(const std::string& path)
{
    folderLock = open(path.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    // Only a lock that another holds gives false. Where the folder can't be opened, or flock fails
    // for another reason, the game goes on without a lock.
    return folderLock < 0 || flock(folderLock, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

void UnlockFolder()
{
    if (folderLock >= 0)
        close(std::exchange(folderLock, -1));
}

// The newest sound record, else the one of which more is left. False when files are there that can't be read: they may
// be sound, so they must not be replaced.
bool ReadRecord()
{
    using Condition = PreferenceFile::Condition;
    PreferenceRecord copy;
    const Condition ofMain = mainFile->Read(record);
    const Condition ofCopy = copyFile->Read(copy);
    const bool isMainSound = ofMain == Condition::Sound;
    const bool isCopySound = ofCopy == Condition::Sound;
    // If both are sound, the higher count wins: 8 writes in the copy beat 7 in the main file, and
    // equal counts leave the main file's record. If neither is sound, more entries win.
    const bool usesCopy = isMainSound == isCopySound
                              ? (isMainSound ? copy.Writes > record.Writes : copy.Values.size() > record.Values.size())
                              : isCopySound;
    // The file that wasn't chosen needs the whole record, as the keys changed from now on wouldn't
    // make up the difference.
    if (copy.Writes != record.Writes || ofMain != ofCopy)
        (usesCopy ? mainFile : copyFile)->MarkOutdated();
    if (usesCopy)
        record = std::move(copy);

    const bool isDamaged = ofMain == Condition::Damaged || ofCopy == Condition::Damaged;
    if (isMainSound || isCopySound)
    {
        const bool isMended = usesCopy && (ofMain == Condition::Damaged || ofMain == Condition::Absent);
        damage = isMended ? Preferences::Damage::Mended : Preferences::Damage::None;
        if (isMended)
            Log::Warning("The preferences were restored from their copy");
        return true;
    }
    record.Writes = 0; // not to be trusted
    if (isDamaged)
    {
        damage = Preferences::Damage::Lost;
        Log::Error("Of the preferences {} entries could be saved", record.Values.size());
    }
    return ofMain != Condition::Unreadable && ofCopy != Condition::Unreadable;
}

// New changes are stored in the same frame unless both files failed last time. Otherwise the
// countdown decides, which also gives a single outdated file its next try.
void StoreFrame()
{
    const bool isUrgent = !changed.empty() && !isFailing;
    if (isUrgent || --framesUntilTry <= 0)
        Preferences::Save();
}

AT_START(Phases::Add(Phase::Storage, &StoreFrame));
AT_START(Phases::AddReset(&Preferences::Close));
}

// Closing first stores what the former folder still lacks. The lock must be held before either
// file is opened.
bool Preferences::Open(const std::string& playerFolder)
{
    Close();
    std::error_code ignored;
    std::filesystem::create_directories(playerFolder, ignored);
    KeepForOwner(playerFolder);
    if (!LockFolder(playerFolder))
    {
        UnlockFolder();
        return false;
    }
    folder = playerFolder;
    mainFile.emplace(folder + "/preferences.db", PreferenceFile::Role::Main);
    copyFile.emplace(folder + "/preferences.copy.db");
    if (!ReadRecord())
    {
        Log::Error("The preferences in {} are out of reach: nothing will be stored", folder);
        mainFile.reset();
        copyFile.reset();
        isFailing = true;
    }
    // No key has changed yet, so this writes only if a file is outdated, such as a copy that was
    // missing.
    Save();
    return true;
}

// The order matters: Save needs the files, and they must be gone before the lock is, or another
// game could open them while they are still in use.
void Preferences::Close()
{
    Save();
    mainFile.reset();
    copyFile.reset();
    UnlockFolder();
    record = {};
    changed.clear();
    folder.clear();
    damage = Damage::None;
    isFailing = false;
}

void Preferences::Save()
{
    if (!mainFile)
        return changed.clear();
    if (changed.empty() && !mainFile->IsOutdated() && !copyFile->IsOutdated())
        return;
    // Raised before both writes, so that the two files agree: from 4 to 5, however many keys
    // changed. Merely bringing an outdated file up to date keeps the number.
    if (!changed.empty())
        ++record.Writes;
    // Both calls come before their results are joined: inside one condition, success of the main
    // file would skip the copy.
    const bool isMainStored = mainFile->Write(record, changed);
    const bool isCopyStored = copyFile->Write(record, changed);
    if (isMainStored || isCopyStored)
        changed.clear(); // a file that failed gets everything next time
    const bool hasFailed = !isMainStored && !isCopyStored;
    if (hasFailed && !isFailing)
        Log::Error("The preferences can't be stored");
    isFailing = hasFailed;
    framesUntilTry = FramesBetweenTries;
}

std::uint64_t Preferences::CountChanges()
{
    return changes;
}

Preferences::Damage Preferences::GetDamage()
{
    return damage;
}

bool Preferences::IsStoring()
{
    return !isFailing;
}

bool Preferences::MayStore()
{
    const auto isClosed = [](const std::string& path)
    { return access(path.c_str(), R_OK | W_OK) != 0 && errno != ENOENT; };
    // Where the folder couldn't be made, it depends on the one that it would lie in.
    std::filesystem::path place = folder;
    // With /a/b/c of which only /a exists, this climbs from c over b to /a. The root has no
    // relative part and ends the climb.
    while (access(place.c_str(), F_OK) != 0 && errno == ENOENT && place.has_relative_path())
        place = place.parent_path();
    return !isClosed(place) && !isClosed(folder + "/preferences.db") && !isClosed(folder + "/preferences.copy.db");
}

const std::string& Preferences::GetFolder()
{
    return folder;
}

int Preferences::GetInteger(const std::string& key, int fallback)
{
    return Get(key, fallback);
}

float Preferences::GetReal(const std::string& key, float fallback)
{
    return Get(key, fallback);
}

std::string Preferences::GetText(const std::string& key, const std::string& fallback)
{
    return Get(key, fallback);
}

void Preferences::SetInteger(const std::string& key, int value)
{
    Set(key, value);
}

void Preferences::SetReal(const std::string& key, float value)
{
    Set(key, value);
}

void Preferences::SetText(const std::string& key, const std::string& value)
{
    Set(key, value);
}

bool Preferences::Has(const std::string& key)
{
    return record.Values.contains(key);
}

void Preferences::Delete(const std::string& key)
{
    if (record.Values.erase(key))
        NoteChange(key);
}

void Preferences::DeleteAll()
{
    Replace([](const std::string&) { return true; }, {});
}

Preferences::Entries Preferences::GetAll(KeyFilter isMeant)
{
    Entries entries;
    // The last branch takes texts, the only type left; a further type in PreferenceValue would
    // make std::get throw here.
    for (const auto& [key, value] : record.Values)
        if (!isMeant(key))
            continue;
        else if (const int* const integer = std::get_if<int>(&value))
            entries.Integers[key] = *integer;
        else if (const float* const real = std::get_if<float>(&value))
            entries.Reals[key] = *real;
        else
            entries.Texts[key] = std::get<std::string>(value);
    return entries;
}

// A key given under several types ends as the last one added: text wins over real, real over
// integer. A key that returns with its old value still counts as changed, as it was erased first.
void Preferences::Replace(KeyFilter isMeant, const Entries& entries)
{
    std::erase_if(record.Values,
                  [&](const auto& entry)
                  {
                      const bool isGone = isMeant(entry.first);
                      if (isGone)
                          NoteChange(entry.first);
                      return isGone;
                  });
    const auto add = [](const auto& values)
    {
        for (const auto& [key, value] : values)
            Set(key, value);
    };
    add(entries.Integers);
    add(entries.Reals);
    add(entries.Texts);
}
