/*
 * Builds the strip of the aim line from pairs of points. UpdateLineMesh clears the corners, then
 * adds four for each piece that is long enough, while startU and maxLength carry the picture's
 * offset and the remaining length from piece to piece.
 */
#include "ShootPathRenderer.h"

#include "engine/world/Clock.h"

#include <algorithm>
#include <cmath>

REGISTER_COMPONENT(BubblePop::ShootPathRenderer)

namespace BubblePop
{
void ShootPathRenderer::ShowLine(bool isShown)
{
    LineMesh->SetEnabled(isShown);
}

void ShootPathRenderer::UpdateLineMesh(std::span<const Vector2> pointList, float maxLength)
{
    if (pointList.size() < 2)
        return ShowLine(false);
    LineMesh->Corners.clear();
    // Falls as time passes, which makes the pictures walk towards the end.
    float startU = -static_cast<float>(std::fmod(Clock::GetTime() * _flowSpeed, 1));
    for (std::size_t point = 0; point + 1 < pointList.size(); point += 2)
        GenerateLineBetweenPoints(pointList[point], pointList[point + 1], LineMesh->Corners, startU, maxLength);
    ShowLine(true);
}

void ShootPathRenderer::GenerateLineBetweenPoints(Vector2 from, Vector2 to, std::vector<Strip::Corner>& corners,
                                                  float& startU, float& maxLength) const
{
    const float width = LINE_WIDTH;
    float length = Distance(from, to);
    // A negative limit means none. At width 1 and limit 5, pieces of 3 and 4 use up 3 and then 2;
    // the remaining 0 stops all that follow.
    if ((maxLength >= 0 && maxLength < width) || length < width)
        return;
    if (maxLength > 0)
    {
        length = std::min(length, maxLength);
        maxLength -= length;
    }

    const Vector2 way = (to - from).Normalized();
    const Vector2 side = Vector2{way.Y, -way.X} * width;
    const Vector2 start = from + way * width;
    // A length of 3 at width 1 leaves a band from 1 to 2.
    const Vector2 end = start + way * std::max(length - 2 * width, 0.0f);
    // Counts the full length, with the ends left out: length 2 at width 0.15 moves the picture on
    // by 6.
    const float endU = startU + length * 3 * (0.15f / width);
    corners.push_back({start + side, {startU, 0}});
    corners.push_back({start - side, {startU, 1}});
    corners.push_back({end + side, {endU, 0}});
    corners.push_back({end - side, {endU, 1}});
    startU = endU;
}
}
