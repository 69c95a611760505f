#pragma once

#include "engine/world/Component.h"
#include "engine/world/Template.h"

namespace Match3
{
// A plate in a cupboard, or a pin in a bowling box.
class CupboardPlate : public Component
{
public:
    void OnMatched(const Asset<Template>& effect);

private:
    FIELDS()
};
}
