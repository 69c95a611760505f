/*
 * Makes the dialogue view start at the top and grow downwards, and scrolls it to the newest text.
 * In a story that flows this way, the runner calls SetUpFlowFromTop from Init, and SnapToBottom
 * runs whenever a dialogue is shown.
 */
#include "NarrativeDialogueViewConfig.h"

#include "engine/interface/LayoutGroup.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/ScrollView.h"

REGISTER_COMPONENT(Common::NarrativeKit::NarrativeDialogueViewConfig)

namespace Common::NarrativeKit
{
void NarrativeDialogueViewConfig::SetUpFlowFromTop()
{
    _dialogueContent->SetAnchors({0.5f, 1}, {0.5f, 1});
    _dialogueContent->SetPivot({0.5f, 1});
    if (_adjustDialogueViewStretch)
    {
        // Bound by position, so these names must follow the member order of Inset. Stretch is
        // given bottom before right.
        const auto& [left, right, top, bottom] = _adjustedDialogueViewStretch;
        _dialogueRect->Stretch(float(left), float(bottom), float(right), float(top));
    }
    _verticalLayout->Align = _flowFromTopLayoutAnchor;
    _verticalLayout->Left = float(_flowFromTopPadding.Left);
    _verticalLayout->Right = float(_flowFromTopPadding.Right);
    _verticalLayout->Top = float(_flowFromTopPadding.Top);
    _verticalLayout->Bottom = float(_flowFromTopPadding.Bottom);
    _verticalLayout->Invalidate();
}

void NarrativeDialogueViewConfig::SnapToBottom()
{
    // Placing comes first, as the bottom depends on the height that the newly shown text gives the
    // content.
    _verticalLayout->Place();
    _dialogueScroll->SetNormalizedPosition({0, 0});
}
}
