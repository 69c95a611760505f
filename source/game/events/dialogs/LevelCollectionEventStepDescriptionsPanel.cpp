/*
 * Switches a step's bubble between a text with the missing amount and, for a finished step, its
 * rewards alone. StepComplete must be set before Show.
 */
#include "LevelCollectionEventStepDescriptionsPanel.h"

#include "engine/interface/Rectangle.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(Common::LevelCollectionEventStepDescriptionsPanel)

namespace Common
{
void LevelCollectionEventStepDescriptionsPanel::Show(int missing)
{
    SetText(missing);
    // The flag is touched only when there is one item, and it keeps repeated openings from moving
    // the row further each time.
    if (CountItems() == 1 && !std::exchange(_didShift, true))
    {
        Rectangle& grid = *_rewardsGrid->GetRectangle();
        grid.SetAnchoredPosition(grid.GetAnchoredPosition() + Vector2{_xPosShiftIfOnlyOneItem, 0});
    }
    GetObject().SetActive(true);
}

// A step that is done needs no words; its rewards take their place.
void LevelCollectionEventStepDescriptionsPanel::SetText(int missing)
{
    if (!StepComplete)
        return Write(_descriptionText, Texts::Get("events", _descriptionString, {{"0", Texts::Number(missing)}}));
    Write(_descriptionText, std::string());
    Rectangle& grid = *_rewardsGrid->GetRectangle();
    // Only the height is reset; X keeps the shift that an earlier Show may have made.
    grid.SetAnchoredPosition({grid.GetAnchoredPosition().X, 0});
}
}
