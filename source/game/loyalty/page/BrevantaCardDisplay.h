#pragma once

#include "engine/drawing/Picture.h"
#include "engine/world/Component.h"
#include "game/loyalty/client/LmxRecords.h"

class Image;

// The member's card, as his tier has it.
class BrevantaCardDisplay : public Component
{
public:
    bool CardSet = false;

    void SetCard(const ZQ_Lumiscape::SummaryData* summary); // none hides it
    void SetCard(int tier);

    void OnStarted() override;

private:
    Ref<Image> CurrentCardImage;
    std::vector<Asset<Picture>> CardImages; // by eMemberTier

    void ShowCard();

    FIELDS(CurrentCardImage, CardImages)
    WATCH(CardSet)
};
