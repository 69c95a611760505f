#pragma once

#include "CardDescription.h"

#include "engine/drawing/Picture.h"
#include "engine/world/Template.h"

namespace Solitaire
{
// Makes cards, and knows what their faces look like.
class CardFactory : public Component
{
public:
    static inline Ref<CardFactory> Instance;

    Card& CreateCard(const CardDescription& description) const;
    Asset<Picture> GetSprite(Card::Suit suit, Card::Value value) const; // a blank one without a suit or value
    const Asset<Picture>& GetCardBack() const { return _cardBack; }

    void OnCreated() override { Instance = this; }

private:
    std::string _cardSprites = "solitaire/"; // before "seven_clubs"
    Asset<Picture> _cardBack;
    Asset<Picture> _emptyCard;
    Asset<Template> _cardPrefab;

    FIELDS(_cardSprites, _cardBack, _emptyCard, _cardPrefab)
};
}
