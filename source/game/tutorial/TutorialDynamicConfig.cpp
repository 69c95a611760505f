/*
 * Keeps the words and pictures that fill the gaps in a tutorial's description, and puts words into
 * a text. Words for popups and triggers are found by stage, those for target names by kind, stage
 * and element. The lookups return a pointer into the stored lists, or null where nothing was
 * given, which Format accepts as it is. Such a pointer shouldn't be kept across a later change or
 * Reset.
 */
#include "TutorialDynamicConfig.h"

#include "game/common/utilities/Utilities.h"

#include <algorithm>
#include <fmt/args.h>
#include <fmt/format.h>

namespace Common::TutorialKit
{
namespace
{
using Words = TutorialDynamicConfig::Words;

void Append(Words& words, const Words& more)
{
    words.insert(words.end(), more.begin(), more.end());
}

const Words* Find(const TutorialDynamicConfig::WordsOfStages& words, int stageIndex)
{
    const auto found = words.find(stageIndex);
    return found == words.end() ? nullptr : &found->second;
}
}

bool TutorialDynamicConfig::IgnoringCase::operator()(const std::string& a, const std::string& b) const
{
    return Utilities::ToLower(a) < Utilities::ToLower(b);
}

void TutorialDynamicConfig::AddReplaceablePopupText(int stageIndex, const Words& words)
{
    // Words count by position over all calls: after two words for a stage, the next one added
    // answers to "{2}". Even an empty list creates the entry, so the lookup no longer returns
    // null.
    Append(_replaceablePopupText[stageIndex], words);
}

const Words* TutorialDynamicConfig::GetCurrentReplaceablePopupText(int stageIndex) const
{
    return Find(_replaceablePopupText, stageIndex);
}

void TutorialDynamicConfig::AddReplaceableTargetTriggerText(int stageIndex, const Words& words)
{
    Append(_replaceableTargetTriggerText[stageIndex], words);
}

const Words* TutorialDynamicConfig::GetCurrentReplaceableTargetTriggerText(int stageIndex) const
{
    return Find(_replaceableTargetTriggerText, stageIndex);
}

void TutorialDynamicConfig::SetConfigurableGraphics(const std::map<std::string, Asset<Picture>>& graphics)
{
    // Names that differ only in case fall together, and the first in the order of the given map
    // stays.
    _configurableGraphics = {graphics.begin(), graphics.end()};
}

void TutorialDynamicConfig::AddReplaceableUIElementTargetWords(TutorialUIElementType type,
                                                               const std::vector<TutorialUIElementTargetConfig>& words)
{
    if (type == TutorialUIElementType::NONE)
        return;
    auto& known = _replaceableUIElementTargetWords[type];
    known.insert(known.end(), words.begin(), words.end());
}

const Words* TutorialDynamicConfig::GetCurrentReplaceableUIElementTargetWords(int stageIndex, int elementIndex,
                                                                              TutorialUIElementType type) const
{
    const auto ofType = _replaceableUIElementTargetWords.find(type);
    if (ofType == _replaceableUIElementTargetWords.end())
        return nullptr;
    // The first match wins, so words added later for the same element don't extend or replace the
    // earlier ones, unlike those of popups.
    const auto found =
        std::ranges::find_if(ofType->second, [&](const TutorialUIElementTargetConfig& entry)
                             { return entry.StageIndex == stageIndex && entry.ElementIndex == elementIndex; });
    return found == ofType->second.end() ? nullptr : &found->ReplaceableWords;
}

std::string TutorialDynamicConfig::Format(const std::string& text, const Words* words)
{
    if (!words)
        return text;
    // "Collect {0} {1}" with "3" and "stars" becomes "Collect 3 stars". An empty list also comes
    // this way, so doubled braces turn into single ones, which they don't when words is null.
    fmt::dynamic_format_arg_store<fmt::format_context> arguments;
    for (const std::string& word : *words)
        arguments.push_back(word);
    return fmt::vformat(text, arguments);
}
}
