/*
 * Compares the two aspects once, at creation: a reference of 1600 x 900 on a screen of 1000 x 1000
 * sets MatchHeight to 1.
 */
#include "AutoMatchModeCanvasScaler.h"

#include "engine/drawing/Screen.h"
#include "engine/interface/Canvas.h"

REGISTER_COMPONENT(Common::AutoMatchModeCanvasScaler)

namespace Common
{
void AutoMatchModeCanvasScaler::OnCreated()
{
    Canvas& canvas = *Get<Canvas>();
    const Vector2 screen = Screen::GetSize();
    const bool isWider = canvas.Reference.X / canvas.Reference.Y > screen.X / screen.Y;
    canvas.MatchHeight = isWider ? 1 : 0;
    canvas.FitToScreen();
}
}
