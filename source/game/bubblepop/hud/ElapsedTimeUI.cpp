/*
 * Adds up the frame times and shows the sum, unrounded, in every frame.
 */
#include "ElapsedTimeUI.h"

#include "engine/interface/Text.h"
#include "engine/world/Clock.h"

REGISTER_COMPONENT(BubblePop::ElapsedTimeUI)

namespace BubblePop
{
void ElapsedTimeUI::Update()
{
    _elapsedTime += Clock::GetFrameTime();
    _text->SetContent(fmt::format("{}", _elapsedTime));
}
}
