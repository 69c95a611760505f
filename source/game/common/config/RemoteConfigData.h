#pragma once

#include "game/common/json/SerializeJSON.h"
#include "services/RemoteConfig.h"

#include <optional>

namespace Common
{
// One value of the remote configuration, as a record.
template <class T>
class RemoteConfigData
{
public:
    const std::string KEY;
    std::optional<T> Value; // none until loaded, and when the configuration has none that can be read

    explicit RemoteConfigData(std::string key) : KEY(std::move(key)) {}

    void LoadFromRemoteConfig()
    {
        const std::string text = RemoteConfig::GetText(KEY);
        Value = text.empty() ? std::nullopt : SerializeJSON::FromJson<std::optional<T>>(text);
    }
};
}
