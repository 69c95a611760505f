/*
 * Finds popup dialogs by name in a list and reports mistakes in that list as text. The lookups go
 * through the entries in order, without an index. Validate gathers its lines in one string, first
 * for entries that are alike, then for incomplete ones.
 */
#include "PopupDialogDictionaryScriptableObject.h"

#include <algorithm>
#include <fmt/format.h>

namespace Common
{
const Template* PopupDialogDictionaryScriptableObject::GetDialog(const std::string& dialogName) const
{
    const auto entry = std::ranges::find(_popupDialogDictionary, dialogName, &PopupDialogParameter::DialogName);
    return entry == _popupDialogDictionary.end() ? nullptr : entry->Dialog.Get();
}

bool PopupDialogDictionaryScriptableObject::HasDialog(const std::string& dialogName) const
{
    // An entry without a dialog is passed over here, while GetDialog stops at the first entry of
    // the name.
    return std::ranges::any_of(_popupDialogDictionary, [&dialogName](const PopupDialogParameter& entry)
                               { return entry.DialogName == dialogName && entry.Dialog; });
}

std::string PopupDialogDictionaryScriptableObject::Validate(const std::string& name) const
{
    std::string report;
    const auto& entries = _popupDialogDictionary;
    const auto listPairs = [&](const char* what, auto property)
    {
        // Each pair is compared once: if entries 0, 1 and 2 are alike, the lines name 0 and 1, 0
        // and 2, 1 and 2.
        for (std::size_t first = 0; first < entries.size(); ++first)
            for (std::size_t second = first + 1; second < entries.size(); ++second)
                if (entries[first].*property == entries[second].*property)
                    report +=
                        fmt::format("[{}] The {} at Element {} and Element {} are identical, this is not allowed!\n",
                                    name, what, first, second);
    };
    const auto listMissing = [&](const char* what, auto isMissing)
    {
        for (std::size_t index = 0; index < entries.size(); ++index)
            if (isMissing(entries[index]))
                report += fmt::format("[{}] The {} at Element {} is {}!\n", name, what, index,
                                      std::string_view(what) == "Dialog" ? "empty" : "blank");
    };
    listPairs("Dialog Names", &PopupDialogParameter::DialogName);
    listPairs("Dialogs", &PopupDialogParameter::Dialog);
    // Gaps are listed once no two entries are alike. Two empty names are thus reported as
    // identical, a single one as blank.
    if (report.empty())
    {
        listMissing("Dialog Name", [](const PopupDialogParameter& entry) { return entry.DialogName.empty(); });
        listMissing("Dialog", [](const PopupDialogParameter& entry) { return !entry.Dialog; });
    }
    if (report.empty())
        return "Dictionary is valid!";
    // Drops the line break after the last line.
    report.pop_back();
    return report;
}
}
