#pragma once

#include "engine/core/Action.h"

#include <string>
#include <vector>

// Values that the studio changes without a new version of the game; each is a text, mostly JSON. Those of the last fetch
// hold until the next, also after a restart, and before the first one those that the game came with.
class RemoteConfig
{
public:
    // Completes in every case, with false when no answer came.
    static void Fetch();
    static Action<bool>& FetchCompleted();

    static std::string GetText(const std::string& key, const std::string& fallback = "");
    static std::vector<std::string> GetKeys();
    static std::string GetAssignmentHash(); // of the values; never empty
};
