#pragma once

#include "Tile.h"

#include "engine/interface/Text.h"

namespace Bingo
{
// What a square looks like: its number, the mark of a match, and a brighter one for each line through it.
class TileView : public Component
{
public:
    void UpdateView();
    void ShowNumberText(bool shown);
    void ShowError(); // from the start, also while it still shows

    void OnDisabled() override;

private:
    Ref<Tile> _tile;
    Ref<Text> _text;
    Ref<Object> _normalView;
    Ref<Object> _matchedView;
    Ref<Object> _errorView;
    std::vector<Ref<Object>> _bingoViews; // by lines; the last one for all above
    Ref<Object> _specialView;
    Ref<Object> _powerupOnlyView;

    void ShowLines();

    FIELDS(_tile, _text, _normalView, _matchedView, _errorView, _bingoViews, _specialView, _powerupOnlyView)
};
}
