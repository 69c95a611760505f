/*
 * Stores a PreferenceRecord in an SQLite file and tells sound, damaged, unreadable and absent
 * files apart. Read fills the record and checks it against a seal, a sum over the whole record
 * that is committed together with the values. Write stores only the changed keys while the file is
 * known to match the record, and everything otherwise. The helpers throw StorageError; Read and
 * Write catch it and note in _isOutdated and _isDamaged how the next Write has to go.
 */
#include "PreferenceFile.h"

#include "engine/core/Checksum.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"

#include <cmath>
#include <limits>
#include <sqlite3.h>
#include <stdexcept>

namespace fs = std::filesystem;

namespace
{
class StorageError : public std::runtime_error
{
public:
    // Has to be made right after the failed call, as the next call on the database replaces its
    // message and code.
    explicit StorageError(sqlite3* database)
        : std::runtime_error(sqlite3_errmsg(database)), _code(sqlite3_errcode(database))
    {
    }
    explicit StorageError(const std::string& damage) : std::runtime_error(damage), _code(SQLITE_CORRUPT) {}

    // The codes listed here come from circumstances such as a lock, missing rights or a full disk.
    // All others count as damage, after which Write sets the file aside, so a passing trouble must
    // not get there.
    bool IsDamage() const
    {
        return _code != SQLITE_CANTOPEN && _code != SQLITE_BUSY && _code != SQLITE_LOCKED && _code != SQLITE_READONLY &&
               _code != SQLITE_PERM && _code != SQLITE_IOERR && _code != SQLITE_FULL && _code != SQLITE_NOMEM &&
               _code != SQLITE_PROTOCOL;
    }

private:
    int _code;
};

// Takes several statements separated by semicolons and stops at the first that fails.
void Run(sqlite3* database, const char* sql)
{
    if (sqlite3_exec(database, sql, nullptr, nullptr, nullptr) != SQLITE_OK)
        throw StorageError(database);
}

// Owns a prepared statement. It must be gone before the database is closed, since sqlite3_close
// refuses while one is left; as a local of the helpers it is destroyed before a catch block
// disconnects.
class Statement
{
public:
    Statement(sqlite3* database, const char* sql) : _database(database)
    {
        if (sqlite3_prepare_v2(database, sql, -1, &_statement, nullptr) != SQLITE_OK)
            throw StorageError(database);
    }
    ~Statement() { sqlite3_finalize(_statement); }
    Statement(const Statement&) = delete;
    Statement& operator=(const Statement&) = delete;

    // Places count from 1, while the columns below count from 0.
    void Bind(int place, int value) { sqlite3_bind_int(_statement, place, value); }
    void Bind(int place, std::int64_t value) { sqlite3_bind_int64(_statement, place, value); }
    void Bind(int place, float value) { sqlite3_bind_double(_statement, place, value); }
    void Bind(int place, const std::string& text)
    {
        // SQLITE_TRANSIENT makes SQLite copy the text, so the caller's string may go before the
        // statement runs.
        sqlite3_bind_text(_statement, place, text.data(), static_cast<int>(text.size()), SQLITE_TRANSIENT);
    }
    bool Next() // the next row, if there is one
    {
        const int result = sqlite3_step(_statement);
        if (result != SQLITE_ROW && result != SQLITE_DONE)
            throw StorageError(_database);
        return result == SQLITE_ROW;
    }
    void Run()
    {
        Next();
        // Without the reset, the next Bind on this statement would be refused.
        sqlite3_reset(_statement);
    }
    std::int64_t GetNumber(int column) const { return sqlite3_column_int64(_statement, column); }
    std::string GetText(int column) const
    {
        const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(_statement, column));
        // The size is asked for as well, so that a text with a zero byte inside is not cut short.
        return text ? std::string(text, sqlite3_column_bytes(_statement, column)) : std::string();
    }
    PreferenceValue GetValue(int column) const
    {
        // The value column has no declared type, so each value comes back in the type in which it
        // was bound.
        switch (sqlite3_column_type(_statement, column))
        {
        case SQLITE_INTEGER: return sqlite3_column_int(_statement, column);
        case SQLITE_FLOAT: return static_cast<float>(sqlite3_column_double(_statement, column));
        case SQLITE_NULL: return std::numeric_limits<float>::quiet_NaN(); // as SQLite keeps it
        default: return GetText(column);
        }
    }

private:
    sqlite3* _database;
    sqlite3_stmt* _statement = nullptr;
};

