/*
 * Checks pictures that are painted into a texture instead of onto the screen. One test takes a
 * panel, destroys it and reads the texture, first directly and then through an image that shows
 * it; the other lets a texture follow a camera and looks at both the texture and the screen. In
 * both, the world steps between the request and the look.
 */
#include "WorldTest.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/RenderTexture.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/RawImage.h"

namespace
{
constexpr Color Red{1, 0, 0, 1};
constexpr std::uint32_t RedPixel = 0xFFFF0000;

class RenderTextureTest : public WorldTest
{
protected:
    static Object& AddImage(Object& parent, Vector2 position, Vector2 size)
    {
        Object& object = Object::Create("Image", &parent);
        auto& rectangle = object.Add<Rectangle>();
        rectangle.SetSize(size);
        rectangle.SetAnchoredPosition(position);
        object.Add<Image>().Tint = Red;
        return object;
    }
    static Object& AddCanvas()
    {
        Object& object = Object::Create("Canvas");
        object.Add<Canvas>();
        return object;
    }
    static std::uint32_t PixelOf(const Texture& texture, int x, int y)
    {
        return texture.GetPixels()[y * texture.GetWidth() + x];
    }
};
}

TEST_F(RenderTextureTest, KeepsWhatItTookWhenThatIsGone)
{
    Object& canvas = AddCanvas();
    Object& panel = Object::Create("Panel", &canvas);
    panel.Add<Rectangle>().SetSize({40, 20});
    AddImage(panel, {-10, 5}, {20, 10}); // the upper left quarter
    const auto texture = std::make_shared<RenderTexture>(80, 40);
    // The texture is twice as large as the panel, so the red quarter fills 0 to 40 across and 0 to
    // 20 down, with pixel 20, 10 in its middle.
    texture->Take(panel);
    Step();
    panel.Destroy();
    Step(2);
    EXPECT_EQ(PixelOf(*texture, 20, 10), RedPixel);
    EXPECT_EQ(PixelOf(*texture, 60, 10), 0u); // clear, not black
    EXPECT_EQ(PixelOf(*texture, 20, 30), 0u);

    Object& shown = Object::Create("Shown", &canvas);
    shown.Add<Rectangle>().SetSize({400, 400});
    shown.Add<RawImage>().Source = texture;
    const Texture screen = Painter::Shoot(1080, 1920);
    // The image covers 340 to 740 across and 760 to 1160 down, which puts the middle of the red
    // quarter at 440, 860. At 640 the clear part lets the black ground through.
    EXPECT_EQ(PixelOf(screen, 440, 860), RedPixel);
    EXPECT_EQ(PixelOf(screen, 640, 860), 0xFF000000);
}

TEST_F(RenderTextureTest, TheScreenDoesNotShowWhatACameraDrawsElsewhere)
{
    Object& object = Object::Create("Camera");
    Camera& camera = object.Add<Camera>();
    camera.Background = Red;
    EXPECT_EQ(PixelOf(Painter::Shoot(1080, 1920), 5, 5), RedPixel);
    RenderTexture texture(8, 8);
    texture.Follow(&camera);
    Step();
    EXPECT_EQ(PixelOf(texture, 4, 4), RedPixel);
    EXPECT_EQ(PixelOf(Painter::Shoot(1080, 1920), 5, 5), 0xFF000000);
}
