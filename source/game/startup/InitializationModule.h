#pragma once

#include "engine/world/Component.h"
#include "engine/world/Task.h"
#include "engine/world/Template.h"

#include <set>

namespace Common
{
// One step of a start-up, on an object of its own that names it. See InitializationSequencer.
class InitializationModule : public Component
{
public:
    enum class Result
    {
        Uninitialized,
        InProgress,
        Blocking, // the start ends here, and nothing is said
        Initialized,
        Error
    };
    std::optional<std::string> LogMessage; // a note for the messages about it

    const std::string& Name() const { return GetObject().Name; }
    bool Rerunable() const { return _rerunable; } // once more when everything starts again
    Task<Result> Initialize();                    // an error becomes its result and its note

    virtual bool ReadyForInitialization(const std::set<std::string>& loaded) const;
    virtual Task<Result> InitializeInternal() = 0;

private:
    std::vector<std::string> _dependencies;
    bool _rerunable = false;

protected:
    FIELDS(_dependencies, _rerunable)
};
NAMES(InitializationModule::Result, Uninitialized, InProgress, Blocking, Initialized, Error)

// Only joins what it depends on.
class InitializationCheckpoint : public InitializationModule
{
public:
    Task<Result> InitializeInternal() override { return Task<Result>::Of(Result::Initialized); }

private:
    FIELDS_OF(InitializationModule)
};

// Makes an object and waits until it is ready.
class InitializationPrefab : public InitializationModule
{
public:
    Task<Result> InitializeInternal() override;

private:
    Asset<Template> _prefab;
    Ref<Object> _instance;

    FIELDS_OF(InitializationModule, _prefab)
};
}
