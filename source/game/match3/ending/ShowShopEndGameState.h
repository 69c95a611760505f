#pragma once

#include "engine/world/Template.h"
#include "game/levelframe/ending/LevelShopState.h"

namespace Common
{
class PromoShopDialogController;
}

namespace Match3
{
// Who lacks the coins for going on sees a few offers first.
class ShowShopEndGameState : public Common::LevelShopState
{
public:
    int CurrentContinueCost = 0;

    void OnEnter() override;
    void DoFreeContinue();

private:
    Asset<Template> _promoShopPrefab;
    Ref<Common::PromoShopDialogController> _instantiatedPromoShopDialog;

    void OpenMainShop() { LevelShopState::OnEnter(); }

    FIELDS_OF(LevelShopState, _promoShopPrefab)
    WATCH(CurrentContinueCost)
};
}
