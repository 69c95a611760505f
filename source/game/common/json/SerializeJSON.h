#pragma once

#include "engine/core/Json.h"
#include "engine/core/TypeName.h"

namespace Common
{
// Stored records as JSON text. What can't be read is logged, and the caller gets his default.
class SerializeJSON
{
public:
    template <class T>
    static std::string ToJson(const T& value, bool convertEnumToString = false)
    {
        return Json::Write(value, Json::Form::Indented, convertEnumToString);
    }
    template <class T>
    static T FromJson(const std::string& json, T defaultVal = {})
    {
        T value{};
        return Read(json, TypeOf<T>(), &value, TypeName<T>()) ? value : defaultVal;
    }

private:
    static bool Read(const std::string& json, const Type& type, void* value, const std::string& typeName);
};
}
