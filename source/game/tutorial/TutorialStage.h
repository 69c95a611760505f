#pragma once

#include "TutorialUIElement.h"

namespace Common::TutorialKit
{
class TutorialArrow;
class TutorialDarkBackground;
class TutorialGesture;
class TutorialHighlight;
class TutorialPopup;

// What one stage of a tutorial shows. Its elements are made hidden and placed when the stage appears, since they find
// their targets, and each other, by name.
class TutorialStage : public Component
{
public:
    void Load(int stageIndex, const TutorialStageData& data, TutorialDarkBackground* darkenedBackground);
    void Show(bool showPostGraphicAnimations); // those that wait for a graphic, or the others
    void CleanUp();
    void Update() override;

    bool IsUsingDarkenedBackground() const;
    const std::vector<Ref<TutorialHighlight>>& GetHighlights() const { return _highlights; }
    const std::vector<Ref<TutorialGesture>>& GetGestures() const { return _gestures; }

    static std::string RemoveSubstring(std::string startString, std::string_view substring);

private:
    int _stageIndex = 0;
    std::vector<Ref<TutorialHighlight>> _highlights;
    std::vector<Ref<TutorialArrow>> _arrows;
    std::vector<Ref<TutorialPopup>> _popups;
    std::vector<Ref<TutorialGesture>> _gestures;
    Ref<TutorialDarkBackground> _darkenedBackground;

    bool CreateHighlights(const TutorialStageData& data);
    bool CreateArrows(const TutorialStageData& data);
    bool CreatePopups(const TutorialStageData& data);
    bool CreateGestures(const TutorialStageData& data);
    void Hide();
    bool ShowHighlights(bool showPostGraphicAnimations); // false when one failed and ended the tutorial
    static bool ShowHighlight(TutorialHighlight& highlight);
    template <class Visitor>
    void ForEachElement(Visitor visit) const;
};
}
