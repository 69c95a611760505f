#pragma once

#include "Fields.h"

#include <algorithm>
#include <cstring>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <tuple>
#include <vector>

// Names one lambda in an Action, to take it out again.
using Token = std::uint64_t;

// An operation that content can bind to a click by name, with one argument as text.
struct Operation
{
    const char* Name;
    void (*Call)(Component& target, const std::string& argument);
};
using OperationTable = std::vector<Operation>;

const Operation* FindOperation(Component& target, std::string_view name);
Ref<Referable> ReferTo(Component& target);
void CallOperation(const Operation& operation, Referable& component, const std::string& argument);

template <class T>
T FromArgument(const std::string& text)
{
    if constexpr (std::is_convertible_v<const std::string&, T>)
        return text;
    else if constexpr (std::is_same_v<T, bool>)
        return text == "true" || text == "1";
    else if constexpr (std::is_enum_v<T>)
        return ValueOf<T>(text).value();
    else if constexpr (std::is_floating_point_v<T>)
        return std::stof(text);
    else
        return static_cast<T>(std::stoll(text));
}

template <class T>
std::string ToArgument(const T& value)
{
    if constexpr (std::is_convertible_v<T, std::string>)
        return value;
    else if constexpr (std::is_arithmetic_v<T>)
        return std::to_string(value);
    else
        return "";
}

struct OperationAccess
{
    template <class Declaring, class Self>
    static void Visit(OperationTable& table)
    {
        if constexpr (requires { Declaring::template NameOperations<Self>(table); })
            Declaring::template NameOperations<Self>(table);
    }
    template <class C, class R>
    static void Invoke(Component& target, R (C::*operation)(), const std::string&)
    {
        (dynamic_cast<C&>(target).*operation)();
    }
    template <class C, class R, class A>
    static void Invoke(Component& target, R (C::*operation)(A), const std::string& argument)
    {
        (dynamic_cast<C&>(target).*operation)(FromArgument<std::decay_t<A>>(argument));
    }
};

#define OPERATION_ENTRY(unused, operation)                                                                             \
    table.push_back({#operation, [](Component& target, const std::string& argument)                                    \
                     { OperationAccess::Invoke(target, &Self::operation, argument); }});
#define OPERATIONS(...)                                                                                                \
    friend struct ::OperationAccess;                                                                                   \
    template <class Self>                                                                                              \
    static void NameOperations(OperationTable& table)                                                                  \
    {                                                                                                                  \
        FOR_EACH(OPERATION_ENTRY, 0, __VA_ARGS__)                                                                      \
    }
#define OPERATIONS_OF(base, ...)                                                                                       \
    friend struct ::OperationAccess;                                                                                   \
    template <class Self>                                                                                              \
    static void NameOperations(OperationTable& table)                                                                  \
    {                                                                                                                  \
        OperationAccess::Visit<base, Self>(table);                                                                     \
        FOR_EACH(OPERATION_ENTRY, 0, __VA_ARGS__)                                                                      \
    }

// A list of callbacks. It falls silent for an owner that is gone, calls twice what was added twice, and passes errors on
// to the caller. It may change, move and even end while it runs.
template <class... Arguments>
class Action
{
public:
    Action() = default;
    Action(const Action& other) { CopyFrom(other); }
    Action(Action&& other) noexcept : _list(std::exchange(other._list, nullptr)) {}
    Action& operator=(const Action& other)
    {
        if (this != &other)
            *this = Action(other);
        return *this;
    }
    Action& operator=(Action&& other) noexcept
    {
        Action taken(std::move(other));
        std::swap(_list, taken._list);
        return *this;
    }
    ~Action()
    {
        if (!_list)
            return;
        for (auto& entry : _list->Entries)
            entry->Gone = true;
        _list->IsLeft = true;
        const Running last(*_list); // unless a call still runs, which then ends the list
    }

    // An operation of an object; Remove takes one occurrence out again.
    template <class C, class B, class... Parameters>
        requires std::is_base_of_v<B, C>
    void Add(C* owner, void (B::*operation)(Parameters...)) { Append(MakeEntry(owner, operation)); }
    template <class C, class B, class... Parameters>
        requires std::is_base_of_v<B, C>
    void Remove(C* owner, void (B::*operation)(Parameters...))
    {
        const auto wanted = MakeEntry(owner, operation);
        for (auto& entry : Entries())
            if (!entry->Gone && entry->Equals(*wanted))
            {
                entry->Gone = true;
                break;
            }
        Tidy();
    }

    // A lambda falls silent with its owner.
    template <class Function>
    Token Add(Referable* owner, Function function) requires std::is_invocable_v<Function, Arguments...>
    {
        auto entry = std::make_unique<Entry>();
        entry->Owner = owner;
        entry->Lambda = std::move(function);
        const Token number = entry->Number = NextToken();
        Append(std::move(entry));
        return number;
    }
    void Remove(Token token)
    {
        for (auto& entry : Entries())
            if (entry->Number == token && token != 0)
                entry->Gone = true;
        Tidy();
    }

    void Clear()
    {
        for (auto& entry : Entries())
            entry->Gone = true;
        Tidy();
    }

    void operator()(Arguments... arguments) const
    {
        if (!_list)
            return;
        const Running running(*_list);
        const std::size_t count = running.Called.Entries.size(); // what is added meanwhile waits for the next time
        for (std::size_t index = 0; index < count; ++index)
            if (Entry& entry = *running.Called.Entries[index]; !entry.Gone)
                entry.Call(arguments...);
    }

    bool IsEmpty() const
    {
        for (const auto& entry : Entries())
            if (!entry->Gone && entry->Owner)
                return false;
        return true;
    }
    explicit operator bool() const { return !IsEmpty(); }

