#pragma once

#include "InitializationModule.h"

namespace Common
{
class MessageDialogController;

// Starts modules in passes: all whose dependencies are loaded at once, then those that waited for them. What fails stops
// the rest, and the player is told.
class InitializationSequencer : public Component
{
public:
    static InitializationSequencer* Instance() { return _instance; }

    Task<> InitializeAll();
    void ReInitializeAll(); // those that can run again

    virtual void OnLoadingError(const std::string& debugMessage, const std::string& userMessage);
    virtual void OnModuleSuccess(const InitializationModule& module);
    virtual void OnModuleError(const InitializationModule& module, InitializationModule::Result result);

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;

private:
    using Names = std::vector<std::string>;
    static inline Ref<InitializationSequencer> _instance;

    Names _modulesToLoad; // none for all
    std::vector<Ref<InitializationModule>> _moduleList;
    std::map<std::string, Ref<InitializationModule>> _moduleDictionary;
    Asset<Template> _loadErrorDialogPrefab;
    Ref<MessageDialogController> _loadErrorDialog;
    bool _initializing = false;
    bool _blocked = false;
    std::set<std::string> _loadedModules;

    Names StartReadyModules(const Names& names, std::vector<Task<>>& running); // returns those that wait
    Task<> Run(Ref<InitializationModule> module);
    void End(bool blocked);

    FIELDS(_modulesToLoad, _moduleList, _loadErrorDialogPrefab)
    WATCH(_initializing, _blocked)
};
}
