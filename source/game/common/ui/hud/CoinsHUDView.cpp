/*
 * Keeps the number shown apart from the balance, which it reads only to catch up or to check a
 * cost.
 */
#include "CoinsHUDView.h"

#include "engine/interface/Texts.h"
#include "engine/interface/Text.h"
#include "game/common/progression/ProgressionHandler.h"

REGISTER_COMPONENT(Common::CoinsHUDView)

namespace Common
{
void CoinsHUDView::SetCoinsText(int numCoins, bool animate)
{
    _numCoins = numCoins;
    _coinsText->SetContent(Texts::Number(numCoins));
    if (!animate)
        return;
    Pulse();
    SparkleAtMost(PARTICLE_LIMIT);
}

void CoinsHUDView::SetCoinsText()
{
    if (ProgressionHandler::Exists())
        SetCoinsText(ProgressionHandler::Instance()->GetNumCoins(), false);
}

bool CoinsHUDView::SpendCoins(int cost)
{
    ProgressionHandler& player = *ProgressionHandler::Instance();
    if (player.GetNumCoins() < cost)
        return false;
    player.SpendCoins("", cost);
    // Takes the cost off the number shown, not the balance: with 100 owned, 80 shown and 30 spent,
    // it shows 50 while 70 are left, and the 20 in flight can still land.
    SetCoinsText(_numCoins - cost, false);
    return true;
}
}
