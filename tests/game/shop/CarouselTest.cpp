/*
 * Opens the two dialogs that hold a carousel of offers and checks which offer stands in the middle
 * as time passes, a finger drags, or products stop being sold. The answers come from where the
 * pages really are: PlaceOf measures one page against the view, and InView and HasNeighbours are
 * built on it. What a dialog offers depends on the player's lives and purchases, so these are
 * changed before it is opened.
 */
#include "game/common/ui/PlayerTest.h"

#include "engine/drawing/Screen.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Input.h"
#include "game/levelframe/ContinueDialog.h"
#include "game/shop/lives/InGameOutOfLivesDialogController.h"
#include "game/shop/shelves/CarouselScrollRect.h"
#include "game/shop/shelves/IAPShopItemBase.h"

namespace
{
using Common::CarouselScrollRect;

// The offers of the dialogs, as the game's content has them.
class CarouselTest : public PlayerTest
{
protected:
    CarouselScrollRect& OpenLivesDialog()
    {
        Player().UpdateLives("test", -5);
        auto& dialog = Make<Common::InGameOutOfLivesDialogController>("dialogs/level_out_of_lives");
        dialog.OpenDialog();
        Step();
        return *dialog.GetObject().GetInChildren<CarouselScrollRect>(true);
    }
    static CarouselScrollRect& OpenContinueDialog()
    {
        auto& dialog = Make<Common::ContinueDialog>("dialogs/continue");
        dialog.OpenDialog({}, {}, {}, {});
        Step();
        // Passing true also finds a carousel that is switched off, which the test with all lives
        // relies on.
        return *dialog.GetObject().GetInChildren<CarouselScrollRect>(true);
    }

    // Distance of a page from the middle of the view, in pages.
    static float PlaceOf(const CarouselScrollRect& carousel, const Common::IAPShopItemBase& page)
    {
        // The content moves and its parent is the window onto it, so places are measured in the
        // parent. Dividing by its width makes 0 the middle and -1 and 1 the pages beside it: 300
        // units to the right in a view 300 wide gives 1.
        const Object& view = *carousel.Content->GetObject().GetParent();
        return view.ToLocal(page.GetObject().GetPosition()).X / view.GetRectangle()->GetSize().X;
    }
    static std::string InView(const CarouselScrollRect& carousel)
    {
        // Joins the products of all pages within a hundredth of the middle. Between two pages the
        // result is empty, and two pages on one spot would give both names, so a match with one
        // product means that exactly one page rests there.
        std::string shown;
        for (const Common::IAPShopItemBase* page : carousel.Pages())
            if (std::abs(PlaceOf(carousel, *page)) < 0.01f)
                shown += page->ProductID;
        return shown;
    }
    static bool HasNeighbours(const CarouselScrollRect& carousel)
    {
        const auto hasPageAt = [&](float side)
        {
            return std::ranges::any_of(carousel.Pages(), [&](const auto& page)
                                       { return std::abs(PlaceOf(carousel, *page) - side) < 0.01f; });
        };
        return hasPageAt(-1) && hasPageAt(1);
    }
    static void Drag(const CarouselScrollRect& carousel, float way, int frames)
    {
        Vector2 finger = Canvas::WorldToScreen(carousel.GetObject().GetPosition());
        finger.X += Screen::GetSize().X * 0.3f;
        Input::Press(finger);
        Step();
        for (int frame = 0; frame < frames; ++frame)
        {
            // The way is shared evenly among the frames, so fewer frames mean a faster finger over
            // the same distance.
            finger.X += way / static_cast<float>(frames);
            Input::Move(finger);
            Step();
        }
        Input::Release(finger);
        // Leaves the carousel time to settle on a page before its place is read.
        Step(20);
    }
};
}

TEST_F(CarouselTest, TurnsRoundAndRound)
{
    const CarouselScrollRect& carousel = OpenLivesDialog();
    EXPECT_EQ(InView(carousel), "lives_refill");
    // Four turns through three offers: the last entry is the second one again, which shows that
    // the ring closes.
    for (const char* next : {"lives_night", "bundle_helper", "lives_refill", "lives_night"})
    {
        // Five seconds at 60 frames each, and 20 frames more for the turn itself.
        Step(5 * 60 + 20);
        EXPECT_EQ(InView(carousel), next);
        EXPECT_TRUE(HasNeighbours(carousel)); // there is always one to go on to
    }
}

TEST_F(CarouselTest, AFlickTurnsItAndASlowShortDragDoesNot)
{
    const CarouselScrollRect& carousel = OpenLivesDialog();
    const float third = Screen::GetSize().X / 3;
    // Both drags cover a third of the screen. Over 60 frames the page slides back, over 8 it
    // turns, so speed decides and not distance.
    Drag(carousel, -third, 60);
    EXPECT_EQ(InView(carousel), "lives_refill");
    Drag(carousel, -third, 8);
    EXPECT_EQ(InView(carousel), "lives_night");
    Drag(carousel, third, 8);
    EXPECT_EQ(InView(carousel), "lives_refill");
}

TEST_F(CarouselTest, WhatIsNoLongerSoldLeavesTheRing)
{
    CarouselScrollRect& carousel = OpenLivesDialog();
    const auto sell = [&](const std::string& product, bool isSold)
    {
        // Walks a copy, because switching products off changes the list of pages. The loop doesn't
        // stop at the first match, since a product can have a double in the ring.
        for (Common::IAPShopItemBase* page : std::vector(carousel.Pages()))
            if (page->ProductID == product)
                page->SetProductActive(isSold);
        Step(2);
    };
    sell("lives_refill", false);
    EXPECT_EQ(carousel.Pages().size(), 4U); // two, and their doubles
    EXPECT_NE(InView(carousel), "");
    sell("lives_night", false);
    // A single offer has no double: five pages would be needed for nothing, and one stays where it
    // is even after six seconds.
    EXPECT_EQ(carousel.Pages().size(), 1U);
    Step(6 * 60);
    EXPECT_EQ(InView(carousel), "bundle_helper"); // nowhere to turn to
    sell("bundle_helper", false);
    EXPECT_FALSE(carousel.GetObject().IsActive());
}

TEST_F(CarouselTest, EachGroupOffersWhatThePlayerMayStillBuy)
{
    // Asks for more than none and not for exactly one, as doubles carry the same product.
    const auto hasOffer = [](const CarouselScrollRect& carousel, const std::string& product)
    { return std::ranges::count(carousel.Pages(), product, &Common::IAPShopItemBase::ProductID) > 0; };

    EXPECT_FALSE(OpenContinueDialog().GetObject().IsActive()); // with all lives nobody is pressed
    Player().UpdateLives("test", -4);
    const CarouselScrollRect& first = OpenContinueDialog();
    EXPECT_EQ(InView(first), "offer_welcome");
    EXPECT_FALSE(hasOffer(first, "bundle_master"));

    // Owning the welcome offer takes it out of the next dialog and brings in bundle_master, which
    // was held back until then.
    Player().AddOneTimePurchase("offer_welcome");
    const CarouselScrollRect& second = OpenContinueDialog();
    EXPECT_FALSE(hasOffer(second, "offer_welcome"));
    EXPECT_TRUE(hasOffer(second, "bundle_master"));
    EXPECT_EQ(InView(second), "moves_wings");
    EXPECT_TRUE(HasNeighbours(second)); // the first of its pages, too
}
