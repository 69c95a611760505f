/*
 * Draws a square from the state of its tile. The looks build up: a plain number, then the mark of
 * a match, then one view for the completed lines, which replaces the others. UpdateView has to be
 * called after a change, as nothing here watches the tile.
 */
#include "TileView.h"

#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(Bingo::TileView)

namespace Bingo
{
void TileView::UpdateView()
{
    Common::Write(_text, _tile->Number);
    GetObject().SetLocalPosition({static_cast<float>(_tile->Pos.X), static_cast<float>(_tile->Pos.Y)});
    if (_tile->Type == Tile::TileType::POWERUP_ONLY)
    {
        Common::Show(_powerupOnlyView, true);
        ShowNumberText(false);
    }
    if (_tile->Type == Tile::TileType::SPECIAL)
        Common::Show(_specialView, true);

    // Asked before the match, since a square on a completed line is matched as well.
    if (_tile->BingoCount > 0)
        return ShowLines();
    if (!_tile->IsMatched())
        return;
    ShowNumberText(false);
    Common::Show(_matchedView, true);
}

void TileView::ShowLines()
{
    ShowNumberText(false);
    for (const Ref<Object>& covered : {_specialView, _matchedView, _normalView})
        Common::Show(covered, false);
    // With three views, one line picks index 0 and five lines pick index 2. With no views it is
    // -1, and none shows.
    const int shown = std::min(_tile->BingoCount, static_cast<int>(_bingoViews.size())) - 1;
    for (int lines = 0; lines < std::ssize(_bingoViews); ++lines)
        Common::Show(_bingoViews[lines], lines == shown);
}

void TileView::ShowNumberText(bool shown)
{
    Common::Show(_text, shown);
}

void TileView::ShowError()
{
    _errorView->SetActive(false);
    _errorView->SetActive(true);
}

void TileView::OnDisabled()
{
    // Keeps an old error mark from showing again with the card.
    if (_errorView && !GetObject().IsDestroyed())
        _errorView->SetActive(false);
}
}
