#include "Parts.h"

#include "engine/interface/Button.h"
#include "engine/interface/CanvasGroup.h"
#include "engine/interface/LayoutGroup.h"
#include "engine/interface/Text.h"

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

void ShrinkToFit(Object& row)
{
    const LayoutGroup& layout = *row.Get<LayoutGroup>();
    float needed = -layout.Spacing;
    for (const Object* child : row.GetChildren())
        if (!child->IsDestroyed())
            needed += child->GetRectangle()->GetSize().X + layout.Spacing;
    const float width = row.GetRectangle()->GetSize().X;
    row.SetLocalScale(needed > width ? width / needed : 1);
}

void Write(Text* label, std::string content)
{
    if (label)
        label->SetContent(std::move(content));
}

void Write(Text* label, int number)
{
    Write(label, std::to_string(number));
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
