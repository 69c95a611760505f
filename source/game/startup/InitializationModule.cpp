/*
 * Decides when a start-up module may run, and runs it so that an exception comes out as a result.
 * Initialize wraps the InitializeInternal of the derived class; the prefab kind creates its object
 * there and looks at it frame by frame until it says it is initialized.
 */
#include "InitializationModule.h"

#include "game/common/singletons/InitializableMonoBehaviour.h"

REGISTER_COMPONENT(Common::InitializationCheckpoint)
REGISTER_COMPONENT(Common::InitializationPrefab)

namespace Common
{
bool InitializationModule::ReadyForInitialization(const std::set<std::string>& loaded) const
{
    // A module without dependencies is ready at once.
    return std::ranges::all_of(_dependencies, [&](const std::string& name) { return loaded.contains(name); });
}

Task<InitializationModule::Result> InitializationModule::Initialize()
{
    try
    {
        const Result result = co_await InitializeInternal();
        co_return result;
    }
    catch (const std::exception& error)
    {
        // A note made earlier is kept in front: "Step 2" becomes "Step 2 Exception: " and the
        // error's text.
        LogMessage = LogMessage ? *LogMessage + " Exception: " + error.what() : error.what();
    }
    co_return Result::Error;
}

Task<InitializationModule::Result> InitializationPrefab::InitializeInternal()
{
    // Running again replaces the object of the last run, which would otherwise stay beside the new
    // one.
    if (_instance && Rerunable())
        _instance->Destroy();
    _instance = &Object::Create(*_prefab);
    co_await NextFrame{};
    // An object without this component has nothing to wait for and counts as initialized after the
    // one frame.
    const Ref<InitializableMonoBehaviour> awaited = _instance ? _instance->Get<InitializableMonoBehaviour>() : nullptr;
    while (awaited && !awaited->Initialized())
        co_await NextFrame{};
    co_return Result::Initialized;
}
}
