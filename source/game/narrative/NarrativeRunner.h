#pragma once

#include "engine/world/Component.h"

#include <vector>

class Canvas;

namespace Common::NarrativeKit
{
class NarrativeAnimatedComponent;
class NarrativeBackground;
class NarrativeDialogue;
class NarrativeDialogueViewConfig;
class NarrativeGraphic;

// One story on the screen: a stage for each of its dialogues. Its states lead it through the steps below; each step is
// done in orders, the next of which begins when nothing moves any more. A step answers whether any part had that order.
class NarrativeRunner : public Component
{
public:
    void Init();
    void AddEnterListener(const Action<>& listener) { _enterEvent.push_back(listener); }
    void AddExitListener(const Action<>& listener) { _exitEvent.push_back(listener); }

    void OnEnter();
    bool OnStageSetup(int priorityOrder);
    bool OnStageBegin(int priorityOrder);
    bool OnTriggerNext(int priorityOrder);
    void OnStageEnd();
    bool OnExit(int priorityOrder);
    void OnExitComplete();

    bool IsSetup() const { return _isSetup; }
    bool CanAdvance() const;
    double ShownSince() const { return _shownSince; } // the stage, in real time
    bool IsLastStage() const { return _currentIndex >= static_cast<int>(_narrativeDialogues.size()); }
    void SetGraphicParent(Object& graphic, bool pushToForeground);

private:
    Ref<Canvas> _canvas;
    Ref<Object> _backgroundGraphicParent;
    Ref<Object> _foregroundGraphicParent;
    Ref<Object> _skipButtonParent;
    std::vector<Ref<NarrativeBackground>> _narrativeBackgrounds;
    std::vector<Ref<NarrativeDialogue>> _narrativeDialogues;
    Ref<NarrativeDialogueViewConfig> _dialogueViewConfig;
    bool _flowTextFromTop = false;
    std::vector<Ref<NarrativeGraphic>> _narrativeGraphics;

    bool _isSetup = false;
    int _currentIndex = 0;
    double _shownSince = 0;
    std::vector<Ref<NarrativeAnimatedComponent>> _currAnimatedComponents; // the stage's dialogue, then all graphics
    std::vector<Action<>> _enterEvent;
    std::vector<Action<>> _exitEvent;

    void SetUpComponents();

    FIELDS(_canvas, _backgroundGraphicParent, _foregroundGraphicParent, _skipButtonParent, _narrativeBackgrounds,
           _narrativeDialogues, _dialogueViewConfig, _flowTextFromTop, _narrativeGraphics)
    WATCH(_currentIndex)
};
}
