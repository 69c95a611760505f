/*
 * Holds the open scenes with their root objects, and does what concerns the whole world: changing
 * scenes, finding objects by path, passing on notices, and starting over. Loads and unloads are
 * only queued; ChangeScenes carries them out in order, reading a scene as a sleeping tree and then
 * waking it. Components may destroy objects or ask for scenes while they are being called, so the
 * loops that wake, notify or remove go over copies and ask each reference whether its object still
 * stands.
 */
#include "World.h"

#include "Clock.h"
#include "ForEachComponent.h"
#include "Phases.h"
#include "Routines.h"
#include "Task.h"
#include "Template.h"
#include "engine/core/Guard.h"
#include "engine/core/Log.h"

#include <algorithm>

struct SceneRequest
{
    std::string Name;
    bool IsLoad;
    // Counts for a load only.
    SceneMode Mode;
    std::function<void(bool)> Done;
};

namespace
{
// Held by pointer, so that a Scene keeps its address while the list grows: `targetScene` and the
// `_scene` of the roots point at it.
std::vector<std::unique_ptr<Scene>> scenes;
Scene* targetScene = nullptr; // where new roots go
std::string activeScene;
std::vector<SceneRequest> requests;

Action<std::string> activeSceneChanged;
bool focus = true;
bool quitting = false;
int run = 0;

Scene& PersistentScene()
{
    for (const auto& scene : scenes)
        if (scene->IsPersistent)
            return *scene;
    scenes.push_back(std::make_unique<Scene>(Scene{"Persistent", {}, true}));
    return *scenes.back();
}
}

// --- Scenes ---------------------------------------------------------------------------------------------------------

Scene& World::CurrentScene()
{
    if (targetScene)
        return *targetScene;
    for (const auto& scene : scenes)
        if (!scene->IsPersistent)
            return *scene;
    // This one has no name and doesn't become the target; the next call finds it in the loop
    // above.
    scenes.push_back(std::make_unique<Scene>());
    return *scenes.back();
}

// The root must stand in a scene already, since its `_scene` is followed without a test.
void World::MoveToPersistent(Object& root)
{
    Scene& home = PersistentScene();
    if (root._scene == &home)
        return;
    std::erase(root._scene->Roots, &root);
    root._scene = &home;
    home.Roots.push_back(&root);
}

bool World::HasScene(std::string_view name)
{
    return Assets::Exists("scenes/" + std::string(name) + ".json");
}

void World::LoadScene(const std::string& name, SceneMode mode, std::function<void(bool)> done)
{
    requests.push_back({name, true, mode, std::move(done)});
}

void World::UnloadScene(const std::string& name, std::function<void(bool)> done)
{
    requests.push_back({name, false, SceneMode::Additive, std::move(done)});
}

// The scene is destroyed at the end, so the caller's reference is dead afterwards.
void World::CloseScene(Scene& scene)
{
    // Its objects are told while all of them answer, then all go.
    const std::vector<Object*> roots = scene.Roots;
    for (const Object* root : roots)
        ForEachComponent(*root, [](Component& component) { SayGoodbye(component); });
    for (const Ref<Object>& root : std::vector<Ref<Object>>(scene.Roots.begin(), scene.Roots.end()))
        if (root)
            Remove(*root);
    // New roots then go to the first scene left that isn't persistent.
    if (targetScene == &scene)
        targetScene = nullptr;
    std::erase_if(scenes, [&](const auto& one) { return one.get() == &scene; });
}

