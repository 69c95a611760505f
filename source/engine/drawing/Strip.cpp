/*
 * Turns each four corners into polygons that show the sprite, cut wherever the texture's X passes
 * a whole number. Corners left over after the last full four are not drawn.
 */
#include "Strip.h"

#include "Drawing.h"

REGISTER_COMPONENT(Strip)

void Strip::Draw(Drawing& drawing) const
{
    if (!Sprite)
        return;
    drawing.SortAs(SortingLayer, Order, GetObject().GetWorld(), Sprite->Sheet);
    for (std::size_t piece = 0; piece + 4 <= Corners.size(); piece += 4)
    {
        const Corner* corners = &Corners[piece];
        const float start = corners[0].Texture.X;
        const float end = corners[2].Texture.X;
        // A sheet cannot repeat one of its pictures, so each repetition is a shape of its own.
        for (float from = start; from < end;)
        {
            // A piece from 0.5 to 2.25 gives three shapes: 0.5 to 1, 1 to 2 and 2 to 2.25.
            const float to = std::min(end, std::floor(from) + 1);
            const auto corner = [&](float along, int side)
            {
                const float share = (along - start) / (end - start);
                // Measured from where the repetition starts, so its end is 1 and not 0 again.
                const Vector2 across{along - std::floor(from), corners[side].Texture.Y};
                return Vertex{Lerp(corners[side].Position, corners[side + 2].Position, share),
                              Sprite->Place.Min + Sprite->Place.Size * across};
            };
            const Vertex shape[] = {corner(from, 0), corner(from, 1), corner(to, 1), corner(to, 0)};
            drawing.AddPolygon(&Sprite->GetTexture(), shape, Tint);
            from = to;
        }
    }
}
