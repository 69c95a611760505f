#pragma once

#include "game/events/dialogs/BaseEventDialog.h"

namespace Common
{
// Explains the season, and closes back into its dialog.
class SeasonPassInstructionsDialog : public BaseEventDialog
{
private:
    FIELDS_OF(BaseEventDialog)
};
}
