#pragma once

#include "Fields.h"

#include <cstring>
#include <functional>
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

void CopyAction(void* to, const void* from);
void RedirectAction(void* action);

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

// What the actions of all arguments do alike.
class AnyAction
{
public:
    AnyAction() = default;
    AnyAction(const AnyAction& other) { CopyFrom(other); }
    AnyAction(AnyAction&& other) noexcept : _list(std::exchange(other._list, nullptr)) {}
    AnyAction& operator=(AnyAction other) noexcept
    {
        std::swap(_list, other._list);
        return *this;
    }
    ~AnyAction()
    {
        if (_list)
            Leave();
    }

    void Remove(Token token);
    void Clear();
    bool IsEmpty() const;
    explicit operator bool() const { return !IsEmpty(); }
    void Redirect();

protected:
    struct Entry
    {
        static constexpr std::size_t OperationSize = 16;

        Ref<Referable> Owner;
        void (*Call)() = nullptr;         // what calls it; of the type that the action's arguments give
        char Bytes[OperationSize] = {};   // the pointer to the member operation
        const Operation* Named = nullptr; // or an operation bound by content,
        std::string Argument;             // with its argument;
        void* Lambda = nullptr;           // or a lambda of its own
        void (*DeleteLambda)(void*) = nullptr;
        Token Number = 0;
        bool Gone = false;

        Entry() = default;
        Entry(const Entry&) = delete;
        Entry& operator=(const Entry&) = delete;
        ~Entry()
        {
            if (Lambda)
                DeleteLambda(Lambda);
        }
    };
    struct List; // apart from the action, so that it outlives one that ends in its own call

    // Holds the list while it is called.
    class Running
    {
    public:
        explicit Running(List* list);
        ~Running();
        Running(const Running&) = delete;
        Running& operator=(const Running&) = delete;

        const Entry* Next(); // what is added meanwhile waits for the next time

    private:
        List* _list;
        std::size_t _next = 0;
        std::size_t _count;
    };

    List* _list = nullptr; // none until something is added

    void AddMember(Referable* owner, const void* operation, std::size_t size, void (*call)());
    void RemoveMember(const Referable* owner, const void* operation, std::size_t size, void (*call)());
    Token AddLambda(Referable* owner, void* lambda, void (*deleteLambda)(void*), void (*call)());
    bool BindNamed(Component& target, const std::string& name, const std::string& argument, void (*call)());

private:
    void Leave();
    void Tidy();
    Entry& Append(Referable* owner, void (*call)());
    void CopyFrom(const AnyAction& other);
};

// A list of callbacks. It falls silent for an owner that is gone, calls twice what was added twice, and passes errors on
// to the caller. It may change, move and even end while it runs. A copy leaves its lambdas behind: move what has some.
template <class... Arguments>
class Action : public AnyAction
{
    using Caller = void (*)(Referable&, const Entry&, Arguments...);

public:
    // An operation of an object; Remove takes one occurrence out again.
    template <class C, class B, class... Parameters>
        requires std::is_base_of_v<B, C>
    void Add(C* owner, void (B::*operation)(Parameters...))
    {
        static_assert(sizeof(operation) <= Entry::OperationSize);
        AddMember(owner, &operation, sizeof(operation), Erase(&CallMember<C, B, Parameters...>));
    }
    template <class C, class B, class... Parameters>
        requires std::is_base_of_v<B, C>
    void Remove(C* owner, void (B::*operation)(Parameters...))
    {
        RemoveMember(owner, &operation, sizeof(operation), Erase(&CallMember<C, B, Parameters...>));
    }
    using AnyAction::Remove;

    // A lambda falls silent with its owner.
    template <class Function>
    Token Add(Referable* owner, Function function) requires std::is_invocable_v<Function, Arguments...>
    {
        return AddLambda(
            owner, new Function(std::move(function)), [](void* lambda) { delete static_cast<Function*>(lambda); },
            Erase(&CallLambda<Function>));
    }

    void operator()(Arguments... arguments) const
    {
        if (!_list)
            return;
        Running running(_list);
        while (const Entry* entry = running.Next())
            reinterpret_cast<Caller>(entry->Call)(*entry->Owner, *entry, arguments...);
    }

    // From content: an operation by name, with an argument as text ("" passes on what the action is called with).
    bool Bind(Component& target, const std::string& name, const std::string& argument)
    {
        return BindNamed(target, name, argument, Erase(&CallNamed));
    }

private:
    static auto Erase(Caller call) { return reinterpret_cast<void (*)()>(call); }

    template <class C, class B, class... Parameters>
    static void CallMember(Referable& owner, const Entry& entry, Arguments... arguments)
    {
        void (B::*operation)(Parameters...) = nullptr;
        std::memcpy(&operation, entry.Bytes, sizeof(operation));
        C& typed = dynamic_cast<C&>(owner);
        if constexpr (sizeof...(Parameters) == 0)
            (typed.*operation)();
        else
            (typed.*operation)(arguments...);
    }
    template <class Function>
    static void CallLambda(Referable&, const Entry& entry, Arguments... arguments)
    {
        std::invoke(*static_cast<Function*>(entry.Lambda), arguments...);
    }
    static void CallNamed(Referable& owner, const Entry& entry, Arguments... arguments)
    {
        std::string passed = entry.Argument;
        if constexpr (sizeof...(Arguments) > 0)
            if (passed.empty())
                passed = ToArgument(std::get<0>(std::tuple<const Arguments&...>(arguments...)));
        CallOperation(*entry.Named, owner, passed);
    }
};

template <class... Arguments>
struct MakeType<Action<Arguments...>>
{
    static constexpr Type Make()
    {
        using Calls = Action<Arguments...>;
        Type type{.What = Kind::Call, .Size = sizeof(AnyAction)};
        type.HoldsReferences = true;
        type.Copy = &CopyAction;
        type.Bind = [](void* calls, Component& target, const std::string& operation, const std::string& argument)
        { return static_cast<Calls*>(calls)->Bind(target, operation, argument); };
        type.Redirect = &RedirectAction;
        return type;
    }
};
