#pragma once

#include "game/common/ui/pages/MultiTabPageController.h"

namespace Common
{
// Teams: until the player may join one, a page says so.
class TeamsPageController : public MultiTabPageController
{
private:
    Ref<Object> _teamsNotUnlockedPage;
    Ref<Object> _teamsUnlockedPage;

    FIELDS_OF(MultiTabPageController, _teamsNotUnlockedPage, _teamsUnlockedPage)
};
}
