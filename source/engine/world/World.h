#pragma once

#include "Roster.h"

#include <functional>
#include <string>
#include <string_view>

enum class SceneMode
{
    Single, // replaces all loaded scenes but for persistent objects
    Additive
};

// A loaded scene: a named tree of objects.
struct Scene
{
    std::string Name;
    std::vector<Object*> Roots;
    bool IsPersistent = false; // the home of persistent objects; not counted as a loaded scene
};

// All living objects, and the order in which a frame calls them.
class World
{
public:
    // Scenes. A change happens at the start of a later frame, never inside the call that asks. `done` runs after the
    // creation steps of the new objects and before their start steps, with false when there is no such scene.
    static void LoadScene(const std::string& name, SceneMode mode, std::function<void(bool found)> done = {});
    static void UnloadScene(const std::string& name, std::function<void(bool found)> done = {});
    static bool HasScene(std::string_view name); // is there content of that name?
    static std::string GetActiveScene();         // the one loaded last in single mode, unless another was chosen
    static void SetActiveScene(const std::string& name); // new objects go there
    static bool IsLoaded(std::string_view name);
    static int CountScenes();
    static Action<std::string>& ActiveSceneChanged(); // listeners get the new one's name

    // Searching: active objects of all scenes, in scene order.
    static Object* Find(std::string_view name); // a name, or a path "Board/Tiles"; the first found
    template <class T>
    static T* First(bool evenInactive = false);
    template <class T>
    static std::vector<T*> All(bool evenInactive = false);
    static std::vector<Object*> GetRoots();
    // Every working component of a type, a base or an interface, longest at work first. Quick enough to ask in every frame;
    // only good until one of them begins or ceases to work.
    template <class T>
    static const std::vector<T*>& Working();

    // One frame, in the order that the design names. Drawing is left out without a window.
    static void Frame(double seconds);
    static void SetFocus(bool hasFocus);
    static bool HasFocus();
    static void SetPaused(bool paused);
    static void RequestQuit(); // the main loop asks IsQuitting
    static bool IsQuitting();
    static void Quit();  // tells every component
    static void Clear(); // removes everything, for the next start or test
    static int GetRun(); // counts these starts

    static int CountObjects();

    // For the parts of the runtime that step components themselves.
    static void PhysicsStep(); // every component's hook, once
    static void Start();       // start steps that are due

private:
    friend class Object;
    friend class Component;
    friend class Template;

    static Scene& CurrentScene();
    static void Schedule(Component& component);
    static void Unschedule(Component& component);
    static void CloseGaps();
    static void RemoveLater(Object& object);
    static void RemoveLater(Component& component);
    static void Remove(Object& object);
    static void Remove(Component& component);
    static void SayGoodbye(Component& component);
    static void CloseScene(Scene& scene);
    static bool OpenScene(const struct SceneRequest& request);
    static void Wake(Scene& scene, const std::vector<Object*>& roots);
    static void Delete(Object& object);
    static void RemoveDestroyed();
    static void StartPending();
    static void ChangeScenes();
    static void MoveToPersistent(Object& root);
    static void Call(Component& component, void (Component::*hook)(), const char* step);
    template <void (Component::*Hook)()>
    static void CallAll(int list, const char* step);
    static void TellAll(void (*tell)(Component&, bool), bool value);
};

template <class T>
T* World::First(bool evenInactive)
{
    for (const Object* root : GetRoots())
        if (T* found = root->GetInChildren<T>(evenInactive))
            return found;
    return nullptr;
}

template <class T>
std::vector<T*> World::All(bool evenInactive)
{
    std::vector<T*> all;
    for (const Object* root : GetRoots())
        for (T* found : root->GetAllInChildren<T>(evenInactive))
            all.push_back(found);
    return all;
}

template <class T>
const std::vector<T*>& World::Working()
{
    static const RosterOf<T> roster(GetRoots());
    return roster.GetMembers();
}
