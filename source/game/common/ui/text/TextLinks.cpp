/*
 * Finds the link at the pointer and calls the event with the same index; the control does so on
 * release, the targeter when told.
 */
#include "TextLinks.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Input.h"
#include "engine/interface/Text.h"

REGISTER_COMPONENT(Common::UILinkClick)
REGISTER_COMPONENT(UILinkTargeter)

namespace Common
{
void ClickLink(const Component& source, const Text& text, Vector2 screenPoint, const std::vector<Action<>>& events)
{
    const int link = text.FindLinkAt(Canvas::ScreenToWorld(screenPoint));
    Log::Info("[UI] Link {} on {} clicked", link, source.GetObject().Name);
    // A negative index, or one beyond the events, is logged but calls nothing.
    if (link >= 0 && link < std::ssize(events))
        events[static_cast<std::size_t>(link)]();
}

void UILinkClick::Release(bool inside)
{
    if (const Text* text = inside ? Get<Text>() : nullptr)
        ClickLink(*this, *text, Input::GetPosition(), _onClickEvents);
}
}

void UILinkTargeter::TestClickForLink()
{
    if (_targetText && Input::IsDown())
        Common::ClickLink(*this, *_targetText, Input::GetPosition(), _onLinkClicks);
}