// The letter in front keeps the types apart in the sum: the number 1 gives "i1", the text "1"
// gives "t1".
std::string Describe(int value)
{
    return fmt::format("i{}", value);
}

std::string Describe(float value)
{
    // Any NaN is described alike, because it comes back from NULL as a plain one. Adding 0.0 turns
    // -0.0 into 0.0.
    return std::isnan(value) ? "r" : fmt::format("r{}", value + 0.0f); // no negative zero
}

std::string Describe(const std::string& value)
{
    return "t" + value;
}

// Takes in the write count and each key with its value, so that a lost row shows as well as an
// altered one.
std::int64_t Sum(const PreferenceRecord& record)
{
    Checksum sum;
    sum.Add(std::to_string(record.Writes));
    for (const auto& [key, value] : record.Values)
    {
        sum.Add(key);
        sum.Add(std::visit([](const auto& content) { return Describe(content); }, value));
    }
    // SQLite's integers are signed, so the sum is compared in the form in which it is stored.
    return static_cast<std::int64_t>(sum.Get());
}

constexpr const char* Setup = "CREATE TABLE IF NOT EXISTS preferences (key TEXT PRIMARY KEY, value) WITHOUT ROWID;"
                              "CREATE TABLE IF NOT EXISTS seal (id INTEGER PRIMARY KEY, writes INTEGER, sum INTEGER)";

// Throws where it is damaged, with what was read until then in the record.
void ReadAll(sqlite3* database, PreferenceRecord& record)
{
    // The rows are read before the checks, so that a failed check still leaves them in the record.
    Statement all(database, "SELECT key, value FROM preferences");
    while (all.Next())
        record.Values[all.GetText(0)] = all.GetValue(1);

    // Gives a single row: "ok" or the first problem found, which becomes the message.
    Statement check(database, "PRAGMA quick_check(1)");
    if (check.Next() && check.GetText(0) != "ok")
        throw StorageError(check.GetText(0));
    Statement seal(database, "SELECT writes, sum FROM seal WHERE id = 1");
    if (!seal.Next())
        return; // from before there were seals
    // Set before Sum is called, as the count is part of the sum.
    record.Writes = seal.GetNumber(0);
    if (seal.GetNumber(1) != Sum(record))
        throw StorageError("the checksum is wrong");
}

void WriteValue(Statement& write, const std::string& key, const PreferenceValue& value)
{
    write.Bind(1, key);
    // The type held by the value picks the overload of Bind.
    std::visit([&](const auto& content) { write.Bind(2, content); }, value);
    write.Run();
}

// The id is 1 each time, so there is one seal and it is replaced. Call it inside the transaction
// that writes the values, or a crash between the two would leave a wrong sum.
void WriteSeal(sqlite3* database, const PreferenceRecord& record)
{
    Statement seal(database, "INSERT OR REPLACE INTO seal VALUES (1, ?, ?)");
    seal.Bind(1, record.Writes);
    seal.Bind(2, Sum(record));
    seal.Run();
}

constexpr const char* WriteSql = "INSERT OR REPLACE INTO preferences VALUES (?, ?)";

void WriteAll(sqlite3* database, const PreferenceRecord& record)
{
    // IMMEDIATE takes the write lock at once, so a file in use fails here, before anything is
    // deleted.
    Run(database, "BEGIN IMMEDIATE; DELETE FROM preferences");
    Statement write(database, WriteSql);
    for (const auto& [key, value] : record.Values)
        WriteValue(write, key, value);
    WriteSeal(database, record);
    Run(database, "COMMIT");
}

