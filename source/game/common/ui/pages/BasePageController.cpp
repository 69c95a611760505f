/*
 * Shows a page through its canvas and gives it input through its canvas group, independently of
 * each other, so a page can be seen while it takes no clicks.
 */
#include "BasePageController.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasGroup.h"

REGISTER_COMPONENT(Common::BasePageController)

namespace Common
{
void BasePageController::OnCreated()
{
    // An assigned reference is kept; only an empty one is looked up.
    if (!_pageCanvas)
        _pageCanvas = Get<Canvas>();
    if (!_pageCanvasGroup)
        _pageCanvasGroup = Get<CanvasGroup>();
}

void BasePageController::ShowPage()
{
    _pageCanvas->SetEnabled(true);
}

void BasePageController::HidePage()
{
    _pageCanvas->SetEnabled(false);
}

void BasePageController::EnablePageInput()
{
    _pageCanvasGroup->StopsClicks = true;
}

void BasePageController::DisablePageInput()
{
    _pageCanvasGroup->StopsClicks = false;
}

bool BasePageController::IsInputEnabled() const
{
    return _pageCanvasGroup->StopsClicks;
}
}