    // From content: an operation by name, with an argument as text ("" passes on what the action is called with).
    bool Bind(Component& target, const std::string& name, const std::string& argument);
    void Redirect()
    {
        for (auto& entry : Entries())
            if (Anchor* anchor = entry->Owner.GetAnchor(); anchor && anchor->Copy)
                entry->Owner = anchor->Copy;
    }

private:
    struct Entry
    {
        static constexpr std::size_t OperationSize = 16;
        using Caller = void (*)(Referable&, const Entry&, Arguments...);

        Ref<Referable> Owner;
        Caller Member = nullptr;
        alignas(8) char Bytes[OperationSize] = {}; // the pointer to the member operation
        const Operation* Named = nullptr;
        std::string Argument;
        std::function<void(Arguments...)> Lambda;
        Token Number = 0;
        bool Gone = false;

        bool Equals(const Entry& other) const
        {
            return Owner == other.Owner && Member && Member == other.Member &&
                   std::memcmp(Bytes, other.Bytes, OperationSize) == 0;
        }
        void Call(Arguments... arguments) const
        {
            Referable* owner = Owner;
            if (!owner)
                return;
            if (Member)
                Member(*owner, *this, arguments...);
            else if (Named)
                CallNamed(*owner, arguments...);
            else
                Lambda(arguments...);
        }
        void CallNamed(Referable& owner, Arguments... arguments) const;
    };

    // Apart from the action, so that it outlives one that ends in its own call.
    struct List
    {
        std::vector<std::unique_ptr<Entry>> Entries;
        int Calls = 0; // that run now
        bool IsLeft = false;

        // Never inlined: the compiler doesn't know that IsLeft is set only at the end, and warns of what comes after.
        [[gnu::noinline]] void End() { delete this; }
        void Tidy()
        {
            const auto isOver = [](const auto& entry) { return entry->Gone || !entry->Owner; };
            if (std::ranges::none_of(Entries, isOver))
                return;
            // They end when the list is whole again: what a lambda held may come back to it.
            std::vector<std::unique_ptr<Entry>> over;
            for (auto& entry : Entries)
                if (isOver(entry))
                    over.push_back(std::move(entry));
            std::erase(Entries, nullptr);
        }
    };
    struct Running
    {
        List& Called;
        explicit Running(List& list) : Called(list) { ++Called.Calls; }
        ~Running()
        {
            if (Called.Calls == 1)
                Called.Tidy();
            if (--Called.Calls == 0 && Called.IsLeft)
                Called.End();
        }
        Running(const Running&) = delete;
        Running& operator=(const Running&) = delete;
    };

    List* _list = nullptr; // none until something is added

    std::span<const std::unique_ptr<Entry>> Entries() const
    {
        return _list ? std::span<const std::unique_ptr<Entry>>(_list->Entries)
                     : std::span<const std::unique_ptr<Entry>>();
    }
    void Append(std::unique_ptr<Entry> entry)
    {
        if (!_list)
            _list = new List;
        _list->Entries.push_back(std::move(entry));
    }
    void Tidy()
    {
        if (_list && _list->Calls == 0)
            _list->Tidy();
    }

    template <class C, class B, class... Parameters>
    static std::unique_ptr<Entry> MakeEntry(C* owner, void (B::*operation)(Parameters...))
    {
        static_assert(sizeof(operation) <= Entry::OperationSize);
        auto entry = std::make_unique<Entry>();
        entry->Owner = owner;
        std::memcpy(entry->Bytes, &operation, sizeof(operation));
        entry->Member = [](Referable& target, const Entry& self, Arguments... arguments)
        {
            void (B::*called)(Parameters...) = nullptr;
            std::memcpy(&called, self.Bytes, sizeof(called));
            C& typed = dynamic_cast<C&>(target);
            if constexpr (sizeof...(Parameters) == 0)
                (typed.*called)();
            else
                (typed.*called)(arguments...);
        };
        return entry;
    }
    static Token NextToken()
    {
        static Token last = 0;
        return ++last;
    }
    // Lambdas know nothing of copies, so they stay with the original.
    void CopyFrom(const Action& other)
    {
        for (const auto& entry : other.Entries())
            if (!entry->Gone && !entry->Lambda)
                Append(std::make_unique<Entry>(*entry));
    }
};

template <class... Arguments>
struct MakeType<Action<Arguments...>>
{
    static constexpr Type Make()
    {
        using Calls = Action<Arguments...>;
        Type type = PlainType<Calls>(Kind::Call);
        type.HoldsReferences = true;
        type.Bind = [](void* calls, Component& target, const std::string& operation, const std::string& argument)
        { return static_cast<Calls*>(calls)->Bind(target, operation, argument); };
        type.Redirect = [](void* calls) { static_cast<Calls*>(calls)->Redirect(); };
        return type;
    }
};

template <class... Arguments>
bool Action<Arguments...>::Bind(Component& target, const std::string& name, const std::string& argument)
{
    const Operation* operation = FindOperation(target, name);
    if (!operation)
        return false;
    auto entry = std::make_unique<Entry>();
    entry->Owner = ReferTo(target);
    entry->Named = operation;
    entry->Argument = argument;
    Append(std::move(entry));
    return true;
}

template <class... Arguments>
void Action<Arguments...>::Entry::CallNamed(Referable& owner, Arguments... arguments) const
{
    std::string passed = Argument;
    if constexpr (sizeof...(Arguments) > 0)
        if (passed.empty())
            passed = ToArgument(std::get<0>(std::tuple<const Arguments&...>(arguments...)));
    CallOperation(*Named, owner, passed);
}
