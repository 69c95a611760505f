/*
 * Checks the size of the generated scenery picture and that a RawImage is given what the camera
 * drew into it.
 */
#include "WorldTest.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/RenderTexture.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/RawImage.h"
#include "game/common/ui/screen/GeneratedRenderTexture.h"

using Common::GeneratedRenderTexture;

class SceneryTest : public WorldTest
{
};

TEST_F(SceneryTest, IsAsLargeAsTheScreenButNoLargerThanPainted)
{
    // The limit is 1736 by 2894 and the shape is kept. For 1440 by 3200 the height decides: 2894 /
    // 3200 = 0.904, and 1440 times that is 1302. For 2048 by 2732 the width does.
    const std::pair<Vector2, Vector2> cases[] = {
        {{1080, 2400}, {1080, 2400}}, {{1440, 3200}, {1302, 2894}}, {{2048, 2732}, {1736, 2316}}};
    for (const auto& [screen, size] : cases)
        EXPECT_EQ(GeneratedRenderTexture::FitSize(screen, {1736, 2894}), size) << screen.X;
}

TEST_F(SceneryTest, APictureShowsWhatTheCameraSees)
{
    Object::Create("Scenery").Add<GeneratedRenderTexture>();
    Object& eye = Object::Create("Eye");
    eye.Add<Camera>().Background = {0, 1, 0, 1};
    eye.Add<RenderTextureCameraController>();
    Object& image = Object::Create("Image");
    image.Add<Rectangle>();
    image.Add<RawImage>();
    image.Add<Common::SetRawImageAreaRenderTexture>();
    Step();
    const auto& shown = image.Get<RawImage>()->Source;
    ASSERT_TRUE(shown);
    // Opaque green, the camera's background.
    EXPECT_EQ(shown->GetPixels()[0], 0xFF00FF00);
}
