#include "SolitaireLevelTest.h"

#include <algorithm>

namespace Solitaire
{
namespace
{
constexpr float Touch = 0.0001f; // units of the table; a card is 1.2 wide
constexpr float Seen = 0.1f;

// Where it would lie on the table.
ColliderShape GetShape(const Card& card, const BoardCard& place)
{
    card.GetObject().SetPosition({place.PositionX, place.PositionY});
    card.GetObject().SetRotation(place.Rotation);
    return card.GetView().GetCollider().GetShape();
}
}

// A card stays shut while another one lies on it, however little: the player has to see which.
TEST_F(SolitaireLevelTest, NothingUnseenHoldsACardShut)
{
    const Card& card = *Object::Create(*Template::Find("solitaire/card")).Get<Card>();
    const auto liesOn = [&](const BoardCard& upper, const BoardCard& lower, float depth) {
        return upper.SortingOrder > lower.SortingOrder && GetShape(card, upper).Overlaps(GetShape(card, lower), -depth);
    };
    int number = 1;
    for (; Common::LoadLevelConfig::HasLevel(GameModeSolitaire::GAME_MODE, number); ++number)
    {
        const auto level = Common::LoadLevelConfig::LoadLevel<LevelConfigFile>(GameModeSolitaire::GAME_MODE, number);
        ASSERT_TRUE(level) << number;
        const auto& cards = level->BoardCards;
        for (const BoardCard& lower : cards)
            for (const BoardCard& upper : cards)
            {
                if (!liesOn(upper, lower, Touch) || liesOn(upper, lower, Seen))
                    continue;
                const auto isBetween = [&](const BoardCard& other) // it goes later, and holds the lower one till then
                { return liesOn(upper, other, Touch) && liesOn(other, lower, Touch); };
                EXPECT_TRUE(std::ranges::any_of(cards, isBetween))
                    << "level " << number << ": " << upper.PositionX << ", " << upper.PositionY << " on "
                    << lower.PositionX << ", " << lower.PositionY;
            }
    }
    EXPECT_GT(number, 1);
}
}
