#pragma once

#include "engine/core/Vector.h"
#include "engine/drawing/Strip.h"

#include <span>

namespace BubblePop
{
// Draws the aim line as a band of pictures along its path.
class ShootPathRenderer : public Component
{
public:
    float LINE_WIDTH = 1; // half the band's width, and what is left out at both ends of each piece

    void ShowLine(bool isShown);
    // The points are pairs: where a piece starts and where it ends. A length of -1 shows all of it.
    void UpdateLineMesh(std::span<const Vector2> pointList, float maxLength);

    // Appends the band of one piece; the picture runs on from piece to piece.
    void GenerateLineBetweenPoints(Vector2 from, Vector2 to, std::vector<Strip::Corner>& corners, float& startU,
                                   float& maxLength) const;

private:
    Ref<Strip> LineMesh;
    float _flowSpeed = 0; // pictures a second that walk towards the end

    FIELDS(LINE_WIDTH, LineMesh, _flowSpeed)
};
}
