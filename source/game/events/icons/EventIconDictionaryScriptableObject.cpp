/*
 * Looks up an icon's template by name, going through the entries in order; an unknown name gives
 * null.
 */
#include "EventIconDictionaryScriptableObject.h"

#include <algorithm>

namespace Common
{
const Template* EventIconDictionaryScriptableObject::GetIcon(const std::string& iconName) const
{
    const auto found = std::ranges::find(_eventIconDictionary, iconName, &EventIconParameter::IconName);
    return found == _eventIconDictionary.end() ? nullptr : found->Icon.Get();
}
}
