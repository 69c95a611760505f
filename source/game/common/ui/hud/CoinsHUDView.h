#pragma once

#include "CounterHUDView.h"

class Text;

namespace Common
{
// Shows the player's coins. It may lag behind the balance while coins still fly towards it.
class CoinsHUDView : public CounterHUDView
{
public:
    static constexpr int PARTICLE_LIMIT = 10;

    void SetCoinsText(int numCoins, bool animate);
    void SetCoinsText(); // the balance
    int GetNumCoinsShown() const { return _numCoins; }
    bool SpendCoins(int cost); // false, with nothing spent, when the balance doesn't cover it

private:
    Ref<Text> _coinsText;
    int _numCoins = 0;

    FIELDS_OF(CounterHUDView, _coinsText)
    WATCH(_numCoins)
};
}
