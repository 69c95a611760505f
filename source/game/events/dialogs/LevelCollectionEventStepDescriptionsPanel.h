#pragma once

#include "engine/interface/TextName.h"
#include "game/events/RewardLines.h"

class Text;

namespace Common
{
// A bubble at a step of the LevelCollectionEventDialog: what it brings, and how much is missing.
class LevelCollectionEventStepDescriptionsPanel : public RewardLines
{
public:
    bool StepComplete = false;

    void Show(int missing);
    void Hide() { GetObject().SetActive(false); }
    bool IsActive() const { return GetObject().IsActiveSelf(); }

private:
    Ref<Object> _rewardsGrid;
    float _xPosShiftIfOnlyOneItem = 0;
    Ref<Text> _descriptionText;
    TextName<"events"> _descriptionString;
    bool _didShift = false;

    Object& GetLinesParent() const override { return *_rewardsGrid; }
    void SetText(int missing);

    FIELDS_OF(RewardLines, _rewardsGrid, _xPosShiftIfOnlyOneItem, _descriptionText, _descriptionString)
};
}
