/*
 * Writes the backend's messages to the log under the name of the part they come from, and stays
 * silent while there is no instance.
 */
#include "NakamaLogger.h"

#include "engine/core/Log.h"
#include "game/common/singletons/BecomeInstance.h"
#include "services/GameServer.h"

REGISTER_COMPONENT(QuorvNakama::NakamaLogger)

namespace QuorvNakama
{
void NakamaLogger::OnCreated()
{
    Common::BecomeInstance(Instance, *this);
}

void NakamaLogger::LogError(const char* part, const std::string& message)
{
    if (Instance)
        Log::Error("<color=#77DD77>[{}] </color>{}", part, message);
}

void NakamaLogger::LogFailure(const char* part, const std::string& message, const std::exception& failure)
{
    // A refusal by the server is logged as an error, other failures, such as a lost connection, as
    // a warning.
    if (dynamic_cast<const ServerRefusal*>(&failure))
        LogError(part, message + failure.what());
    else if (Instance)
        Log::Warning("<color=#77DD77>[{}] </color>{}{}", part, message, failure.what());
}
}
