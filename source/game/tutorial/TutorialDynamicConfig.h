#pragma once

#include "engine/drawing/Picture.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Common::TutorialKit
{
enum class TutorialUIElementType
{
    NONE,
    HIGHLIGHT,
    POPUP,
    ARROW,
    GESTURE
};

// Words for the target name of one element, by its place among those of its kind.
struct TutorialUIElementTargetConfig
{
    int StageIndex = 0;
    int ElementIndex = 0;
    std::vector<std::string> ReplaceableWords;
};

// What a tutorial's description leaves open as "{0}", "{1}", ..., filled in by whoever starts it.
class TutorialDynamicConfig
{
public:
    using Words = std::vector<std::string>;
    using WordsOfStages = std::map<int, Words>;
    using TargetWords = std::map<TutorialUIElementType, std::vector<TutorialUIElementTargetConfig>>;
    struct IgnoringCase
    {
        bool operator()(const std::string& a, const std::string& b) const;
    };
    using Graphics = std::map<std::string, Asset<Picture>, IgnoringCase>;

    void Reset() { *this = {}; }

    void SetReplaceablePopupText(WordsOfStages words) { _replaceablePopupText = std::move(words); }
    void AddReplaceablePopupText(int stageIndex, const Words& words);
    const Words* GetCurrentReplaceablePopupText(int stageIndex) const;

    void SetReplaceableTargetTriggerText(WordsOfStages words) { _replaceableTargetTriggerText = std::move(words); }
    void AddReplaceableTargetTriggerText(int stageIndex, const Words& words);
    const Words* GetCurrentReplaceableTargetTriggerText(int stageIndex) const;

    void SetConfigurableGraphics(const std::map<std::string, Asset<Picture>>& graphics);
    const Graphics& GetConfigurableGraphics() const { return _configurableGraphics; }

    void SetReplaceableUIElementTargetWords(TargetWords words) { _replaceableUIElementTargetWords = std::move(words); }
    void AddReplaceableUIElementTargetWords(TutorialUIElementType type,
                                            const std::vector<TutorialUIElementTargetConfig>& words);
    const Words* GetCurrentReplaceableUIElementTargetWords(int stageIndex, int elementIndex,
                                                           TutorialUIElementType type) const;

    // Fills the words in; as written when there are none. Throws when the text asks for more than there are.
    static std::string Format(const std::string& text, const Words* words);

private:
    WordsOfStages _replaceablePopupText;
    WordsOfStages _replaceableTargetTriggerText;
    Graphics _configurableGraphics;
    TargetWords _replaceableUIElementTargetWords;
};
}
