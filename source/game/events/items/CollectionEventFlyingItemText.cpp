/*
 * Puts wording and colour on the amount's text, and hands flourishes and animation states on to
 * the UIFlourish and the Animator, each of which may be missing.
 */
#include "CollectionEventFlyingItemText.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Text.h"
#include "game/common/ui/particles/UIFlourish.h"

REGISTER_COMPONENT(Common::CollectionEventFlyingItemText)

namespace Common
{
void CollectionEventFlyingItemText::SetText(const std::string& text)
{
    _text->SetContent(text);
}

void CollectionEventFlyingItemText::SetFontColor(const Color& color)
{
    _text->Tint = color;
}

void CollectionEventFlyingItemText::Flourish()
{
    if (_flourishController)
        _flourishController->Play(true, true);
}

void CollectionEventFlyingItemText::Animate(AnimationStates state)
{
    // The state's name is the trigger's name, so the animator's triggers must be spelled like the
    // enumerators.
    if (Animator* animator = Get<Animator>())
        animator->SetTrigger(NameOf(state));
}
}
