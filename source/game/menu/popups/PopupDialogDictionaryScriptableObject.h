#pragma once

#include "engine/world/Template.h"
#include "game/common/utilities/ScriptableObjectExtensions.h"

namespace Common
{
struct PopupDialogParameter
{
    std::string DialogName;
    Asset<Template> Dialog;
    FIELDS(DialogName, Dialog)
};

// The names by which popups are queued, each with its dialog.
class PopupDialogDictionaryScriptableObject
{
public:
    const Template* GetDialog(const std::string& dialogName) const; // of the first entry of that name
    bool HasDialog(const std::string& dialogName) const;
    const std::vector<PopupDialogParameter>& PopupDialogDictionary() const { return _popupDialogDictionary; }
    // What is wrong with it, for those who write it. `name` is the dictionary's own.
    std::string Validate(const std::string& name) const;

private:
    std::vector<PopupDialogParameter> _popupDialogDictionary;

    FIELDS(_popupDialogDictionary)
};
}
SETTINGS_ASSET(Common::PopupDialogDictionaryScriptableObject)
