/*
 * Lets a card switch between behaviours it already carries: SetVariant picks one from the list by
 * its type and creates none.
 */
#pragma once

#include "CardVariant.h"

#include "engine/core/Log.h"
#include "engine/core/TypeName.h"

namespace Solitaire
{
// A card's behaviours, one of each kind; one of them is in use.
class CardVariants : public Component
{
public:
    CardVariant* GetVariant() const { return _current; }
    void SetVariant(Card::CardVariantType kind);

    template <class T>
    void SetVariant()
    {
        // The first match wins, and a class derived from T matches too.
        for (const Ref<CardVariant>& variant : _cardVariants)
            if (dynamic_cast<const T*>(variant.Get()))
            {
                _current = variant;
                return;
            }
        // The former behaviour stays in use, so GetVariant may still return the old one.
        Log::Error("Cannot find variant for : {}", TypeName<T>());
    }

private:
    std::vector<Ref<CardVariant>> _cardVariants;
    Ref<CardVariant> _current;

    FIELDS(_cardVariants)
    WATCH(_current)
};
}
