#pragma once

#include "Fields.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Content, as it is referred to by name.
class Assets
{
public:
    // The text of a content file: "levels/Match3/Levels/Level1.qvconfig"; none when missing. A key never leaves the
    // content folder.
    static std::optional<std::string> ReadText(std::string_view key);
    static bool Exists(std::string_view key);
    static std::vector<std::string> List(std::string_view folder, std::string_view ending); // keys, sorted
};

// Each loadable kind specialises this: `static const T* Find(const std::string& name)`, none when there is no such.
template <class T>
struct AssetSource;

// A field that names an asset; it is found when it is first asked for, and kept.
template <class T>
class Asset
{
public:
    Asset() = default;
    explicit Asset(std::string name) : _name(std::move(name)) {}

    const std::string& GetName() const { return _name; }
    const T* Get() const
    {
        if (!_found && !_name.empty())
            _found = AssetSource<T>::Find(_name);
        return _found;
    }
    const T* operator->() const { return Get(); }
    const T& operator*() const { return *Get(); }
    explicit operator bool() const { return Get() != nullptr; }
    bool operator==(const Asset& other) const { return _name == other._name; }

private:
    std::string _name;
    mutable const T* _found = nullptr;
};

template <class T>
struct MakeType<Asset<T>>
{
    static constexpr Type Make()
    {
        Type type = PlainType<Asset<T>>(Kind::Asset);
        type.GetAssetName = [](const void* asset) { return static_cast<const Asset<T>*>(asset)->GetName(); };
        type.SetAssetName = [](void* asset, const std::string& name)
        {
            *static_cast<Asset<T>*>(asset) = Asset<T>(name);
            return name.empty() || AssetSource<T>::Exists(name);
        };
        return type;
    }
};
