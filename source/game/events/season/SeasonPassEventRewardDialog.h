#pragma once

#include "game/events/dialogs/EventRewardDialog.h"

namespace Common
{
// What a season's end hands over at once, each kind of reward added up.
class SeasonPassEventRewardDialog : public EventRewardDialog
{
protected:
    void SetUpRewards() override;

private:
    FIELDS_OF(EventRewardDialog)
};
}
