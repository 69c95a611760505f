/*
 * Turns the kind named in a card's data into the behaviour that the card uses.
 */
#include "CardVariants.h"

#include "BurstCardVariants.h"
#include "LockCardVariants.h"
#include "PlainCardVariants.h"
#include "TwoHitCardVariant.h"

REGISTER_COMPONENT(Solitaire::CardVariants)

namespace Solitaire
{
void CardVariants::SetVariant(Card::CardVariantType kind)
{
    using Kind = Card::CardVariantType;
    // Built at the first call and shared by all cards, which works because it holds pointers to
    // methods and not to any one card. A new kind needs an entry here and a behaviour in the
    // card's list.
    static const std::map<Kind, void (CardVariants::*)()> setters{
        {Kind::NONE, &CardVariants::SetVariant<NormalCardVariant>},
        {Kind::BURST_RADIAL, &CardVariants::SetVariant<RadialBurstCardVariant>},
        {Kind::BURST_VERTICAL, &CardVariants::SetVariant<VerticalBurstCardVariant>},
        {Kind::BURST_HORIZONTAL, &CardVariants::SetVariant<HorizontalBurstCardVariant>},
        {Kind::LOCK, &CardVariants::SetVariant<LockCardVariant>},
        {Kind::KEY, &CardVariants::SetVariant<KeyCardVariant>},
        {Kind::TWO_HIT, &CardVariants::SetVariant<TwoHitCardVariant>},
        {Kind::MASTER_LOCK, &CardVariants::SetVariant<MasterLockCardVariant>},
        {Kind::MASTER_KEY, &CardVariants::SetVariant<MasterKeyCardVariant>},
        {Kind::WILD, &CardVariants::SetVariant<WildCardVariant>}};
    // A kind without an entry changes nothing, and the behaviour in use stays.
    if (const auto found = setters.find(kind); found != setters.end())
        (this->*found->second)();
}
}
