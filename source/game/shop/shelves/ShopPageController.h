#pragma once

#include "game/common/ui/pages/BasePageController.h"

namespace Common
{
// The main menu's first page: the shop.
class ShopPageController : public BasePageController
{
public:
    void OnPageFocus() override;

private:
    FIELDS_OF(BasePageController)
};
}
