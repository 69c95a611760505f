/*
 * Takes the booster toggle and the powerup button through locking, purchase, free use and the
 * return from the coin shop. Each test builds its objects by hand, gives the shop the item table
 * with Init, sets up the control for a level, and then plays the shop's part by calling its
 * handlers. What came of it is read from the player's coins and counts, which are shared by all
 * controls and start afresh with each test.
 */
#include "WorldTest.h"

#include "engine/device/Preferences.h"
#include "engine/world/Template.h"
#include "game/levelframe/items/BoosterShopPopup.h"
#include "game/levelframe/items/BoosterToggle.h"
#include "game/levelframe/items/PowerupManager.h"
#include "game/levelframe/items/PowerupShopPopup.h"
#include "game/common/progression/ProgressionHandler.h"

namespace
{
// The tests rely on these numbers: level 4 is locked, 5 is the level of the unlocking and 6 is
// past it. The price equals the 1000 coins a new player has, so one coin less is already too
// little.
const Common::ItemInfos Items = {{.NumKey = 1,
                                  .Level = 5,
                                  .NumAwardedAfterUnlock = 2,
                                  .QuickBuyCost = 1000,
                                  .QuickBuyAmount = 3,
                                  .ItemID = "hammer"}};

// Hears what a mode would.
class Mode : public Component
{
public:
    int Presses = 0;
    int Purchases = 0;
    void Press() { ++Presses; }
    void Buy() { ++Purchases; }
};

class ItemsTest : public WorldTest
{
protected:
    // The preferences are emptied before the progression is created, or it could start from what
    // an earlier test had saved.
    ItemsTest()
    {
        Preferences::DeleteAll();
        Object::Create(*Template::Find("boot/progression"));
    }
    static Common::ProgressionHandler& Player() { return *Common::ProgressionHandler::Instance(); }
};
}

TEST_F(ItemsTest, BoughtBoosterEndsUpChosen)
{
    Object& object = Object::Create("Booster");
    auto& control = object.Add<Toggle>();
    auto& booster = object.Add<Common::BoosterToggle>();
    auto& shop = Object::Create("Shop").Add<Common::BoosterShopPopup>();
    auto& dialog = Object::Create("Dialog").Add<CanvasGroup>();
    shop.Init(Items, {}, {});

    // At level 4 the item, known from level 5 on, can't be chosen.
    booster.SetUp(4, 1, Items, &dialog, &shop);
    EXPECT_FALSE(control.IsInteractable);
    booster.SetUp(6, 1, Items, &dialog, &shop);
    // None is owned yet, so choosing it opens the shop, and the dialog is hidden meanwhile.
    // Closing the shop without buying must show the dialog again and leave the booster off.
    control.Set(true);
    EXPECT_EQ(dialog.Alpha, 0);
    shop.OnClose();
    EXPECT_EQ(dialog.Alpha, 1);
    EXPECT_FALSE(booster.IsToggleOn());

    Player().SpendCoins("test", 1);
    control.Set(true);
    shop.OnPurchase(); // one coin short
    EXPECT_EQ(Player().GetNumCoins(), 999);
    EXPECT_EQ(Player().GetBoostCount(1), 0);

    Player().AddCoins("test", 1);
    // Now 1000 coins pay for three boosters, and the one the player wanted in the first place is
    // chosen without another press.
    shop.OnPurchase();
    EXPECT_EQ(Player().GetNumCoins(), 0);
    EXPECT_EQ(Player().GetBoostCount(1), 3);
    EXPECT_TRUE(booster.IsToggleOn());

    // The coin shop sells bundles with boosters in them.
    Player().UpdateBoost(1, -3);
    booster.SetUp(6, 1, Items, &dialog, &shop);
    control.Set(true);
    EXPECT_EQ(dialog.Alpha, 0);
    // The count rises without OnPurchase, so it is the closing of the coin shop that has to notice
    // the booster, choose it and show the dialog.
    Player().UpdateBoost(1, 1);
    shop.CloseCoinShop();
    EXPECT_TRUE(booster.IsToggleOn());
    EXPECT_EQ(dialog.Alpha, 1);
}

