/*
 * Brings up the modules pass by pass and keeps the names of those that are done. InitializeAll
 * asks StartReadyModules for all that can run now, waits for them, and repeats with the names left
 * over; each Run either adds its module to the loaded set or sets _blocked. That flag is how a
 * failure inside a task reaches the loop, which then starts no further pass. End closes a start in
 * either case.
 */
#include "InitializationSequencer.h"

#include "game/common/ui/dialogs/MessageDialogController.h"

#include <fmt/ranges.h>

REGISTER_COMPONENT(Common::InitializationSequencer)

namespace Common
{
namespace
{
// Turns "No answer" into ": No answer." for the end of a message, and a missing or empty note into
// nothing.
std::string NoteOf(const InitializationModule& module)
{
    const std::string note = module.LogMessage.value_or("");
    return note.empty() ? "" : ": " + note + ".";
}
}

void InitializationSequencer::OnCreated()
{
    // The first sequencer becomes the shared instance and outlives its scene. A later one leaves
    // that alone but still fills its own dictionary.
    if (!_instance)
    {
        _instance = this;
        GetObject().MakePersistent();
    }
    _moduleDictionary.clear();
    for (InitializationModule* module : _moduleList)
        if (module)
            _moduleDictionary.emplace(module->Name(), module);
}

void InitializationSequencer::OnStarted()
{
    InitializeAll();
}

void InitializationSequencer::OnDestroyed()
{
    // Only the shared instance clears the pointer; the end of another sequencer must not take it
    // away.
    if (_instance == this)
        _instance = nullptr;
}

Task<> InitializationSequencer::InitializeAll()
{
    while (_initializing && _blocked) // the last start still winds down
        co_await NextFrame{};
    if (_loadErrorDialog)
        _loadErrorDialog->HideDialog();
    _initializing = true;
    _blocked = false;

    Names names = _modulesToLoad;
    // No list of names means every module in _moduleList.
    if (names.empty())
        for (InitializationModule* module : _moduleList)
            if (module)
                names.push_back(module->Name());
    // If B depends on A and C on B, the first pass runs A and returns B and C, the second runs B,
    // and the third runs C.
    while (!names.empty())
    {
        // A module of the last pass may have failed while others still wait.
        if (_blocked)
            co_return End(true);
        std::vector<Task<>> running;
        names = StartReadyModules(names, running);
        // Nothing could be started although names remain: modules that wait for each other, a
        // dependency that never loads, or a name without a module. An empty list with nothing
        // blocked is no error; everything was loaded before. The empty second text keeps this
        // message in the log and off the screen.
        if (running.empty() && (_blocked || !names.empty()))
        {
            OnLoadingError(fmt::format("[Initialization] Stuck with no in progress tasks, remaining modules: {}"
                                       "loaded modules: {}",
                                       fmt::join(names, ", "), fmt::join(_loadedModules, ", ")),
                           "");
            co_return End(true);
        }
        // All of them are already under way, so waiting for one after the other takes only as long
        // as the slowest.
        for (const Task<>& task : running)
            co_await task;
        co_await NextFrame{};
    }
    // The loop also ends when the last pass has failed with no names left, so the flag is passed
    // on rather than a plain false.
    End(_blocked);
}

InitializationSequencer::Names InitializationSequencer::StartReadyModules(const Names& names,
                                                                          std::vector<Task<>>& running)
{
    Names waiting;
    const std::set<std::string> loaded = _loadedModules; // a module that is done at once helps the next pass only
    for (const std::string& name : names)
    {
        if (_blocked)
            break;
        // Looks at the live set, not the copy. When everything starts again, this is what leaves
        // out the modules that stay loaded.
        if (_loadedModules.contains(name))
            continue;
        const auto module = _moduleDictionary.find(name);
        if (module == _moduleDictionary.end() || !module->second)
            _blocked = true;
        else if (module->second->ReadyForInitialization(loaded))
            running.push_back(Run(module->second));
        else
            waiting.push_back(name);
    }
    return waiting;
}

Task<> InitializationSequencer::Run(Ref<InitializationModule> module)
{
    using Result = InitializationModule::Result;
    const Result result = co_await module->Initialize();
    // The module may have been destroyed during the wait, so it is checked before its name is
    // read, and its loss stops the start.
    if (!module)
    {
        _blocked = true;
        co_return;
    }
    if (result == Result::Initialized)
    {
        _loadedModules.insert(module->Name());
        Log::Info("[Initialization] Loaded module {}, set is now {}", module->Name(), fmt::join(_loadedModules, ", "));
        co_return;
    }
    _blocked = true;
    // Blocking stops the start without a message; any other result is reported as an error.
    if (result != Result::Blocking)
        OnModuleError(*module, result);
}

void InitializationSequencer::End(bool blocked)
{
    _blocked = blocked;
    _initializing = false;
    // A start that succeeds removes the dialog of an earlier failure, while a blocked one leaves
    // it for the player to read.
    if (!blocked && _loadErrorDialog)
        _loadErrorDialog->DestroyDialog();
}

void InitializationSequencer::ReInitializeAll()
{
    // Forgetting a name is all it takes to run that module again, as InitializeAll skips the names
    // still in the set.
    for (const InitializationModule* module : _moduleList)
        if (module && module->Rerunable())
            _loadedModules.erase(module->Name());
    InitializeAll();
}

void InitializationSequencer::OnModuleSuccess(const InitializationModule& module)
{
    Log::Info("[Initialization] Loaded {}{}.", module.Name(), NoteOf(module));
}

void InitializationSequencer::OnModuleError(const InitializationModule& module, InitializationModule::Result result)
{
    const std::string what = fmt::format("{} failed with result {}{}", module.Name(), NameOf(result), NoteOf(module));
    OnLoadingError("[Initialization] Loading module " + what + ".",
                   "There was an error initializing the game. Module " + what +
                       ". Please contact support to report this issue.");
}

void InitializationSequencer::OnLoadingError(const std::string& debugMessage, const std::string& userMessage)
{
    Log::Error("{}", debugMessage);
    // Creates at most one dialog at a time, and none for an error that has no text for the player.
    if (userMessage.empty() || _loadErrorDialog || !_loadErrorDialogPrefab)
        return;
    _loadErrorDialog = Object::Create(*_loadErrorDialogPrefab).Get<MessageDialogController>();
    _loadErrorDialog->Initialize(userMessage, std::nullopt, std::nullopt, {}, std::nullopt);
    _loadErrorDialog->OpenDialog();
}
}
