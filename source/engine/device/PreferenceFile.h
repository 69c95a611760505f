#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <variant>

struct sqlite3;

using PreferenceValue = std::variant<int, float, std::string>;

struct PreferenceRecord
{
    std::map<std::string, PreferenceValue, std::less<>> Values;
    std::int64_t Writes = 0; // how often it was stored: of two records the higher one is newer
};

// One of the files that hold the preferences. Each write is a transaction and leaves a checksum of the whole record.
class PreferenceFile
{
public:
    enum class Condition
    {
        Absent,
        Sound,
        Damaged,   // what could still be read is in the record
        Unreadable // perhaps sound, but out of reach
    };

    enum class Role
    {
        Main,
        Copy // doesn't wait for the disk
    };

    explicit PreferenceFile(std::filesystem::path path, Role role = Role::Copy);
    ~PreferenceFile();
    PreferenceFile(const PreferenceFile&) = delete;
    PreferenceFile& operator=(const PreferenceFile&) = delete;

    // Also where nothing can be written, or while another program locks the file.
    Condition Read(PreferenceRecord& record);
    // Of the record only what changed since the last write, unless that one failed. False when it can't be stored.
    bool Write(const PreferenceRecord& record, const std::set<std::string>& changed);
    void MarkOutdated() { _isOutdated = true; }
    bool IsOutdated() const { return _isOutdated; } // the next write stores the whole record

private:
    std::filesystem::path _path;
    Role _role;
    sqlite3* _database = nullptr;
    bool _isDamaged = false;
    bool _isOutdated = false;
    bool _isFailing = false; // and was logged

    void Connect();
    void Disconnect();
    Condition ReadFromCopy(PreferenceRecord& record) const;
    void Replace(const PreferenceRecord& record);
};
