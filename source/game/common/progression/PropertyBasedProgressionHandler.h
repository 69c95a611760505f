/*
 * Gives derived classes typed properties backed by preferences, each with an optional as its
 * cache. A read tries the cache, then Load, then the default; a write goes through Set, which
 * updates cache and preference and marks the change for ApplyChanges. Text, int, bool and float
 * are stored directly, and other types as JSON. The property name is the storage key, so a
 * property's getter and setter must use the same one.
 */
#pragma once

#include "ProgressionHandler.h"
#include "engine/device/Preferences.h"
#include "game/common/json/SerializeJSON.h"

#include <functional>

namespace Common
{
// A progression whose properties are read once, kept, and written only when they change. A title derives from it:
//
//     int Tickets() { return Get(_tickets, 3, "Tickets"); }
//     void SetTickets(int value) { Set(_tickets, value, "Tickets"); }
class PropertyBasedProgressionHandler : public ProgressionHandler
{
public:
    std::string GetPlayerID();
    int GetRandomLevelProperty();
    void SetRandomLevelProperty(int value);

    void SetRandomLevel(const std::string& gameMode) override;
    int GetRandomLevel() const override;

    virtual std::string GeneratePlayerID() const;
    virtual int RollRandomLevel() const;
    static std::string CreateMD5Hash(const std::string& input);
    virtual void ApplyChanges(); // stores at once what has changed

protected:
    // From the cache, else from the preferences; the producer's value is stored when there is none.
    template <class T>
    T GetOrSetLazy(std::optional<T>& cachedValue, const std::function<T()>& defaultValue,
                   const std::string& propertyName)
    {
        if (!cachedValue)
            cachedValue = Load<T>(propertyName);
        // The producer runs only here, so an expensive or random one isn't called again once a
        // value exists.
        if (!cachedValue)
            Set(cachedValue, defaultValue(), propertyName);
        return *cachedValue;
    }
    // The same without storing the default of a plain value; a record's is stored.
    template <class T>
    T Get(std::optional<T>& cachedValue, const T& defaultValue, const std::string& propertyName)
    {
        if (!cachedValue)
            cachedValue = Load<T>(propertyName);
        // A plain default is only cached, so the preference stays absent and a later run may use
        // another default. Within this run the first default sticks, even if the next call passes
        // a different one.
        if (!cachedValue && IsPlain<T>)
            cachedValue = defaultValue;
        if (!cachedValue)
            Set(cachedValue, defaultValue, propertyName);
        return *cachedValue;
    }
    // T is deduced from the cache alone, which lets a caller pass anything convertible, such as a
    // literal for a text property.
    template <class T>
    void Set(std::optional<T>& cachedValue, const std::type_identity_t<T>& value, const std::string& propertyName)
    {
        // An empty cache never equals a value, so the first Set writes even if storage already
        // holds the same. Records skip the comparison and are written each time, which spares them
        // an equality operator.
        if constexpr (IsPlain<T>)
            if (cachedValue == value)
                return;
        cachedValue = value;
        if constexpr (std::is_same_v<T, std::string>)
            Preferences::SetText(propertyName, value);
        else if constexpr (std::is_same_v<T, float>)
            Preferences::SetReal(propertyName, value);
        else if constexpr (IsPlain<T>)
            Preferences::SetInteger(propertyName, value);
        else
            SerializeMember(value, propertyName);
        _localChangesPresent = true;
    }
    // Marks the change itself, so a derived class can call it directly after altering a record in
    // place.
    template <class T>
    void SerializeMember(const T& memberValue, const std::string& memberName)
    {
        Preferences::SetText(memberName, SerializeJSON::ToJson(memberValue));
        _localChangesPresent = true;
    }

private:
    bool _localChangesPresent = false;
    std::optional<std::string> _playerID;
    std::optional<int> _randomLevel;

    // A type outside this list, even double, is treated as a record and goes through JSON.
    template <class T>
    static constexpr bool IsPlain =
        std::is_same_v<T, std::string> || std::is_same_v<T, int> || std::is_same_v<T, bool> || std::is_same_v<T, float>;

    template <class T>
    static std::optional<T> Load(const std::string& key)
    {
        if (!Preferences::Has(key))
            return {};
        if constexpr (std::is_same_v<T, std::string>)
            return Preferences::GetText(key);
        else if constexpr (std::is_same_v<T, float>)
            return Preferences::GetReal(key);
        else if constexpr (std::is_same_v<T, bool>)
            return Preferences::GetInteger(key) > 0;
        else if constexpr (std::is_same_v<T, int>)
            return Preferences::GetInteger(key);
        else
        {
            T value{};
            // A record that can't be read counts as absent, so Get and GetOrSetLazy then store
            // their default under its key.
            return Json::Read(Preferences::GetText(key), value) ? std::optional(std::move(value)) : std::nullopt;
        }
    }
};
}
