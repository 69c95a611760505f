/*
 * Maps stored names to classes and back, with one table for each Base. Add fills the table; when
 * writing, GetPart finds the name for the held object, and when reading, MakePart creates an
 * object from the name. The MakeType specialization at the end puts both functions into the type
 * description of std::shared_ptr<Base>. A class must be added before its first use in JSON.
 */
#pragma once

#include "engine/core/Fields.h"

#include <map>
#include <typeindex>

namespace Common
{
// Lets a field of type std::shared_ptr<Base> hold any of the classes named here, in JSON too. Nothing else is made from a
// stored name.
//
//     AT_START(SubclassConverter<Reward>::Add<CoinReward>("CoinReward"));
template <class Base>
class SubclassConverter
{
public:
    template <class T>
        requires std::is_base_of_v<Base, T>
    static bool Add(const std::string& name)
    {
        // insert keeps an existing entry, so a name used twice stays with its first class and
        // gives false.
        return GetClasses().insert({name, {typeid(T), &Make<T>, &Locate<T>, &TypeOf<T>()}}).second;
    }

    static Type::Part GetPart(const void* holder)
    {
        const auto& held = *static_cast<const std::shared_ptr<Base>*>(holder);
        if (held)
            for (const auto& [name, entry] : GetClasses())
                if (entry.Id == typeid(*held))
                    return {entry.Locate(*held), entry.What, name};
        return {};
    }
    static Type::Part MakePart(void* holder, const std::string& name)
    {
        const auto found = GetClasses().find(StripNamespace(name));
        // An unknown name leaves the holder as it was.
        if (found == GetClasses().end())
            return {};
        auto& held = *static_cast<std::shared_ptr<Base>*>(holder);
        held = found->second.Make();
        return {found->second.Locate(*held), found->second.What, name};
    }

    static std::string StripNamespace(const std::string& className)
    {
        // "Rewards.CoinReward" becomes "CoinReward". Without a dot rfind gives npos, and npos + 1
        // is 0, so the whole name stays.
        return className.substr(className.rfind('.') + 1);
    }

private:
    struct Class
    {
        std::type_index Id;
        std::shared_ptr<Base> (*Make)();
        void* (*Locate)(Base&);
        const Type* What;
    };

    static std::map<std::string, Class>& GetClasses()
    {
        // Made at the first call, so that Add can run during start-up whatever the order of the
        // source files.
        static std::map<std::string, Class> classes;
        return classes;
    }
    template <class T>
    static std::shared_ptr<Base> Make()
    {
        return std::make_shared<T>();
    }
    template <class T>
    static void* Locate(Base& held)
    {
        // The cast may shift the address when T has several bases; the fields in What count from
        // the start of T, not of Base.
        return static_cast<T*>(&held);
    }
};
}

template <class Base>
struct MakeType<std::shared_ptr<Base>>
{
    static constexpr Type Make()
    {
        Type type = PlainType<std::shared_ptr<Base>>(Kind::Subclass);
        type.GetPart = &Common::SubclassConverter<Base>::GetPart;
        type.MakePart = &Common::SubclassConverter<Base>::MakePart;
        return type;
    }
};
