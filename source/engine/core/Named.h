#pragma once

#include "Assets.h"

// A text that names a T defined elsewhere, a product of the store for example. It is used as any text; but to the content
// check, a name that AssetSource<T>::Exists doesn't know is a mistake.
template <class T>
class Named : public std::string
{
public:
    Named() = default;
    Named(const char* name) : std::string(name) {}
    Named(std::string name) : std::string(std::move(name)) {}
    using std::string::operator=;
};

// Lives while content is checked. The game itself asks for no name before it needs it: what a player has stored or
// downloaded may speak of another version.
class NameCheck
{
public:
    NameCheck() { _isOn = true; }
    ~NameCheck() { _isOn = false; }
    NameCheck(const NameCheck&) = delete;
    NameCheck& operator=(const NameCheck&) = delete;

    static bool IsOn() { return _isOn; }

private:
    inline static bool _isOn = false;
};

// Named<PieceType> holds the name of one of an enumeration's values.
template <class E>
    requires std::is_enum_v<E>
struct AssetSource<E>
{
    static bool Exists(const std::string& name) { return ValueOf<E>(name).has_value(); }
};

template <class T>
struct MakeType<Named<T>>
{
    static constexpr Type Make()
    {
        Type type = PlainType<Named<T>>(Kind::Asset);
        type.GetAssetName = [](const void* text) -> std::string { return *static_cast<const Named<T>*>(text); };
        type.SetAssetName = [](void* text, const std::string& name)
        {
            *static_cast<Named<T>*>(text) = name;
            return name.empty() || !NameCheck::IsOn() || AssetSource<T>::Exists(name);
        };
        return type;
    }
};
