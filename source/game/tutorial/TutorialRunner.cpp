/*
 * Stacks and switches the canvases of a running tutorial. Init puts them on one sorting layer with
 * rising orders, LateUpdate turns them off while the level frame is open, and ToggleRaycasters
 * sets whether the two that have a raycaster stop clicks.
 */
#include "TutorialRunner.h"

#include "TutorialDarkBackground.h"

#include "game/levelframe/LevelFrame.h"

REGISTER_COMPONENT(Common::TutorialKit::TutorialRunner)

namespace Common::TutorialKit
{
std::array<Canvas*, 3> TutorialRunner::GetCanvases() const
{
    return {_gameElementHighlightCanvas, _mainCanvas, _absoluteClickablesCanvas};
}

void TutorialRunner::Init(int sortOrder, const std::string& sortingLayerName)
{
    for (Canvas* canvas : GetCanvases())
    {
        if (canvas)
        {
            canvas->SortingLayer = sortingLayerName;
            canvas->Order = sortOrder;
        }
        // Missing canvases count too: starting from 10, the third gets 12 even without the second.
        ++sortOrder;
    }
}

// Some lessons leave the level's menu within reach: it opens before them.
void TutorialRunner::LateUpdate()
{
    for (Canvas* canvas : GetCanvases())
        if (canvas)
            canvas->SetEnabled(!LevelFrame::IsOpen());
}

void TutorialRunner::ToggleRaycasters(bool enabled)
{
    for (CanvasGroup* raycaster : {_mainCanvasRaycaster.Get(), _gameElementHighlightCanvasRaycaster.Get()})
        if (raycaster)
            raycaster->StopsClicks = enabled;
}
}
