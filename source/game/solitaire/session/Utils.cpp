/*
 * Finds the card under the pointer by asking the physics for everything at that point on the card
 * layer.
 */
#include "Utils.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Input.h"
#include "engine/world/Physics.h"
#include "game/solitaire/cards/CardView.h"

REGISTER_COMPONENT(Solitaire::Utils)

namespace Solitaire
{
Card* Utils::GetCardUnderMouse() const
{
    if (Input::IsOnControl())
        return nullptr;
    Card* front = nullptr;
    for (const Hit& hit : Physics::At(Camera::GetMain()->ScreenToWorld(Input::GetPosition()), GetCardMask()))
    {
        Card* card = hit.What->GetInParents<Card>();
        // Hits that belong to no card are skipped. Of two cards with equal order, the one found
        // first stays.
        if (card && (!front || card->GetView().GetSortingOrder() > front->GetView().GetSortingOrder()))
            front = card;
    }
    return front;
}

std::uint32_t Utils::GetCardMask() const
{
    return Layers::Mask(_cardLayerMask);
}
}