void WriteChanges(sqlite3* database, const PreferenceRecord& record, const std::set<std::string>& changed)
{
    // If something throws before COMMIT, Write closes the connection, and SQLite drops the open
    // transaction.
    Run(database, "BEGIN IMMEDIATE");
    Statement write(database, WriteSql);
    Statement remove(database, "DELETE FROM preferences WHERE key = ?");
    // A changed key that the record no longer has was removed.
    for (const std::string& key : changed)
        if (const auto found = record.Values.find(key); found != record.Values.end())
            WriteValue(write, key, found->second);
        else
        {
            remove.Bind(1, key);
            remove.Run();
        }
    // The sum covers the whole record, not just the changed keys. So the other rows must already
    // match it, which is why Write comes here only when the file is not outdated.
    WriteSeal(database, record);
    Run(database, "COMMIT");
}

fs::path MakeFolderInMemory()
{
    // mkdtemp writes the final name into the string, so each candidate is a copy that can be
    // changed.
    for (std::string name :
         {std::string("/dev/shm/velmora-XXXXXX"), (fs::temp_directory_path() / "velmora-XXXXXX").string()})
        if (mkdtemp(name.data()))
            return name;
    throw std::runtime_error("there is no room for a copy");
}
}

PreferenceFile::PreferenceFile(fs::path path, Role role) : _path(std::move(path)), _role(role) {}

PreferenceFile::~PreferenceFile()
{
    Disconnect();
}

void PreferenceFile::Connect()
{
    // Without the flag to create, a missing file is an error. A failed open can leave a handle
    // too; the message is taken from it, and Disconnect or the destructor closes it.
    if (sqlite3_open_v2(_path.c_str(), &_database, SQLITE_OPEN_READWRITE, nullptr) != SQLITE_OK)
        throw StorageError(_database);
    // Nobody waits for another program that reads along: the next frame tries again.
    sqlite3_busy_timeout(_database, 0);
    // In this mode a commit survives the death of the process without waiting for the disk.
    Run(_database, "PRAGMA journal_mode=WAL");
    Run(_database, _role == Role::Main ? "PRAGMA synchronous=NORMAL" : "PRAGMA synchronous=OFF");
    Run(_database, Setup);
}

void PreferenceFile::Disconnect()
{
    // Closing null does nothing, so this may be called twice. The null afterwards tells Write to
    // connect again.
    sqlite3_close(_database);
    _database = nullptr;
}

PreferenceFile::Condition PreferenceFile::Read(PreferenceRecord& record)
{
    std::error_code error;
    const auto size = fs::file_size(_path, error);
    if (error)
    {
        // There is nothing to build on, so the first Write stores the whole record.
        _isOutdated = true;
        return error == std::errc::no_such_file_or_directory ? Condition::Absent : Condition::Unreadable;
    }
    try
    {
        if (size == 0) // SQLite would take it for a new one
            throw StorageError("the file is empty");
        Connect();
        ReadAll(_database, record);
        return Condition::Sound;
    }
    catch (const StorageError& failure)
    {
        Disconnect();
        _isOutdated = true;
        _isDamaged = failure.IsDamage();
        if (!_isDamaged)
        {
            // The rows read before the failure are dropped, so that the copy fills an empty
            // record.
            record = {};
            return ReadFromCopy(record);
        }
        Log::Error("{} is damaged and will be set aside: {}", _path.string(), failure.what());
        // The record keeps what could be read. The file itself stays in place until Write replaces
        // it.
        return Condition::Damaged;
    }
}