bool World::OpenScene(const SceneRequest& request)
{
    Json::Problems problems;
    // Read before anything is closed, so a scene that is missing or no JSON leaves the present
    // ones standing.
    const auto roots = Template::ReadScene(request.Name, problems);
    for (const Json::Problem& problem : problems)
        Log::Error("scenes/{}.json:{}: {}", request.Name, problem.Line, problem.Text);
    if (!roots)
        return false;

    if (request.Mode == SceneMode::Single)
    {
        RemoveDestroyed();
        // Goes backwards and compares the size again, because the code called while a scene closes
        // may change the list.
        for (std::size_t index = scenes.size(); index-- > 0;)
            if (index < scenes.size() && !scenes[index]->IsPersistent)
                CloseScene(*scenes[index]);
        RemoveDestroyed();
        activeScene = request.Name;
    }
    scenes.push_back(std::make_unique<Scene>(Scene{request.Name, {}}));
    // Set before waking, so that roots made by the new components go to this scene. An additive
    // load moves the target too, but leaves `activeScene` as it was.
    targetScene = scenes.back().get();
    Wake(*targetScene, *roots);
    return true;
}

// The whole scene is created before the first object of it is enabled.
void World::Wake(Scene& scene, const std::vector<Object*>& roots)
{
    std::vector<Object*> awake;
    const auto wake = [&](const auto& self, Object& object, bool parentActive) -> void
    {
        object._asleep = false;
        // An object is active only if its parents are too: under a switched-off panel, a button
        // that is itself switched on stays inactive and out of `awake`.
        object._active = parentActive && object._activeSelf;
        if (object._active)
            awake.push_back(&object);
        for (Object* child : object._children)
            self(self, *child, object._active);
    };
    // The roots are all listed and marked before the first component is created, so that
    // components can find one another from the start.
    for (Object* root : roots)
    {
        root->_scene = &scene;
        scene.Roots.push_back(root);
    }
    for (Object* root : roots)
        wake(wake, *root, true);
    for (const Ref<Object>& object : std::vector<Ref<Object>>(awake.begin(), awake.end()))
        if (object && object->IsActive())
            object->CreateComponents();
    // Asked anew, because creating one component may have destroyed or switched off an object
    // further on.
    for (const Ref<Object>& object : std::vector<Ref<Object>>(awake.begin(), awake.end()))
        if (object && object->IsActive())
            object->Enable();
}

void World::ChangeScenes()
{
    // Taken out first: requests that come up during these changes wait for the next call.
    for (const SceneRequest& request : std::exchange(requests, {}))
    {
        bool found = false;
        if (request.IsLoad)
            found = OpenScene(request);
        else
            for (std::size_t index = 0; index < scenes.size() && !found; ++index)
                if (scenes[index]->Name == request.Name && !scenes[index]->IsPersistent)
                {
                    CloseScene(*scenes[index]);
                    found = true;
                }
        if (!found)
            Log::Error("There is no scene \"{}\" to {}", request.Name, request.IsLoad ? "load" : "unload");
        const auto describe = [&] { return fmt::format("{}: a listener of the scene", request.Name); };
        if (request.Done)
            Guard([&] { request.Done(found); }, describe);
        // Told after the request's own listener, and also when the same scene was loaded again,
        // unlike in SetActiveScene.
        if (found && request.IsLoad && request.Mode == SceneMode::Single)
            Guard([] { activeSceneChanged(activeScene); }, describe);
    }
}

void World::SetActiveScene(const std::string& name)
{
    const auto scene = std::ranges::find(scenes, name, [](const auto& one) { return one->Name; });
    if (scene == scenes.end())
        return;
    // Set even if the name is active already, since an additive load may have moved the target
    // elsewhere.
    targetScene = scene->get();
    if (std::exchange(activeScene, name) != name)
        activeSceneChanged(name);
}

std::string World::GetActiveScene()
{
    return activeScene;
}

bool World::IsLoaded(std::string_view name)
{
    return std::any_of(scenes.begin(), scenes.end(), [&](const auto& scene) { return scene->Name == name; });
}

int World::CountScenes()
{
    return static_cast<int>(
        std::count_if(scenes.begin(), scenes.end(), [](const auto& scene) { return !scene->IsPersistent; }));
}

Action<std::string>& World::ActiveSceneChanged()
{
    return activeSceneChanged;
}

