#pragma once

#include "engine/core/AtStart.h"
#include "Routine.h"
#include "engine/core/Action.h"
#include "engine/core/Fields.h"

#include <string_view>

class Object;

// What an object does. The runtime calls the hooks that a component overrides (keep them public):
//
//   OnCreated    inside the call that makes the object, once its whole tree stands; for an object that begins
//                inactive, when it is first activated
//   OnEnabled    each time the component begins to work, OnDisabled each time it ceases to
//   OnStarted    once, before the first click, contact, update or animator step
//   PhysicsStep, Update, LateUpdate    every step or frame while it works
//   OnDestroyed  while it and its neighbours still answer
//
// An error thrown by a hook is logged with the object's name, and the frame goes on.
class Component : public Referable
{
public:
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    virtual void OnStarted() {}
    virtual void PhysicsStep() {}
    virtual void Update() {}
    virtual void LateUpdate() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}
    virtual void OnFocusChanged(bool) {}
    virtual void OnPaused(bool) {}
    virtual void OnQuitting() {}

    // What it adds to a picture of the world while it works; see Drawing.h. What BeginDrawing sets, a clip or a fade,
    // holds for its object and all below.
    virtual void BeginDrawing(class Drawing&) const {}
    virtual void Draw(class Drawing&) const {}

    Object& GetObject() const { return *_object; }
    // The first component of a type on the same object, or none.
    template <class T>
    T* Get() const;
    template <class T>
    T* GetInParents() const;
    template <class T>
    T* GetInChildren(bool evenInactive = false) const;

    // Stops the per-frame calls only; clicks, routines and direct calls go on.
    void SetEnabled(bool enabled);
    bool IsEnabled() const { return _enabled; }
    // Enabled on an active object.
    bool IsWorking() const { return _working; }

    // Runs at once up to its first wait. Ends with this component, or when its object is deactivated.
    RoutineHandle StartRoutine(Routine routine);
    void StopRoutine(const RoutineHandle& handle);
    void StopRoutines();

    // Takes effect at the end of the frame; the object and its other components stay.
    void Destroy();
    bool IsDestroyed() const { return _destroyed; }

    const struct ComponentType& GetType() const { return *_type; }
    ~Component() override;

private:
    friend class Object;
    friend class World;

    Object* _object = nullptr; // its memory stays as long as the component's
    const ComponentType* _type = nullptr;
    int _callPlaces[3] = {-1, -1, -1}; // in the world's lists of whom to call; -1 for none
    bool _enabled = true;
    bool _created = false;
    bool _started = false;
    bool _working = false;
    bool _destroyed = false;
    bool _hasRoutines = false;
};

// The entry that content, cloning and the playtester use for a component class.
struct ComponentType
{
    std::string_view Name; // as registered: "Match3::Board"
    std::string_view ShortName;
    Component* (*Make)();
    const FieldTable& (*Fields)();
    OperationTable Operations;
    bool Hooked[3];                               // overrides PhysicsStep, Update, LateUpdate
    mutable std::vector<class Roster*> Rosters{}; // that its working components are on
    mutable std::size_t RostersKnown = 0;

    // By full name, or by short name where only one class has it.
    static const ComponentType* Find(std::string_view name);
    static const ComponentType* Of(const std::type_info& type);
    static std::vector<const ComponentType*> All();
    static const ComponentType& Register(const std::type_info& type, ComponentType entry);

    template <class T>
    static ComponentType Describe(std::string_view name)
    {
        ComponentType entry{};
        entry.Name = name;
        entry.ShortName = name.substr(name.rfind(':') + 1);
        entry.Make = []() -> Component* { return new T; };
        entry.Fields = &FieldsOf<T>;
        OperationAccess::Visit<T, T>(entry.Operations);
        entry.Hooked[0] = !std::is_same_v<decltype(&T::PhysicsStep), void (Component::*)()>;
        entry.Hooked[1] = !std::is_same_v<decltype(&T::Update), void (Component::*)()>;
        entry.Hooked[2] = !std::is_same_v<decltype(&T::LateUpdate), void (Component::*)()>;
        return entry;
    }
};

// In the component's source file, outside any namespace: REGISTER_COMPONENT(Match3::Board)
#define REGISTER_COMPONENT(...)                                                                                        \
    AT_START(ComponentType::Register(typeid(__VA_ARGS__), ComponentType::Describe<__VA_ARGS__>(#__VA_ARGS__)));

#include "Object.h"
