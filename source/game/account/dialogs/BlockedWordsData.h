#pragma once

#include "game/common/utilities/ScriptableObjectExtensions.h"

namespace Common
{
struct SwappableCharacter
{
    std::string Character;
    std::vector<std::string> Swappables; // what may stand for it
    FIELDS(Character, Swappables)
};

// What no name may hold, in small letters: soft words as words of their own, hard ones anywhere.
struct BlockedWordsData
{
    std::vector<std::string> SoftWords;
    std::vector<std::string> HardWords;
    std::vector<std::string> HardWordsWithSpaces;
    std::vector<SwappableCharacter> SwappableCharacters;
    FIELDS(SoftWords, HardWords, HardWordsWithSpaces, SwappableCharacters)

    // Each word with all ways to write it, for whoever keeps the list.
    std::vector<std::string> GetWordsWithVariations(const std::vector<std::string>& wordList) const;
    void GetCombinations(std::string input, std::size_t index, std::vector<std::string>& wordList) const;
};
}
SETTINGS_ASSET(Common::BlockedWordsData)
