/*
 * Checks that ContentCheck complains about a coin picture in a button that names no cost, and
 * accepts it once the button has a cost or a counter's background.
 */
#include "WorldTest.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/testing/ContentCheck.h"

using PriceMarksTest = WorldTest;

TEST_F(PriceMarksTest, AButtonWithACoinSaysWhatItCosts)
{
    auto& button = Object::Create("Button", &Object::Create("Canvas").Add<Canvas>().GetObject()).Add<Button>();
    auto& coin = Object::Create("Coin", &button.GetObject()).Add<Image>();
    coin.SetSprite("ui/icon_coin");
    EXPECT_EQ(ContentCheck::Inspect(coin).size(), 1u);
    button.Costs = Cost::Much;
    EXPECT_TRUE(ContentCheck::Inspect(coin).empty());

    // With the cost taken back, the background alone must account for the empty result.
    button.Costs = Cost::Nothing;
    button.GetObject().Add<Image>().SetSprite("ui/counter_back"); // shows what the player has
    EXPECT_TRUE(ContentCheck::Inspect(coin).empty());
}
