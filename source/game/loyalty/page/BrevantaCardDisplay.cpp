/*
 * Shows the picture that belongs to a member's tier, using the tier as an index into CardImages,
 * and keeps the image disabled while no valid tier is set.
 */
#include "BrevantaCardDisplay.h"

#include "engine/interface/Image.h"
#include "game/loyalty/client/MemberInfo.h"

REGISTER_COMPONENT(BrevantaCardDisplay)

using ZQ_Lumiscape::eMemberTier;

void BrevantaCardDisplay::OnStarted()
{
    ShowCard();
}

void BrevantaCardDisplay::SetCard(const ZQ_Lumiscape::SummaryData* summary)
{
    const eMemberTier tier =
        summary ? ZQ_Lumiscape::MemberInfo::GetTierFromName(summary->tierName) : eMemberTier::UNKNOWN;
    SetCard(static_cast<int>(tier));
}

void BrevantaCardDisplay::SetCard(int tier)
{
    // A tier outside the list unsets the card: with four pictures, 0 to 3 show one, while -1 and 4
    // hide the image.
    CardSet = CurrentCardImage && tier >= 0 && tier < std::ssize(CardImages);
    if (CardSet)
        CurrentCardImage->Sprite = CardImages[tier];
    ShowCard();
}

void BrevantaCardDisplay::ShowCard()
{
    if (CurrentCardImage)
        CurrentCardImage->SetEnabled(CardSet);
}
