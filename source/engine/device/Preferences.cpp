#include "Preferences.h"

#include "engine/core/Log.h"
#include "engine/world/Phases.h"

#include <map>
#include <set>
#include <sqlite3.h>
#include <variant>

namespace fs = std::filesystem;

namespace
{
using Value = std::variant<int, float, std::string>;

std::map<std::string, Value, std::less<>> values;
std::set<std::string> changed; // keys that the file doesn't know yet; a key without value was deleted
fs::path folder;
sqlite3* database = nullptr;
bool isFailing = false; // one log line for a full disk, not one a frame

[[noreturn]] void Fail()
{
    throw std::runtime_error(sqlite3_errmsg(database));
}

void Run(const char* sql)
{
    if (sqlite3_exec(database, sql, nullptr, nullptr, nullptr) != SQLITE_OK)
        Fail();
}

class Statement
{
public:
    explicit Statement(const char* sql)
    {
        if (sqlite3_prepare_v2(database, sql, -1, &_statement, nullptr) != SQLITE_OK)
            Fail();
    }
    ~Statement() { sqlite3_finalize(_statement); }
    Statement(const Statement&) = delete;
    Statement& operator=(const Statement&) = delete;

    void Bind(int place, int value) { sqlite3_bind_int(_statement, place, value); }
    void Bind(int place, float value) { sqlite3_bind_double(_statement, place, value); }
    void Bind(int place, const std::string& text)
    {
        sqlite3_bind_text(_statement, place, text.data(), static_cast<int>(text.size()), SQLITE_TRANSIENT);
    }
    bool Next() // the next row, if there is one
    {
        const int result = sqlite3_step(_statement);
        if (result != SQLITE_ROW && result != SQLITE_DONE)
            Fail();
        return result == SQLITE_ROW;
    }
    void Again() { sqlite3_reset(_statement); }
    std::string GetText(int column) const
    {
        const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(_statement, column));
        return text ? std::string(text, sqlite3_column_bytes(_statement, column)) : std::string();
    }
    Value GetValue(int column) const
    {
        switch (sqlite3_column_type(_statement, column))
        {
        case SQLITE_INTEGER: return sqlite3_column_int(_statement, column);
        case SQLITE_FLOAT: return static_cast<float>(sqlite3_column_double(_statement, column));
        default: return GetText(column);
        }
    }

private:
    sqlite3_stmt* _statement = nullptr;
};

void CloseFile()
{
    sqlite3_close(database);
    database = nullptr;
}

// Throws when the file can't be read.
void Load(const fs::path& file)
{
    if (sqlite3_open(file.c_str(), &database) != SQLITE_OK)
        Fail();
    sqlite3_busy_timeout(database, 2000);
    // In this mode a commit survives the death of the process without waiting for the disk.
    Run("PRAGMA journal_mode=WAL; PRAGMA synchronous=NORMAL;"
        "CREATE TABLE IF NOT EXISTS preferences (key TEXT PRIMARY KEY, value) WITHOUT ROWID");
    Statement check("PRAGMA quick_check(1)");
    if (check.Next() && check.GetText(0) != "ok")
        throw std::runtime_error(check.GetText(0));

    Statement all("SELECT key, value FROM preferences");
    while (all.Next())
        values[all.GetText(0)] = all.GetValue(1);
}

bool IsDamaged()
{
    const int code = sqlite3_errcode(database);
    return code != SQLITE_CANTOPEN && code != SQLITE_BUSY && code != SQLITE_READONLY && code != SQLITE_PERM &&
           code != SQLITE_IOERR && code != SQLITE_FULL && code != SQLITE_NOMEM;
}

void SetAside(const fs::path& file)
{
    std::error_code ignored;
    for (const char* part : {"", "-wal", "-shm"})
        fs::rename(file.string() + part, file.string() + ".damaged" + part, ignored);
}

template <class T>
T Get(const std::string& key, const T& fallback)
{
    const auto found = values.find(key);
    const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : fallback;
}

void Set(const std::string& key, Value value)
{
    const auto [place, isNew] = values.try_emplace(key, value);
    if (!isNew && place->second == value)
        return;
    place->second = std::move(value);
    changed.insert(key);
}

void WriteChanges()
{
    Run("BEGIN IMMEDIATE");
    Statement write("INSERT OR REPLACE INTO preferences VALUES (?, ?)");
    Statement remove("DELETE FROM preferences WHERE key = ?");
    for (const std::string& key : changed)
    {
        const auto found = values.find(key);
        Statement& statement = found == values.end() ? remove : write;
        statement.Bind(1, key);
        if (found != values.end())
            std::visit([&](const auto& value) { statement.Bind(2, value); }, found->second);
        statement.Next();
        statement.Again();
    }
    Run("COMMIT");
}

[[maybe_unused]] const bool stores = Phases::Add(Phase::Storage, &Preferences::Save);
[[maybe_unused]] const bool forgets = Phases::AddReset(&Preferences::Close);
}

bool Preferences::Open(const fs::path& playerFolder)
{
    Close();
    const fs::path file = playerFolder / "preferences.db";
    for (const bool isSecondTry : {false, true})
        try
        {
            fs::create_directories(playerFolder);
            Load(file);
            folder = playerFolder;
            return true;
        }
        catch (const std::exception& error)
        {
            const bool startsAnew = database && IsDamaged() && !isSecondTry;
            Log::Error("The preferences in {} can't be read{}: {}", file.string(),
                       startsAnew ? " and are set aside" : "", error.what());
            CloseFile();
            values.clear();
            if (!startsAnew)
                return false;
            SetAside(file);
        }
    return false;
}

void Preferences::Close()
{
    Save();
    CloseFile();
    values.clear();
    changed.clear();
    folder.clear();
    isFailing = false;
}

void Preferences::Save()
{
    if (changed.empty())
        return;
    if (!database)
        return changed.clear();
    try
    {
        WriteChanges();
        changed.clear();
        isFailing = false;
    }
    catch (const std::exception& error)
    {
        // The changes stay marked and are tried again with the next frame.
        if (!std::exchange(isFailing, true))
            Log::Error("The preferences can't be stored: {}", error.what());
        sqlite3_exec(database, "ROLLBACK", nullptr, nullptr, nullptr);
    }
}

const fs::path& Preferences::GetFolder()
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
    return values.contains(key);
}

void Preferences::Delete(const std::string& key)
{
    if (values.erase(key))
        changed.insert(key);
}

void Preferences::DeleteAll()
{
    for (const auto& [key, value] : values)
        changed.insert(key);
    values.clear();
}
