/*
 * Keeps the callbacks of an action in a list of its own on the heap, made at the first Append.
 * Removing only marks an entry as gone; Tidy destroys marked entries and those whose owner has
 * ended, but not while a call walks the list by index. Running counts those calls, and the last to
 * finish tidies, then deletes the list if its action has ended meanwhile.
 */
#include "Action.h"

#include <algorithm>
#include <memory>

struct AnyAction::List
{
    // Held by pointer, so that an entry stays in place when a callback adds more and the vector
    // grows.
    std::vector<std::unique_ptr<Entry>> Entries;
    int Calls = 0; // that run now
    bool IsLeft = false;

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

AnyAction::Running::Running(List* list) : _list(list), _count(list->Entries.size())
{
    ++_list->Calls;
}

AnyAction::Running::~Running()
{
    // Tidied while still counted: an ending lambda may remove entries or end the action, and with
    // Calls above 0 neither starts a second Tidy or deletes the list too early.
    if (_list->Calls == 1)
        _list->Tidy();
    if (--_list->Calls == 0 && _list->IsLeft)
        delete _list;
}

const AnyAction::Entry* AnyAction::Running::Next()
{
    while (_next < _count)
        if (const Entry& entry = *_list->Entries[_next++]; !entry.Gone && entry.Owner)
            return &entry;
    return nullptr;
}

void AnyAction::Leave()
{
    for (auto& entry : _list->Entries)
        entry->Gone = true;
    _list->IsLeft = true;
    const Running last(_list); // unless a call still runs, which then ends the list
}

void AnyAction::Tidy()
{
    if (_list && _list->Calls == 0)
        _list->Tidy();
}

AnyAction::Entry& AnyAction::Append(Referable* owner, void (*call)())
{
    if (!_list)
        _list = new List;
    // Those of former scenes make room for the next, or a list that is seldom called would only grow.
    if (_list->Entries.size() == _list->Entries.capacity())
        Tidy();
    Entry& entry = *_list->Entries.emplace_back(std::make_unique<Entry>());
    entry.Owner = owner;
    entry.Call = call;
    return entry;
}

void AnyAction::AddMember(Referable* owner, const void* operation, std::size_t size, void (*call)())
{
    std::memcpy(Append(owner, call).Bytes, operation, size);
}

void AnyAction::RemoveMember(const Referable* owner, const void* operation, std::size_t size, void (*call)())
{
    if (!_list)
        return;
    // Call is compared as well, since the bytes of operations of different types may be equal.
    for (auto& entry : _list->Entries)
        if (!entry->Gone && entry->Owner.GetTarget() == owner && entry->Call == call &&
            std::memcmp(entry->Bytes, operation, size) == 0)
        {
            entry->Gone = true;
            break;
        }
    Tidy();
}

Token AnyAction::AddLambda(Referable* owner, void* lambda, void (*deleteLambda)(void*), void (*call)())
{
    // One counter for all actions, so lambdas in different lists get different tokens too. The
    // first is 1, which leaves 0 for entries without one.
    static Token last = 0;
    Entry& entry = Append(owner, call);
    entry.Lambda = lambda;
    entry.DeleteLambda = deleteLambda;
    return entry.Number = ++last;
}

bool AnyAction::BindNamed(Component& target, const std::string& name, const std::string& argument, void (*call)())
{
    // Looked up before Append, so that an unknown name leaves no entry behind.
    const Operation* operation = FindOperation(target, name);
    if (!operation)
        return false;
    Entry& entry = Append(ReferTo(target), call);
    entry.Named = operation;
    entry.Argument = argument;
    return true;
}

void AnyAction::Remove(Token token)
{
    // Member and named entries keep Number 0, so token 0 would take them all out.
    if (!_list || token == 0)
        return;
    for (auto& entry : _list->Entries)
        if (entry->Number == token)
            entry->Gone = true;
    Tidy();
}

void AnyAction::Clear()
{
    if (!_list)
        return;
    for (auto& entry : _list->Entries)
        entry->Gone = true;
    Tidy();
}

bool AnyAction::IsEmpty() const
{
    return !_list ||
           std::ranges::none_of(_list->Entries, [](const auto& entry) { return !entry->Gone && entry->Owner; });
}

void AnyAction::Redirect()
{
    if (!_list)
        return;
    // An owner that has no copy stays as it is.
    for (auto& entry : _list->Entries)
        if (Anchor* anchor = entry->Owner.GetAnchor(); anchor && anchor->Copy)
            entry->Owner = anchor->Copy;
}

// Lambdas know nothing of copies, so they stay with the original.
void AnyAction::CopyFrom(const AnyAction& other)
{
    if (!other._list)
        return;
    for (const auto& entry : other._list->Entries)
        if (!entry->Gone && !entry->Lambda)
        {
            // The copy still calls the original's owner, until Redirect points it to that owner's
            // copy.
            Entry& copy = Append(entry->Owner, entry->Call);
            std::ranges::copy(entry->Bytes, copy.Bytes);
            copy.Named = entry->Named;
            copy.Argument = entry->Argument;
        }
}

// The assignment takes its argument by value: the new list is built first, and the old one leaves
// with the temporary.
void CopyAction(void* to, const void* from)
{
    *static_cast<AnyAction*>(to) = *static_cast<const AnyAction*>(from);
}

void RedirectAction(void* action)
{
    static_cast<AnyAction*>(action)->Redirect();
}
