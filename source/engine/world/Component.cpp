/*
 * Switches components on and off, ends them, and keeps the table of component classes. A component
 * that begins or ceases to work changes its place in the world's lists before its hook runs.
 * REGISTER_COMPONENT fills the table; Object::Add builds from an entry of it, and each component
 * keeps a pointer to its own.
 */
#include "Component.h"

#include "Routines.h"
#include "World.h"
#include "engine/core/Log.h"

#include <map>
#include <typeindex>
#include <unordered_map>

// Gives back the hold that Object::Add took with Keep; one that was never added has no object.
Component::~Component()
{
    if (_object)
        _object->Release();
}

void Component::SetEnabled(bool enabled)
{
    if (_enabled == enabled)
        return;
    // Kept even when nothing else happens now: Object::Enable reads it once the object becomes
    // active.
    _enabled = enabled;
    // One that is switched off while its object is being created has not begun.
    if (!_object->IsActive() || !_created || _destroyed || _working == enabled)
        return;
    _working = enabled;
    if (enabled)
    {
        World::Schedule(*this);
        World::Call(*this, &Component::OnEnabled, "enabling");
    }
    else
    {
        World::Unschedule(*this);
        World::Call(*this, &Component::OnDisabled, "disabling");
    }
}

RoutineHandle Component::StartRoutine(Routine routine)
{
    if (!_object->IsActive() || _destroyed || _object->IsDestroyed())
    {
        Log::Warning("{}: a routine can't start on an inactive object", _object->GetPath());
        return {};
    }
    // Set before the start, because the routine runs at once and may deactivate the object, and
    // Object::Disable stops routines only where it sees this flag.
    _hasRoutines = true;
    return Routines::Start(*this, std::move(routine));
}

void Component::StopRoutine(const RoutineHandle& handle)
{
    Routines::Stop(handle);
}

void Component::StopRoutines()
{
    Routines::StopAllOf(*this);
    _hasRoutines = false;
}

void Component::Destroy()
{
    if (_destroyed)
        return;
    _destroyed = true;
    World::Unschedule(*this);
    StopRoutines();
    World::RemoveLater(*this);
}

// --- The registry ---------------------------------------------------------------------------------------------------

namespace
{
std::unordered_map<std::type_index, ComponentType>& Registry()
{
    // Built on first use, so start-up code in any source file finds it ready. Entries stay put
    // when the map grows, which the pointers in components rely on.
    static std::unordered_map<std::type_index, ComponentType> registry;
    return registry;
}
}

const ComponentType& ComponentType::Register(const std::type_info& type, ComponentType entry)
{
    // A type registered twice keeps its first entry.
    return Registry().emplace(type, std::move(entry)).first->second;
}

const ComponentType* ComponentType::Of(const std::type_info& type)
{
    const auto found = Registry().find(type);
    if (found == Registry().end())
        throw std::logic_error(std::string("not a registered component: ") + type.name());
    return &found->second;
}

const ComponentType* ComponentType::Find(std::string_view name)
{
    const ComponentType* byShortName = nullptr;
    int count = 0;
    for (const auto& [type, entry] : Registry())
    {
        if (entry.Name == name)
            return &entry;
        if (entry.ShortName == name)
        {
            byShortName = &entry;
            ++count;
        }
    }
    // With Match3::Board and Chess::Board registered, "Board" counts 2 and finds none.
    return count == 1 ? byShortName : nullptr;
}

std::vector<const ComponentType*> ComponentType::All()
{
    std::vector<const ComponentType*> all;
    for (const auto& [type, entry] : Registry())
        all.push_back(&entry);
    std::sort(all.begin(), all.end(), [](const auto* a, const auto* b) { return a->Name < b->Name; });
    return all;
}

const Operation* FindOperation(Component& target, std::string_view name)
{
    for (const Operation& operation : target.GetType().Operations)
        if (name == operation.Name)
            return &operation;
    return nullptr;
}

Ref<Referable> ReferTo(Component& target)
{
    return &target;
}

void CallOperation(const Operation& operation, Referable& component, const std::string& argument)
{
    // The cast is unchecked, so the argument must really be a component.
    operation.Call(static_cast<Component&>(component), argument);
}
