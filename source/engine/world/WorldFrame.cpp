/*
 * Steps the frame and decides whom it calls. Schedule puts a component into one list per hook and
 * remembers its place there; Unschedule empties that slot, and CloseGaps packs the lists when the
 * next frame begins. Start steps wait in a queue that is drained before each pass over a list.
 * RemoveLater only notes a request, and RemoveDestroyed carries it out between layout and drawing,
 * when no list is being walked.
 */
#include "World.h"

#include "Clock.h"
#include "ForEachComponent.h"
#include "Phases.h"
#include "Routines.h"
#include "Task.h"
#include "engine/core/Guard.h"
#include "engine/interface/Rectangle.h"

// Whom a frame calls, in which order, and how the destroyed leave.

namespace
{
// The values index `calls`, a component's _callPlaces and its type's Hooked alike, so all three
// must keep the same order.
enum Hook
{
    PhysicsSteps,
    Updates,
    LateUpdates,
    HookCount
};

std::vector<Component*> calls[HookCount]; // with gaps where a component left, closed between frames
bool hasGaps = false;
std::vector<Ref<Component>> unstarted;
std::vector<Ref<Object>> doomedObjects;
std::vector<Ref<Component>> doomedComponents;

AT_START(Phases::AddReset(
    []
    {
        unstarted.clear();
        for (auto& list : calls)
            list.clear();
    }));
}

void World::CloseGaps()
{
    if (!std::exchange(hasGaps, false))
        return;
    for (int hook = 0; hook < HookCount; ++hook)
    {
        // Erasing moves later entries down, so places are written anew: [A, null, C] becomes [A,
        // C] and C's place goes from 2 to 1. With the old place, Unschedule would empty the wrong
        // slot.
        std::erase(calls[hook], nullptr);
        for (std::size_t place = 0; place < calls[hook].size(); ++place)
            calls[hook][place]->_callPlaces[hook] = static_cast<int>(place);
    }
}

// An error of one component is its own: the others and the frame go on.
void World::Call(Component& component, void (Component::*hook)(), const char* step)
{
    Guard([&] { (component.*hook)(); },
          [&] { return fmt::format("{} ({}): {}", component.GetObject().GetPath(), component.GetType().Name, step); });
}

// --- Who is called --------------------------------------------------------------------------------------------------

void World::Schedule(Component& component)
{
    for (int hook = 0; hook < HookCount; ++hook)
        if (component._type->Hooked[hook])
        {
            component._callPlaces[hook] = static_cast<int>(calls[hook].size());
            calls[hook].push_back(&component);
        }
    if (!component._started)
        unstarted.push_back(&component);
    Roster::Join(component);
}

void World::Unschedule(Component& component)
{
    for (int hook = 0; hook < HookCount; ++hook)
    {
        const int place = std::exchange(component._callPlaces[hook], -1);
        if (place < 0)
            continue;
        // Emptied, not erased, because CallAll may be walking this list by index; a shift would
        // make it skip a component.
        calls[hook][place] = nullptr;
        hasGaps = true;
    }
    Roster::Leave(component);
}

void World::StartPending()
{
    // Each round takes the whole queue away first, so a start step that schedules more components
    // fills a fresh one, which the next round handles in the same call.
    while (!unstarted.empty())
        for (const Ref<Component>& waiting : std::exchange(unstarted, {}))
        {
            Component* component = waiting;
            // One that stopped working before its turn is dropped here; Schedule queues it again
            // later, as _started is still false.
            if (!component || component->_started || !component->_working || component->_destroyed ||
                component->_object->_destroyed)
                continue;
            // Set before the call, so that a start step which leads back here can't start the
            // component twice.
            component->_started = true;
            Call(*component, &Component::OnStarted, "start");
        }
}

template <void (Component::*Hook)()>
void World::CallAll(int list, const char* step)
{
    StartPending();
    const std::size_t count = calls[list].size(); // newcomers begin next frame, after their start
    // Read by index, since a hook that schedules components can grow the vector and move its
    // storage.
    for (std::size_t index = 0; index < count; ++index)
        if (Component* component = calls[list][index])
            Call(*component, Hook, step);
}

void World::PhysicsStep()
{
    CallAll<&Component::PhysicsStep>(PhysicsSteps, "physics step");
}

void World::Start()
{
    StartPending();
}

// --- One frame ------------------------------------------------------------------------------------------------------

void World::Frame(double seconds)
{
    Clock::BeginFrame(seconds);
    CloseGaps();

    Tasks::Step();
    Phases::Run(Phase::Services);
    ChangeScenes();
    StartPending();
    Phases::Run(Phase::Input);
    StartPending();
    Phases::Run(Phase::Physics);
    CallAll<&Component::Update>(Updates, "update");
    Routines::Step(false);
    StartPending();
    Phases::Run(Phase::Animators);
    CallAll<&Component::LateUpdate>(LateUpdates, "late update");
    Phases::Run(Phase::Layout);
    RemoveDestroyed();
    Phases::Run(Phase::Drawing);
    Routines::Step(true);
    Phases::Run(Phase::Storage);
}

// --- Removal --------------------------------------------------------------------------------------------------------

void World::RemoveLater(Object& object)
{
    doomedObjects.push_back(&object);
}

void World::RemoveLater(Component& component)
{
    doomedComponents.push_back(&component);
}

void World::RemoveDestroyed()
{
    while (!doomedObjects.empty() || !doomedComponents.empty())
    {
        // Components go first; those of an already destroyed object are skipped, as Delete has
        // retired them. Hooks called on the way may doom more, hence the outer loop.
        for (const Ref<Component>& doomed : std::exchange(doomedComponents, {}))
            if (Component* component = doomed; component && !component->_object->_destroyed)
                Remove(*component);
        for (const Ref<Object>& doomed : std::exchange(doomedObjects, {}))
            if (Object* object = doomed)
                Remove(*object);
    }
}

void World::SayGoodbye(Component& component)
{
    if (std::exchange(component._working, false))
    {
        Unschedule(component);
        Call(component, &Component::OnDisabled, "disabling");
    }
    if (component._created)
        Call(component, &Component::OnDestroyed, "destruction");
    // With _working and _created both down, a second goodbye calls no hook.
    component._created = false;
}

void World::Remove(Component& component)
{
    SayGoodbye(component);
    Object& object = *component._object;
    std::erase(object._components, &component);
    // _rectangle may point at this very component and must not outlive it.
    if (static_cast<Component*>(object._rectangle) == &component)
        object._rectangle = nullptr;
    component.Retire();
}

// All hooks run while the whole tree still answers.
void World::Remove(Object& object)
{
    ForEachComponent(object, [](Component& component) { SayGoodbye(component); });
    object.Detach();
    Delete(object);
}

void World::Delete(Object& object)
{
    // A child's Delete clears its own _parent but leaves this list alone, so the loop stays valid
    // until the clear below.
    for (Object* child : object._children)
        Delete(*child);
    object._children.clear();
    for (Component* component : object._components)
    {
        if (component->_hasRoutines)
            component->StopRoutines();
        component->_destroyed = true;
        component->Retire();
    }
    object._components.clear();
    object._rectangle = nullptr;
    object._parent = nullptr;
    object._active = false;
    object._destroyed = true;
    object._asleep = true; // a task may still hold it; nothing comes to life in it
    object.Retire();
}
