/*
 * Frames the table and sets the piles below it. FitTable works out the size and middle that the
 * camera must show, lets Run apply them, and then places deck, discard pile and streak by what is
 * really visible.
 */
#include "BoardView.h"

#include "game/solitaire/cards/CardContainer.h"

REGISTER_COMPONENT(Solitaire::BoardView)

namespace Solitaire
{
namespace
{
constexpr Vector2 CardWithMargin{1.5f, 2};

void MoveToHeight(Object& pile, float height)
{
    pile.SetPosition({pile.GetPosition().X, height});
}
}

void BoardView::FitTable(const std::vector<BoardCard>& cards)
{
    if (cards.empty())
        return;
    float reach = 0; // to both sides alike: the piles stay in the middle
    for (const BoardCard& card : cards)
        reach = std::max(reach, std::abs(card.PositionX));
    const auto [lowest, highest] = std::ranges::minmax(cards, {}, &BoardCard::PositionY);

    _minBoardWidth = std::max(2 * reach + CardWithMargin.X, _pilesWidth);
    _minBoardHeight = highest.PositionY - lowest.PositionY + CardWithMargin.Y + _pilesHeight;
    // Lowered by half the piles' height, which leaves their room below the cards. Cards from -1 to
    // 3 with _pilesHeight 2 need a height of 8 around 0; at that height the piles lie at -3.
    _middle = (lowest.PositionY + highest.PositionY - _pilesHeight) / 2;
    Run();
    const float piles = _middle + (_pilesHeight - GetVisibleHeight()) / 2;
    MoveToHeight(Deck::Instance->GetObject(), piles);
    MoveToHeight(Discard::Instance->GetObject(), piles);
    PlaceStreak();
}

void BoardView::PlaceStreak() const
{
    if (!_streak)
        return;
    // Reads the discard pile's position, so it has to come after the pile was moved.
    const Vector2 besideCard = Discard::Instance->GetObject().GetPosition() + Vector2{CardWithMargin.X / 2, 0};
    const Vector2 edge = Canvas::ScreenToWorld(Camera::GetMain()->WorldToScreen(besideCard));
    const float half = _streak->GetWorldBox().Size.X / 2;
    _streak->GetObject().SetPosition({edge.X + half, _streak->GetObject().GetPosition().Y});
}
}