// SQLite wants to write beside a file that it reads. Where it can't, it gets a copy.
PreferenceFile::Condition PreferenceFile::ReadFromCopy(PreferenceRecord& record) const
{
    fs::path folder;
    Condition condition = Condition::Unreadable;
    try
    {
        folder = MakeFolderInMemory();
        const fs::path copy = folder / "copy.db";
        fs::copy_file(_path, copy);
        // The -wal file can hold commits that have not reached the main file; without it the copy
        // would show an older state. SQLite finds it by the name of the database.
        if (fs::exists(_path.string() + "-wal"))
            fs::copy_file(_path.string() + "-wal", copy.string() + "-wal");
        // The copy takes over the mode of a read-only original, but Connect has to write.
        fs::permissions(copy, fs::perms::owner_read | fs::perms::owner_write);
        // Closed at the end of this block, before the folder is removed.
        PreferenceFile file(copy);
        file.Connect();
        ReadAll(file._database, record);
        condition = Condition::Sound;
    }
    catch (const StorageError& failure)
    {
        condition = failure.IsDamage() ? Condition::Damaged : Condition::Unreadable;
        Log::Error("{} can't be read: {}", _path.string(), failure.what());
    }
    catch (const std::exception& failure)
    {
        Log::Error("{} can't be read: {}", _path.string(), failure.what());
    }
    std::error_code ignored;
    if (!folder.empty())
        fs::remove_all(folder, ignored);
    return condition;
}

bool PreferenceFile::Write(const PreferenceRecord& record, const std::set<std::string>& changed)
{
    try
    {
        std::error_code ignored;
        // Only without a connection, so a database in use is never swapped. Connect then opens the
        // new file.
        if (!_database && (_isDamaged || !fs::exists(_path, ignored)))
            Replace(record);
        if (!_database)
            Connect();
        if (_isOutdated)
            WriteAll(_database, record);
        else
            WriteChanges(_database, record, changed);
        _isOutdated = false;
        _isFailing = false;
        return true;
    }
    catch (const std::exception& failure)
    {
        const auto* storage = dynamic_cast<const StorageError*>(&failure);
        // Damage is remembered through later failures of another kind, until Replace has
        // succeeded.
        _isDamaged = _isDamaged || (storage && storage->IsDamage());
        // The next Write stores everything, so keys named in this call are not lost if that one
        // doesn't name them.
        _isOutdated = true;
        Disconnect();
        if (!std::exchange(_isFailing, true)) // one log line for a full disk, not one a frame
            Log::Warning("{} can't be stored: {}", _path.string(), failure.what());
        return false;
    }
}

// The new file is whole before it takes its place, and the old one stays until then.
void PreferenceFile::Replace(const PreferenceRecord& record)
{
    std::error_code ignored;
    fs::create_directories(_path.parent_path(), ignored);
    const std::string fresh = _path.string() + ".new";
    // An attempt that was cut short may have left one.
    fs::remove(fresh, ignored);
    {
        PreferenceFile file(fresh);
        // Creates the file, which Connect would not do.
        if (sqlite3_open(fresh.c_str(), &file._database) != SQLITE_OK)
            throw StorageError(file._database);
        // No journal is needed: if this fails, the file never takes the old one's place.
        Run(file._database, "PRAGMA journal_mode=OFF");
        Run(file._database, _role == Role::Main ? "PRAGMA synchronous=NORMAL" : "PRAGMA synchronous=OFF");
        Run(file._database, Setup);
        WriteAll(file._database, record);
    }
    if (_isDamaged)
    {
        const fs::path kept = Files::SetAside(_path);
        // The journal goes along under the matching name, so that the file set aside keeps its
        // latest commits.
        fs::rename(_path.string() + "-wal", kept.string() + "-wal", ignored);
    }
    // What the old file's journal holds must not reach the new one.
    for (const char* part : {"-wal", "-shm"})
        fs::remove(_path.string() + part, ignored);
    // Comes after the connection is closed and the old journal is gone. The rename replaces an
    // existing file in one step.
    fs::rename(fresh, _path);
    _isDamaged = false;
}