std::vector<Object*> World::GetRoots()
{
    std::vector<Object*> roots;
    for (const auto& scene : scenes)
        roots.insert(roots.end(), scene->Roots.begin(), scene->Roots.end());
    return roots;
}

namespace
{
// Depth first; an inactive object hides its whole branch. With "Panel/Title", the Panel may lie at
// any depth, but Title is sought from it. A Panel without an active Title doesn't end the search,
// which goes on among its children.
Object* FindBelow(Object& object, std::string_view name, std::string_view rest)
{
    if (!object.IsActive())
        return nullptr;
    if (object.Name == name)
    {
        if (rest.empty())
            return &object;
        if (Object* found = object.FindChild(rest); found && found->IsActive())
            return found;
    }
    for (Object* child : object.GetChildren())
        if (Object* found = FindBelow(*child, name, rest))
            return found;
    return nullptr;
}
}

Object* World::Find(std::string_view path)
{
    const std::size_t end = path.find('/');
    const std::string_view rest = end == std::string_view::npos ? "" : path.substr(end + 1);
    for (Object* root : GetRoots())
        if (Object* found = FindBelow(*root, path.substr(0, end), rest))
            return found;
    return nullptr;
}

// --- The world outside ----------------------------------------------------------------------------------------------

void World::TellAll(void (*tell)(Component&, bool), bool value)
{
    // Gathered before the first is told, so components that a notice creates are left out and
    // those it destroys are skipped.
    std::vector<Ref<Component>> all;
    for (const Object* root : GetRoots())
        ForEachComponent(*root,
                         [&](Component& component)
                         {
                             if (component._created)
                                 all.push_back(&component);
                         });
    for (const Ref<Component>& one : all)
        if (Component* component = one)
            Guard([&] { tell(*component, value); }, [&] { return component->GetObject().GetPath() + ": a notice"; });
}

void World::SetFocus(bool hasFocus)
{
    // Tells only of a change; SetPaused tells at each call, even with the same value.
    if (std::exchange(focus, hasFocus) != hasFocus)
        TellAll([](Component& component, bool value) { component.OnFocusChanged(value); }, hasFocus);
}

bool World::HasFocus()
{
    return focus;
}

void World::SetPaused(bool paused)
{
    TellAll([](Component& component, bool value) { component.OnPaused(value); }, paused);
}

void World::RequestQuit()
{
    quitting = true;
}

bool World::IsQuitting()
{
    return quitting;
}

void World::Quit()
{
    // Set before the notices, so that a component asking IsQuitting meanwhile gets true. The
    // storage phase comes last, after the components have had their say.
    quitting = true;
    TellAll([](Component& component, bool) { component.OnQuitting(); }, true);
    Phases::Run(Phase::Storage);
}

void World::Clear()
{
    requests.clear();
    RemoveDestroyed();
    // Runs until the list is empty, which also closes a scene that comes up while another ends.
    while (!scenes.empty())
        CloseScene(*scenes.back());
    RemoveDestroyed();
    scenes.clear(); // destruction steps may have made new roots
    // After the objects, because their last calls may still start tasks or routines.
    Tasks::Clear();
    Routines::Clear();
    Phases::Reset();
    activeSceneChanged.Clear();
    activeScene.clear();
    targetScene = nullptr;
    focus = true;
    quitting = false;
    // The one value here that isn't set back: it grows with each Clear and so tells one run from
    // the next.
    ++run;
    Clock::Reset();
}

int World::GetRun()
{
    return run;
}

// Counts inactive objects and the persistent scene too, but no templates, as their trees stand in
// no scene.
int World::CountObjects()
{
    int count = 0;
    const auto visit = [&](const auto& self, const Object& object) -> void
    {
        ++count;
        for (const Object* child : object.GetChildren())
            self(self, *child);
    };
    for (const Object* root : GetRoots())
        visit(visit, *root);
    return count;
}
