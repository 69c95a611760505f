/*
 * Follows the ScreenFader through its states, from visible over fading out to hidden and back, by
 * stepping frames and looking at the RawImage that covers the game. The steps are counted at 60
 * frames a second, with a frame or two to spare.
 */
#include "WorldTest.h"

#include "engine/interface/RawImage.h"
#include "engine/world/Template.h"
#include "game/common/ui/screen/ScreenFader.h"

class ScreenFaderTest : public WorldTest
{
protected:
    static void AddFader()
    {
        Object::Create(*Template::Find("boot/screen_fader"));
        Step();
    }
    // Must also find an inactive image, since the cover is switched off once the game is visible.
    static const RawImage& Cover() { return *World::First<RawImage>(true); }
};

TEST_F(ScreenFaderTest, WithoutOneTheGameIsVisible)
{
    ScreenFader::FadeOutApplication_Coloured({}, 1);
    EXPECT_TRUE(ScreenFader::IsApplicationVisible());
    EXPECT_FALSE(ScreenFader::IsApplicationHidden());
}

TEST_F(ScreenFaderTest, CoversWhollyWithAColourAndUncovers)
{
    AddFader();
    // Half a second is 30 frames, so 31 are enough. The colour's alpha of 0.5 is not kept: the
    // cover ends opaque.
    ScreenFader::FadeOutApplication_Coloured({1, 0, 0, 0.5f}, 0.5f);
    EXPECT_TRUE(ScreenFader::IsApplicationFadingOut());
    Step(31);
    EXPECT_TRUE(ScreenFader::IsApplicationHidden());
    EXPECT_EQ(Cover().Tint, (Color{1, 0, 0, 1}));

    ScreenFader::FadeInApplication(0); // as slow as a second
    Step(30);
    EXPECT_TRUE(ScreenFader::IsApplicationFadingIn());
    Step(31);
    EXPECT_TRUE(ScreenFader::IsApplicationVisible());
    EXPECT_FALSE(Cover().GetObject().IsActive());
}

TEST_F(ScreenFaderTest, AFrozenPictureIsThereUntilTheGameIsBack)
{
    AddFader();
    ScreenFader::FadeOutApplication_ScreenCaptured(0.1f);
    EXPECT_TRUE(ScreenFader::IsApplicationFadingOut());
    Step(8);
    EXPECT_TRUE(ScreenFader::IsApplicationHidden());
    EXPECT_TRUE(Cover().Source);
    ScreenFader::FadeInApplication(0.1f);
    // The picture must outlast the start of the fade, as the cover still shows it; it is let go at
    // the end.
    EXPECT_TRUE(Cover().Source);
    Step(8);
    EXPECT_TRUE(ScreenFader::IsApplicationVisible());
    EXPECT_FALSE(Cover().Source);
}

TEST_F(ScreenFaderTest, ASceneThatStartsWithTheFaderFadesIn)
{
    // Made before the fader exists, so the wish to fade in has to wait for it.
    Object::Create(*Template::Find("boot/fade_in"));
    AddFader();
    EXPECT_TRUE(ScreenFader::IsApplicationFadingIn());
    Step(13);
    EXPECT_TRUE(ScreenFader::IsApplicationVisible());
}
