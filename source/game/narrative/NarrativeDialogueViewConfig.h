/*
 * Refers to the dialogue's scroll view, content and layout, and holds the values written over
 * theirs when text flows from the top. Until SetUpFlowFromTop is called, these values have no
 * effect.
 */
#pragma once

#include "engine/world/Component.h"
#include "game/tutorial/TutorialData.h"

class LayoutGroup;
class Rectangle;
class ScrollView;

namespace Common::NarrativeKit
{
// Lets what is said flow from the top, the newest always in sight.
class NarrativeDialogueViewConfig : public Component
{
public:
    void SetUpFlowFromTop();
    void SnapToBottom();

private:
    using Inset = Common::TutorialKit::Inset;

    Ref<Rectangle> _dialogueRect;
    Ref<ScrollView> _dialogueScroll;
    Ref<Rectangle> _dialogueContent;
    Ref<LayoutGroup> _verticalLayout;
    Vector2 _flowFromTopLayoutAnchor{0.5f, 1};
    Inset _flowFromTopPadding;
    // When off, the view keeps its own edges and the stretch below is not read.
    bool _adjustDialogueViewStretch = false;
    Inset _adjustedDialogueViewStretch;

    FIELDS(_dialogueRect, _dialogueScroll, _dialogueContent, _verticalLayout, _flowFromTopLayoutAnchor,
           _flowFromTopPadding, _adjustDialogueViewStretch, _adjustedDialogueViewStretch)
};
}
