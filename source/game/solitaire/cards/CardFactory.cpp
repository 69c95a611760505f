/*
 * Builds card objects from one prefab and picks the picture for a face. CreateCard needs the
 * prefab to carry a Card, as the result is dereferenced unchecked.
 */
#include "CardFactory.h"

#include "game/common/utilities/Utilities.h"

REGISTER_COMPONENT(Solitaire::CardFactory)

namespace Solitaire
{
Card& CardFactory::CreateCard(const CardDescription& description) const
{
    Card& card = *Object::Create(*_cardPrefab).Get<Card>();
    card.SetCardDescription(description);
    card.SetCardVariant(description.Variant);
    return card;
}

Asset<Picture> CardFactory::GetSprite(Card::Suit suit, Card::Value value) const
{
    if (suit == Card::Suit::NONE || value == Card::Value::NONE)
        return _emptyCard;
    // SEVEN of CLUBS gives "solitaire/seven_clubs", so picture files need lower-case names.
    return Asset<Picture>(_cardSprites + Utilities::ToLower(NameOf(value) + "_" + NameOf(suit)));
}
}
