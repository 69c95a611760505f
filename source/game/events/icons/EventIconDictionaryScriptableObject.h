/*
 * Declares a settings list that pairs names with icon templates.
 */
#pragma once

#include "engine/world/Template.h"
#include "game/common/utilities/ScriptableObjectExtensions.h"

namespace Common
{
struct EventIconParameter
{
    // Compared exactly, so upper and lower case matter.
    std::string IconName;
    Asset<Template> Icon;
    FIELDS(IconName, Icon)
};

// The icons that events name.
class EventIconDictionaryScriptableObject
{
public:
    const Template* GetIcon(const std::string& iconName) const; // of the first entry of that name
    // An entry whose template is unset counts as missing too, since GetIcon then gives null.
    bool HasIcon(const std::string& iconName) const { return GetIcon(iconName) != nullptr; }

private:
    std::vector<EventIconParameter> _eventIconDictionary;

    FIELDS(_eventIconDictionary)
};
}
SETTINGS_ASSET(Common::EventIconDictionaryScriptableObject)
