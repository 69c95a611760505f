/*
 * Small helpers that show, fill, scale and dim the parts of a display. Those that take a pointer
 * do nothing on null; ShrinkToFit needs a list with a LayoutGroup.
 */
#include "Parts.h"

#include "engine/interface/Button.h"
#include "engine/interface/CanvasGroup.h"
#include "engine/interface/LayoutGroup.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"

#include <algorithm>

namespace Common
{
void Show(Object* part, bool shown)
{
    if (part)
        part->SetActive(shown);
}

void Show(Component* part, bool shown)
{
    if (part)
        part->GetObject().SetActive(shown);
}

void ShowOnlyChild(Object* parent, int index)
{
    if (!parent || parent->GetChildren().empty())
        return;
    const int last = static_cast<int>(parent->GetChildren().size()) - 1;
    index = std::clamp(index, 0, last);
    for (int place = 0; place <= last; ++place)
        parent->GetChildren()[place]->SetActive(place == index);
}

void ShrinkToFit(Object& list)
{
    const LayoutGroup& layout = *list.Get<LayoutGroup>();
    const auto lengthOf = [&](const Object& part)
    {
        const Vector2 size = part.GetRectangle()->GetSize();
        return layout.Way == LayoutGroup::Direction::Column ? size.Y : size.X;
    };
    // The loop adds a spacing for each child, one more than there are gaps, so the sum starts one
    // below zero: three children of 100 with a spacing of 10 need -10 + 3 * 110 = 320.
    float needed = -layout.Spacing;
    for (const Object* child : list.GetChildren())
        if (!child->IsDestroyed() && child->IsActiveSelf())
            needed += lengthOf(*child) + layout.Spacing;
    const float length = lengthOf(list);
    // A list of 240 that needs 320 gets the scale 0.75; one with enough room is set back to 1.
    list.SetLocalScale(needed > length ? length / needed : 1);
}

void Write(Text* label, std::string content)
{
    if (label)
        label->SetContent(std::move(content));
}

void Write(Text* label, int number)
{
    Write(label, Texts::Number(number));
}

void SetUsable(Button* button, bool usable)
{
    if (!button)
        return;
    button->IsInteractable = usable;
    if (CanvasGroup* look = button->Get<CanvasGroup>())
        look->Alpha = usable ? 1.0f : 0.5f;
}
}
