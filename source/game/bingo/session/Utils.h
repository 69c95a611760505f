#pragma once

#include "game/bingo/board/Tile.h"

#include "engine/core/Vector.h"
#include "engine/drawing/Layers.h"

namespace Bingo
{
// Finds squares on the screen, and the letters of numbers.
class Utils : public Component
{
public:
    static constexpr std::string_view BINGO = "BINGO";

    static inline Ref<Utils> Instance;

    static std::string GetLetter(int number);      // of its column
    Tile* GetTileAt(Vector2 screenPosition) const; // none beside the card
    Tile* GetTileUnderMouse() const;
    std::uint32_t GetTileMask() const;

    void OnCreated() override { Instance = this; }

private:
    LayerName _tileLayerMask = "Tile";

    FIELDS(_tileLayerMask)
};
}
