/*
 * Extends the tabbed page with two object references, listed as fields beside those of its base.
 */
#pragma once

#include "game/common/ui/pages/MultiTabPageController.h"

namespace Common
{
// The player's friends.
class TeamsPageController : public MultiTabPageController
{
private:
    Ref<Object> _teamsNotUnlockedPage;
    Ref<Object> _teamsUnlockedPage;

    FIELDS_OF(MultiTabPageController, _teamsNotUnlockedPage, _teamsUnlockedPage)
};
}
