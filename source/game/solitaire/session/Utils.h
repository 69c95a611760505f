#pragma once

#include "engine/drawing/Layers.h"
#include "game/solitaire/cards/Card.h"

namespace Solitaire
{
class Utils : public Component
{
public:
    static inline Ref<Utils> Instance;

    Card* GetCardUnderMouse() const; // the frontmost one; none while a button is pressed
    std::uint32_t GetCardMask() const;

    void OnCreated() override { Instance = this; }

private:
    LayerName _cardLayerMask = "Piece";

    FIELDS(_cardLayerMask)
};
}
