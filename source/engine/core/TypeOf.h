/*
 * Fills a Type with plain functions that handle a value through void pointers, so that code
 * without templates can read and change fields. MakeType sorts a C++ type by specialisation: text,
 * vector, optional, map and Ref have their own, and the rest is told apart as integer, real or
 * record. Containers refer to the Type of their items through TypeOf, and records to their field
 * table through FieldsOf. The functions cast without a check, so a pointer must lead to the very
 * type that its Type was made for.
 */
#pragma once

// The tables behind Fields.h: one Type for each C++ type that a field may have. Included by Fields.h only.

#include "Fields.h"

#include <limits>

// The table is made on the first call and kept. Records store the address of this function instead
// of the table, which lets their Type be constexpr.
template <class T>
const FieldTable& FieldsOf()
{
    static const FieldTable& table = FieldTable::Make(&FieldAccess::Visit<T, T>);
    return table;
}

template <class T>
constexpr Type PlainType(Kind kind)
{
    Type type{.What = kind, .Size = sizeof(T)};
    // A type that can't be assigned keeps the Copy that a Type starts with.
    if constexpr (std::is_copy_assignable_v<T>)
        type.Copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
    return type;
}

// Records: everything with FIELDS.
template <class T>
struct MakeType
{
    static constexpr Type Make()
    {
        if constexpr (std::is_enum_v<T> || std::is_integral_v<T>)
            return MakeInteger();
        else if constexpr (std::is_floating_point_v<T>)
            return MakeReal();
        else
            return MakeRecord();
    }

    static constexpr Type MakeInteger()
    {
        // bool is integral too, so it is told apart here: bool gives Flag, int gives Integer.
        Type type = PlainType<T>(std::is_enum_v<T> ? Kind::Enumeration
                                                   : (std::is_same_v<T, bool> ? Kind::Flag : Kind::Integer));
        type.GetInteger = [](const void* value) { return static_cast<std::int64_t>(*static_cast<const T*>(value)); };
        type.SetInteger = [](void* value, std::int64_t number) { *static_cast<T*>(value) = static_cast<T>(number); };
        if constexpr (std::is_enum_v<T>)
            type.EnumNames = []() -> const std::vector<EnumName>& { return EnumNamesOf(T{}); };
        else if constexpr (sizeof(T) < sizeof(std::int64_t))
        {
            // SetInteger casts without looking at these bounds, so the caller has to. For
            // std::uint8_t they are 0 and 255; 64-bit types and enumerations keep the defaults.
            type.Lowest = std::numeric_limits<T>::min();
            type.Highest = std::numeric_limits<T>::max();
        }
        return type;
    }
    static constexpr Type MakeReal()
    {
        Type type = PlainType<T>(Kind::Real);
        type.GetReal = [](const void* value) { return static_cast<double>(*static_cast<const T*>(value)); };
        type.SetReal = [](void* value, double number) { *static_cast<T*>(value) = static_cast<T>(number); };
        return type;
    }
    static constexpr Type MakeRecord()
    {
        Type type = PlainType<T>(Kind::Record);
        // Said without looking at the fields, whose table exists only at run time. A record
        // without any Ref says so too.
        type.HoldsReferences = true;
        type.Fields = &FieldsOf<T>;
        return type;
    }
};

template <>
struct MakeType<std::string>
{
    static constexpr Type Make() { return PlainType<std::string>(Kind::Text); }
};

// T is the item and Items the whole container, so Size and Copy are those of the container.
template <class T, class Items>
constexpr Type ListType(Kind kind)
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
    static constexpr Type Make()
    {
        Type type = ListType<T, List>(Kind::List);
        type.Count = [](const void* list) { return static_cast<const List*>(list)->size(); };
        type.Clear = [](void* list) { static_cast<List*>(list)->clear(); };
        // The index must be below Count. The address holds only until the list grows or is
        // cleared.
        type.At = [](void* list, std::size_t index) -> void* { return &(*static_cast<List*>(list))[index]; };
        // Adds a default item and returns its address to be filled. The list may move, which ends
        // the addresses that At gave before.
        type.Append = [](void* list) -> void* { return &static_cast<List*>(list)->emplace_back(); };
        return type;
    }
};

template <class T>
struct MakeType<std::optional<T>>
{
    using Maybe = std::optional<T>;
    static constexpr Type Make()
    {
        Type type = ListType<T, Maybe>(Kind::Optional);
        // An optional passes for a list of at most one item: Count is 0 or 1.
        type.Count = [](const void* maybe) -> std::size_t { return static_cast<const Maybe*>(maybe)->has_value(); };
        type.Clear = [](void* maybe) { static_cast<Maybe*>(maybe)->reset(); };
        // The index is ignored, but there must be a value.
        type.At = [](void* maybe, std::size_t) -> void* { return &**static_cast<Maybe*>(maybe); };
        // A value that is already there is replaced, so Count stays 1.
        type.Append = [](void* maybe) -> void* { return &static_cast<Maybe*>(maybe)->emplace(); };
        return type;
    }
};

template <class K, class V>
struct MakeType<std::map<K, V>>
{
    using Map = std::map<K, V>;
    static constexpr Type Make()
    {
        Type type = ListType<V, Map>(Kind::Map);
        type.Key = &TypeOf<K>;
        type.Count = [](const void* map) { return static_cast<const Map*>(map)->size(); };
        type.Clear = [](void* map) { static_cast<Map*>(map)->clear(); };
        // A new key gets a default value; for a known one the present value is returned unchanged.
        type.Insert = [](void* map, const void* key) -> void*
        { return &(*static_cast<Map*>(map))[*static_cast<const K*>(key)]; };
        // Goes in the order of the keys. The visitor may change values, but must not erase the
        // entry it is given.
        type.Visit = [](void* map, void* context, void (*visitor)(void*, const void*, void*))
        {
            for (auto& [key, value] : *static_cast<Map*>(map))
                visitor(context, &key, &value);
        };
        return type;
    }
};

// What needs no type.
void CopyReference(void* to, const void* from);
void SetReferenced(void* reference, Referable* target);
Referable* GetReferenced(const void* reference);
void RedirectReference(void* reference);

// The file that registers a component includes the headers of all that its fields refer to.
template <class T>
struct MakeType<Ref<T>>
{
    // The shared functions below don't know T and treat each Ref<T> as an AnyRef.
    static_assert(sizeof(Ref<T>) == sizeof(AnyRef));
    static constexpr Type Make()
    {
        Type type{.What = Kind::Reference, .Size = sizeof(AnyRef)};
        type.HoldsReferences = true;
        type.Copy = &CopyReference;
        type.GetReference = &GetReferenced;
        type.SetReference = [](void* reference, Referable* target)
        {
            // Null always fits and empties the reference. A target of another class empties it as
            // well, and false tells the caller; the former target is not kept.
            const bool fits = !target || dynamic_cast<T*>(target);
            SetReferenced(reference, fits ? target : nullptr);
            return fits;
        };
        type.Redirect = &RedirectReference;
        return type;
    }
};
