/*
 * Breaking a plate leaves its effect where it stood, then switches the object off without
 * destroying it.
 */
#include "CupboardPlate.h"

REGISTER_COMPONENT(Match3::CupboardPlate)

namespace Match3
{
void CupboardPlate::OnMatched(const Asset<Template>& effect)
{
    if (effect)
        Object::Create(*effect, GetObject().GetPosition());
    GetObject().SetActive(false);
}
}
