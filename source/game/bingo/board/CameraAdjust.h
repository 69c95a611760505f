#pragma once

#include "engine/drawing/Camera.h"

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

private:
    std::vector<Ref<Camera>> _cameras;
    Box _boardRect{{0, 0}, {1, 1}}; // shares of the screen
    float _minBoardWidth = 10;      // units that stay visible there
    float _minBoardHeight = 10;
    bool _run = false; // asks for it again

    FIELDS(_cameras, _boardRect, _minBoardWidth, _minBoardHeight, _run)
};
}
