#pragma once

#include "engine/drawing/Camera.h"
#include "engine/interface/Canvas.h"

namespace Bingo
{
// Fits the cards, with what stands around them, into the part of the screen that the bars leave free.
class CameraAdjust : public Component
{
public:
    static inline Ref<CameraAdjust> Instance;

    void Run();
    void Run(Camera& camera) const;
    Vector2 GetScreenDimensions() const; // of what the first camera sees, in units

    void OnCreated() override { Instance = this; }
    void Update() override;

protected:
    float _minBoardWidth = 10; // units that stay visible there
    float _minBoardHeight = 10;
    float _middle = 0; // the height in the world that lies in its middle

    float GetVisibleHeight() const; // of that part, in units

private:
    std::vector<Ref<Camera>> _cameras;
    Box _boardRect{{0, 0}, {1, 1}}; // shares of the screen
    Ref<Canvas> _canvas;            // with one, the bars on it decide from where to where
    float _barAbove = 0;
    float _barBelow = 0;
    bool _run = false; // asks for it again

    Box GetFreePart() const;

    FIELDS(_cameras, _boardRect, _canvas, _barAbove, _barBelow, _minBoardWidth, _minBoardHeight, _run)
};
}
