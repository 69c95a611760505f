#pragma once

#include "game/common/utilities/ScriptableObjectExtensions.h"

namespace Common
{
enum class NounType
{
    NONE,
    SINGLE_OBJECT,
    PLURAL_OBJECT,
    SINGLE_PERSON,
    PLURAL_PERSON
};
NAMES(NounType, NONE, SINGLE_OBJECT, PLURAL_OBJECT, SINGLE_PERSON, PLURAL_PERSON)

// An entry of the game's texts.
struct NounTypeText
{
    Common::NounType NounType = Common::NounType::NONE;
    std::string Table;
    std::string Entry;
    FIELDS(NounType, Table, Entry)
};

// A word for each grammatical kind of noun.
struct NounTypeTextLibraryScriptableObject
{
    std::vector<NounTypeText> TextLibrary;
    FIELDS(TextLibrary)
};
}
SETTINGS_ASSET(Common::NounTypeTextLibraryScriptableObject)
