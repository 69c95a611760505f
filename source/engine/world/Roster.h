#pragma once

#include "ForEachComponent.h"

// The working components of one kind: a class, a base, or an interface of components. The first question for them makes
// the list, and from then on whoever begins to work joins it; see World::Working.
class Roster
{
public:
    static void Join(Component& component);
    static void Leave(const Component& component);

protected:
    Roster();
    virtual ~Roster() = default;

private:
    virtual bool IsFor(const Component& component) const = 0;
    virtual void Add(Component& component) = 0;
    virtual void Remove(const Component& component) = 0;

    static const std::vector<Roster*>& For(const Component& component);
};

template <class T>
class RosterOf final : public Roster
{
public:
    explicit RosterOf(const std::vector<Object*>& roots)
    {
        for (const Object* root : roots)
            ForEachComponent(*root,
                             [this](Component& component)
                             {
                                 if (IsPresent(component) && IsFor(component))
                                     Add(component);
                             });
    }
    const std::vector<T*>& GetMembers() const { return _members; }

private:
    std::vector<T*> _members;

    static bool IsPresent(const Component& component)
    {
        return component.IsWorking() && !component.IsDestroyed() && !component.GetObject().IsDestroyed();
    }
    bool IsFor(const Component& component) const override { return dynamic_cast<const T*>(&component); }
    void Add(Component& component) override { _members.push_back(dynamic_cast<T*>(&component)); }
    void Remove(const Component& component) override { std::erase(_members, dynamic_cast<const T*>(&component)); }
};
