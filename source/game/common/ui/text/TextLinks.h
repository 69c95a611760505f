#pragma once

#include "engine/interface/Control.h"

class Text;

namespace Common
{
// Calls the event of the <link> under a point of a text, the first link's event first.
void ClickLink(const Component& source, const Text& text, Vector2 screenPoint, const std::vector<Action<>>& events);

// Makes the links in the text on its object work.
class UILinkClick : public Control
{
public:
    void Release(bool inside) override;

private:
    std::vector<Action<>> _onClickEvents;
    FIELDS_OF(Control, _onClickEvents)
};
}

// The same for a text that something else is tapped for: it looks where the finger is when it is told to.
class UILinkTargeter : public Component
{
public:
    void TestClickForLink();

private:
    Ref<Text> _targetText;
    std::vector<Action<>> _onLinkClicks;

    FIELDS(_targetText, _onLinkClicks)
    OPERATIONS(TestClickForLink)
};
