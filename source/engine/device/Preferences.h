#pragma once

#include "engine/core/Fields.h"

#include <cstdint>
#include <map>
#include <string>

// What the player's device remembers. A write is visible at once, is stored by the end of the frame, and survives a
// killed process; Save stores at once.
class Preferences
{
public:
    static int GetInteger(const std::string& key, int fallback = 0);
    static float GetReal(const std::string& key, float fallback = 0);
    static std::string GetText(const std::string& key, const std::string& fallback = "");
    static void SetInteger(const std::string& key, int value);
    static void SetReal(const std::string& key, float value);
    static void SetText(const std::string& key, const std::string& value);
    static bool Has(const std::string& key);
    static void Delete(const std::string& key);
    static void DeleteAll();
    static void Save();
    // Since the process began: while it stays the same, so does all that is kept here.
    static std::uint64_t CountChanges();

    // All that stands under some of the keys.
    struct Entries
    {
        std::map<std::string, int> Integers;
        std::map<std::string, float> Reals;
        std::map<std::string, std::string> Texts;
        FIELDS(Integers, Reals, Texts)
    };
    using KeyFilter = bool (*)(const std::string& key);
    static Entries GetAll(KeyFilter isMeant);
    static void Replace(KeyFilter isMeant, const Entries& entries);

    // The player's folder; without one everything stays in memory, as tests want it. What the folder holds is read even
    // where nothing can be written; then the game goes on in memory, and all is stored as soon as it can be. False when
    // another game plays in the folder: nothing is read or stored. World::Clear closes the store.
    static bool Open(const std::string& folder);
    static void Close();
    static const std::string& GetFolder();

    // Everything is stored twice, so damage to one file costs nothing.
    enum class Damage
    {
        None,
        Mended, // from the other file
        Lost    // both were damaged: some of it, or all, is gone
    };
    static Damage GetDamage(); // found when the folder was opened
    static bool IsStoring();   // false while the disk is full, or the folder can't be written
    static bool MayStore();    // false when that is a matter of rights, not of room
};
