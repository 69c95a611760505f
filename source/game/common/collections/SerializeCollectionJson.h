#pragma once

#include "CollectionConfig.h"
#include "game/common/json/SerializeJSON.h"

// Collections as JSON: each item, reward and source names its class.
class SerializeCollectionJson
{
public:
    template <class T>
    static std::string ToJson(const T& value)
    {
        return Common::SerializeJSON::ToJson(value);
    }
    template <class T>
    static T FromJson(const std::string& json, T defaultVal = {})
    {
        return Common::SerializeJSON::FromJson<T>(json, std::move(defaultVal));
    }
};
