/*
 * Spells a word in its possible disguises by recursion over its letters, collecting the results in
 * one shared list.
 */
#include "BlockedWordsData.h"

namespace Common
{
std::vector<std::string> BlockedWordsData::GetWordsWithVariations(const std::vector<std::string>& wordList) const
{
    std::vector<std::string> all;
    for (const std::string& word : wordList)
        GetCombinations(word, 0, all);
    return all;
}

void BlockedWordsData::GetCombinations(std::string input, std::size_t index, std::vector<std::string>& wordList) const
{
    if (index >= input.size())
        return wordList.push_back(input);
    // Going on with the letter kept comes first, so the unchanged word heads its results.
    GetCombinations(input, index + 1, wordList);
    // Compares one byte, so only a single-byte Character can match.
    const auto entry = std::ranges::find(SwappableCharacters, input.substr(index, 1), &SwappableCharacter::Character);
    if (entry == SwappableCharacters.end())
        return;
    for (const std::string& swappable : entry->Swappables)
    {
        input = input.substr(0, index) + swappable + input.substr(std::min(index + 1, input.size()));
        wordList.push_back(input);
        GetCombinations(input, index + 1, wordList);
    }
}
}
