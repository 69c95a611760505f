#pragma once

// The tables behind Fields.h: one Type for each C++ type that a field may have. Included by Fields.h only.

#include "Fields.h"

#include <limits>

template <class T>
struct MakeType;

template <class T>
const Type& TypeOf()
{
    static const Type type = MakeType<T>::Make();
    return type;
}

template <class T>
const FieldTable& FieldsOf()
{
    static const FieldTable table = []
    {
        FieldTable fields;
        FieldAccess::Visit<T, T>(fields);
        return fields;
    }();
    return table;
}

template <class T>
Type PlainType(Kind kind)
{
    Type type{.What = kind, .Size = sizeof(T)};
    if constexpr (std::is_copy_assignable_v<T>)
        type.Copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
    return type;
}

// Records: everything with FIELDS.
template <class T>
struct MakeType
{
    static Type Make()
    {
        if constexpr (std::is_enum_v<T> || std::is_integral_v<T>)
            return MakeInteger();
        else if constexpr (std::is_floating_point_v<T>)
            return MakeReal();
        else
            return MakeRecord();
    }

    static Type MakeInteger()
    {
        Type type = PlainType<T>(std::is_enum_v<T> ? Kind::Enumeration
                                                   : (std::is_same_v<T, bool> ? Kind::Flag : Kind::Integer));
        type.GetInteger = [](const void* value) { return static_cast<std::int64_t>(*static_cast<const T*>(value)); };
        type.SetInteger = [](void* value, std::int64_t number) { *static_cast<T*>(value) = static_cast<T>(number); };
        if constexpr (std::is_enum_v<T>)
            type.EnumNames = []() -> const std::vector<EnumName>& { return EnumNamesOf(T{}); };
        else if constexpr (sizeof(T) < sizeof(std::int64_t))
        {
            type.Lowest = std::numeric_limits<T>::min();
            type.Highest = std::numeric_limits<T>::max();
        }
        return type;
    }
    static Type MakeReal()
    {
        Type type = PlainType<T>(Kind::Real);
        type.GetReal = [](const void* value) { return static_cast<double>(*static_cast<const T*>(value)); };
        type.SetReal = [](void* value, double number) { *static_cast<T*>(value) = static_cast<T>(number); };
        return type;
    }
    static Type MakeRecord()
    {
        Type type = PlainType<T>(Kind::Record);
        type.HoldsReferences = true;
        type.Name = typeid(T).name();
        type.Fields = &FieldsOf<T>;
        return type;
    }
};

template <>
struct MakeType<std::string>
{
    static Type Make() { return PlainType<std::string>(Kind::Text); }
};

template <class T, class Items>
Type ListType(Kind kind)
{
    Type type = PlainType<Items>(kind);
    type.HoldsReferences = true;
    type.Element = &TypeOf<T>;
    return type;
}

template <class T>
struct MakeType<std::vector<T>>
{
    using List = std::vector<T>;
    static_assert(!std::is_same_v<T, bool>, "a list of flags has no addressable items: use std::vector<int>");
    static Type Make()
    {
        Type type = ListType<T, List>(Kind::List);
        type.Count = [](const void* list) { return static_cast<const List*>(list)->size(); };
        type.Clear = [](void* list) { static_cast<List*>(list)->clear(); };
        type.At = [](void* list, std::size_t index) -> void* { return &(*static_cast<List*>(list))[index]; };
        type.Append = [](void* list) -> void* { return &static_cast<List*>(list)->emplace_back(); };
        return type;
    }
};

template <class T>
struct MakeType<std::optional<T>>
{
    using Maybe = std::optional<T>;
    static Type Make()
    {
        Type type = ListType<T, Maybe>(Kind::Optional);
        type.Count = [](const void* maybe) -> std::size_t { return static_cast<const Maybe*>(maybe)->has_value(); };
        type.Clear = [](void* maybe) { static_cast<Maybe*>(maybe)->reset(); };
        type.At = [](void* maybe, std::size_t) -> void* { return &**static_cast<Maybe*>(maybe); };
        type.Append = [](void* maybe) -> void* { return &static_cast<Maybe*>(maybe)->emplace(); };
        return type;
    }
};

template <class K, class V>
struct MakeType<std::map<K, V>>
{
    using Map = std::map<K, V>;
    static Type Make()
    {
        Type type = ListType<V, Map>(Kind::Map);
        type.Key = &TypeOf<K>;
        type.Count = [](const void* map) { return static_cast<const Map*>(map)->size(); };
        type.Clear = [](void* map) { static_cast<Map*>(map)->clear(); };
        type.Insert = [](void* map, const void* key) -> void*
        { return &(*static_cast<Map*>(map))[*static_cast<const K*>(key)]; };
        type.Visit = [](void* map, void* context, void (*visitor)(void*, const void*, void*))
        {
            for (auto& [key, value] : *static_cast<Map*>(map))
                visitor(context, &key, &value);
        };
        return type;
    }
};

// The file that registers a component includes the headers of all that its fields refer to.
template <class T>
struct MakeType<Ref<T>>
{
    static Type Make()
    {
        Type type = PlainType<Ref<T>>(Kind::Reference);
        type.HoldsReferences = true;
        type.Name = typeid(T).name();
        type.GetReference = [](const void* reference) -> Referable*
        {
            const Anchor* anchor = static_cast<const Ref<T>*>(reference)->GetAnchor();
            return anchor ? anchor->Target : nullptr;
        };
        type.SetReference = [](void* reference, Referable* target)
        {
            T* typed = dynamic_cast<T*>(target);
            *static_cast<Ref<T>*>(reference) = typed;
            return typed || !target;
        };
        type.Redirect = [](void* reference)
        {
            auto& ref = *static_cast<Ref<T>*>(reference);
            if (ref.GetAnchor() && ref.GetAnchor()->Copy)
                ref = static_cast<T*>(dynamic_cast<T*>(ref.GetAnchor()->Copy));
        };
        return type;
    }
};