TEST_F(ItemsTest, InfiniteBoosterIsChosenUntilItsTimeIsOver)
{
    Object& object = Object::Create("Booster");
    auto& control = object.Add<Toggle>();
    auto& booster = object.Add<Common::BoosterToggle>();
    Clock::SetUtc(DateTime::At(2030));
    // The clock is set first because the end is reckoned from it: one minute later. At exactly
    // that minute, further down, the time already counts as over.
    Player().SetInfiniteEndTime("INFINITE_BOOST_END_TIME1", 1);
    booster.SetUp(6, 1, Items, nullptr, nullptr);
    EXPECT_TRUE(booster.IsToggleOn());
    EXPECT_FALSE(control.IsInteractable);
    booster.SetUp(4, 1, Items, nullptr, nullptr); // in another puzzle it is still locked
    EXPECT_FALSE(booster.IsToggleOn());
    booster.SetUp(6, 1, Items, nullptr, nullptr);
    // Being switched off and on must not stop the watch on the time, or the booster would stay
    // chosen after its end.
    object.SetActive(false); // its dialog makes way for the one that refills lives
    object.SetActive(true);
    Clock::SetUtc(DateTime::At(2030) + TimeSpan::FromMinutes(1));
    Step(20);
    EXPECT_FALSE(booster.IsToggleOn());
}

TEST_F(ItemsTest, PowerupIsFreeInItsFirstLevelAndPressedOnceWhenBoughtAfterARetry)
{
    Object& row = Object::Create("Row");
    Object& place = Object::Create("Hammer", &row);
    auto& press = place.Add<Button>();
    auto& powerup = place.Add<Common::PowerupUI>();
    auto& shop = Object::Create("Shop").Add<Common::PowerupShopPopup>();
    auto& mode = Object::Create("Mode").Add<Mode>();
    press.OnClick.Add(&mode, &Mode::Press);
    shop.Init(Items, {}, {});
    Action<> bought;
    bought.Add(&mode, &Mode::Buy);
    // What content binds: the pressed control is the object's own.
    const Field* selectable = FieldsOf<Common::PowerupUI>().Find("_selectable");
    // The field is found by its name through the reflection data, so a new name for it has to be
    // entered here too.
    selectable->What->SetReference(selectable->In(static_cast<void*>(&powerup)), &press);

    // Level 5 is where the powerup is unlocked, so its use is free until FinishDoUnlock; from then
    // on the two awarded are counted.
    powerup.Setup(Items, 5, &shop, {}, bought);
    EXPECT_FALSE(powerup.IsMatchingAndNotFree(1));
    powerup.FinishDoUnlock();
    EXPECT_TRUE(powerup.IsMatchingAndNotFree(1));
    EXPECT_EQ(Player().GetPowerupCount(1), 2);

    Player().UpdatePowerup(1, -2);
    // Set up twice, as by a retry. If the second call added its listeners again, the purchase
    // below would count two presses or two purchases instead of one.
    powerup.Setup(Items, 6, &shop, {}, bought);
    powerup.Setup(Items, 6, &shop, {}, bought);
    powerup.OpenShop();
    shop.OnPurchase();
    EXPECT_EQ(Player().GetPowerupCount(1), 3);
    EXPECT_EQ(mode.Presses, 1);
    EXPECT_EQ(mode.Purchases, 1);

    // The coin shop sells bundles with powerups in them.
    powerup.OpenShop();
    // No count changes here: the three bought before are what the shop finds when the coin shop
    // closes, and it closes too.
    shop.CloseCoinShop();
    EXPECT_FALSE(shop.IsOpen());
}
REGISTER_COMPONENT(Mode)
