/*
 * Checks a text in three forms against three lists: lowered, lowered without white space, and
 * lowered with a space at both ends. Without text or a list, it finds nothing.
 */
#include "ProfanityValidator.h"

#include "game/common/singletons/BecomeInstance.h"
#include "game/common/utilities/Utilities.h"

REGISTER_COMPONENT(Common::ProfanityValidator)

namespace Common
{
void ProfanityValidator::OnCreated()
{
    BecomeInstance(Instance, *this);
}

bool ProfanityValidator::HasProfanity(const std::string& stringToCheck) const
{
    const BlockedWordsData* const blocked = _textAssetBlockList.Get();
    if (stringToCheck.empty() || !blocked)
        return false;
    const std::string text = Utilities::ToLower(stringToCheck);
    std::string compact = text;
    // "b a d" becomes "bad", so spacing a hard word out doesn't hide it.
    std::erase_if(compact, [](unsigned char letter) { return std::isspace(letter); });
    // The outer spaces let a soft word "bad" match at either end, while "badge" doesn't match it.
    const std::string words = " " + text + " ";

    const auto anyIn = [](const std::vector<std::string>& list, const std::string& place) {
        return std::ranges::any_of(list,
                                   [&](const std::string& word) { return place.find(word) != std::string::npos; });
    };
    return anyIn(blocked->HardWordsWithSpaces, text) || anyIn(blocked->HardWords, compact) ||
           std::ranges::any_of(blocked->SoftWords, [&](const std::string& word)
                               { return words.find(" " + word + " ") != std::string::npos; });
}
}
