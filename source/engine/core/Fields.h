#pragma once

#include "ForEach.h"
#include "Ref.h"

#include <cstddef>
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

// A record or component names its stored fields once:
//
//     int PositionX = 0;
//     FIELDS(PositionX)                 FIELDS_OF(Base, more, fields) adds to those of a base
//
// Level files, settings, scenes, preferences, remote configuration and the playtester all read that one table.
// WATCH(a, b) names run-time values that only the playtester reads; NAMES(Enumeration, A, B) the names of an
// enumeration; OPERATIONS(Open, Close) what content may bind to a click (see Action.h).

enum class Kind : std::uint8_t
{
    Flag,
    Integer,
    Real,
    Text,
    Enumeration,
    Record,
    List,
    Map,
    Optional,
    Subclass,  // one of several classes, written with its name
    Reference, // a Ref to an object or component, written as a path
    Asset,     // something loaded by name
    Call       // an Action, written as a list of bound operations
};

struct FieldTable;
class Component;

struct EnumName
{
    const char* Name;
    std::int64_t Value;
};

// How to read, write and copy values of one type without knowing it. Members that don't fit the kind are absent.
struct Type
{
    Kind What;
    std::size_t Size = 0;
    void (*Copy)(void* to, const void* from) = nullptr;
    bool HoldsReferences = false;

    std::int64_t (*GetInteger)(const void*) = nullptr; // flags, integers, enumerations
    void (*SetInteger)(void*, std::int64_t) = nullptr;
    double (*GetReal)(const void*) = nullptr;
    void (*SetReal)(void*, double) = nullptr;
    const std::vector<EnumName>& (*EnumNames)() = nullptr;
    std::int64_t Lowest = INT64_MIN; // what fits into an integer
    std::int64_t Highest = INT64_MAX;

    const FieldTable& (*Fields)() = nullptr; // records
    const Type& (*Element)() = nullptr;      // lists, maps, optionals
    const Type& (*Key)() = nullptr;          // maps

    std::size_t (*Count)(const void*) = nullptr; // lists, maps and optionals (0 or 1)
    void (*Clear)(void*) = nullptr;
    void* (*At)(void*, std::size_t index) = nullptr;   // lists and optionals
    void* (*Append)(void*) = nullptr;                  // lists and optionals
    void* (*Insert)(void*, const void* key) = nullptr; // maps: the value under a key, made when missing
    void (*Visit)(void*, void* context, void (*visitor)(void* context, const void* key, void* value)) = nullptr;

    // Subclasses: what an owning pointer holds, and which class it is.
    struct Part
    {
        void* Value = nullptr;
        const Type* What = nullptr;
        std::string Class;
    };
    Part (*GetPart)(const void*) = nullptr;                     // no value when it holds nothing
    Part (*MakePart)(void*, const std::string& name) = nullptr; // no value for a class that is not among them

    Referable* (*GetReference)(const void*) = nullptr;
    bool (*SetReference)(void*, Referable*) = nullptr; // false when the target is of another type

    std::string (*GetAssetName)(const void*) = nullptr;
    bool (*SetAssetName)(void*, const std::string&) = nullptr; // false when there is no such asset

    // Actions: binds a named operation of a component; false when it has none of that name.
    bool (*Bind)(void*, Component& target, const std::string& operation, const std::string& argument) = nullptr;
    void (*Redirect)(void*) = nullptr; // references and actions: what was cloned along becomes its copy
};

struct Field
{
    const char* Name;
    const Type* What;
    std::size_t Offset;
    bool Watched; // only for the playtester: neither stored nor copied

    void* In(void* record) const { return static_cast<char*>(record) + Offset; }
    const void* In(const void* record) const { return static_cast<const char*>(record) + Offset; }
};

struct FieldTable
{
    std::vector<Field> Fields;
    bool AsList = false; // written as [1, 2] instead of by name

    const Field* Find(std::string_view name) const;
    void Add(std::initializer_list<Field> fields);
    // Made once for each record, and kept.
    static const FieldTable& Make(void (*visit)(FieldTable&));
};

// Constants, and as little code as can be: every file that registers a component gets the tables of all it refers to.
template <class T>
struct MakeType;

template <class T>
inline constexpr Type TypeTable = MakeType<T>::Make();

template <class T>
const Type& TypeOf()
{
    return TypeTable<T>;
}

template <class T>
const FieldTable& FieldsOf();

struct FieldAccess
{
    template <class Declaring, class Self>
    static void Visit(FieldTable& table)
    {
        if constexpr (requires { Declaring::template NameFields<Self>(table); })
            Declaring::template NameFields<Self>(table);
        if constexpr (requires { Declaring::template NameWatched<Self>(table); })
            Declaring::template NameWatched<Self>(table);
    }
};

#define FIELD_ENTRY(watched, field)                                                                                    \
    Field{#field, &TypeTable<std::remove_cv_t<decltype(Self::field)>>, offsetof(Self, field), watched},
#define FIELDS(...)                                                                                                    \
    friend struct ::FieldAccess;                                                                                       \
    template <class Self>                                                                                              \
    static void NameFields([[maybe_unused]] FieldTable& table)                                                         \
    {                                                                                                                  \
        table.Add({FOR_EACH(FIELD_ENTRY, false, __VA_ARGS__)});                                                        \
    }
#define FIELDS_OF(base, ...)                                                                                           \
    friend struct ::FieldAccess;                                                                                       \
    template <class Self>                                                                                              \
    static void NameFields(FieldTable& table)                                                                          \
    {                                                                                                                  \
        FieldAccess::Visit<base, Self>(table);                                                                         \
        table.Add({FOR_EACH(FIELD_ENTRY, false, __VA_ARGS__)});                                                        \
    }
#define FIELDS_AS_LIST(...)                                                                                            \
    friend struct ::FieldAccess;                                                                                       \
    template <class Self>                                                                                              \
    static void NameFields(FieldTable& table)                                                                          \
    {                                                                                                                  \
        table.AsList = true;                                                                                           \
        table.Add({FOR_EACH(FIELD_ENTRY, false, __VA_ARGS__)});                                                        \
    }
#define WATCH(...)                                                                                                     \
    friend struct ::FieldAccess;                                                                                       \
    template <class Self>                                                                                              \
    static void NameWatched(FieldTable& table)                                                                         \
    {                                                                                                                  \
        table.Add({FOR_EACH(FIELD_ENTRY, true, __VA_ARGS__)});                                                         \
    }

// Stands behind the enumeration, in its namespace.
#define NAME_ENTRY(enumeration, name) {#name, static_cast<std::int64_t>(enumeration::name)},
#define NAMES(enumeration, ...)                                                                                        \
    inline const std::vector<EnumName>& EnumNamesOf(enumeration)                                                       \
    {                                                                                                                  \
        static const std::vector<EnumName> names = {FOR_EACH(NAME_ENTRY, enumeration, __VA_ARGS__)};                   \
        return names;                                                                                                  \
    }

// After a value was copied along with the tree that it refers into: its references turn to the copies.
void RedirectReferences(const Type& type, void* value);

// "" for a value without a name.
template <class E>
std::string NameOf(E value)
{
    for (const EnumName& entry : EnumNamesOf(E{}))
        if (entry.Value == static_cast<std::int64_t>(value))
            return entry.Name;
    return "";
}

template <class E>
std::optional<E> ValueOf(std::string_view name)
{
    for (const EnumName& entry : EnumNamesOf(E{}))
        if (entry.Name == name)
            return static_cast<E>(entry.Value);
    return std::nullopt;
}

#include "TypeOf.h"
