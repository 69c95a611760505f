#pragma once

#include "engine/core/Vector.h"
#include "engine/world/Component.h"

class Camera;

// A screen wider than the one that the scene was made for sees no more of its height.
class CameraOrthographicSizeAdjuster : public Component
{
public:
    void OnCreated() override;

private:
    Ref<Camera> _mainCamera;
    Vector2 _referenceResolution{1080, 1920};

    FIELDS(_mainCamera, _referenceResolution)
};

namespace Common
{
// Every screen shows the same width of the world. Three objects stand at its upper edge, in its middle and at its lower edge.
class AdjustCameraToScreen : public Component
{
public:
    void Run();

    void OnCreated() override { Run(); }

private:
    Ref<Object> _top;
    Ref<Object> _middle;
    Ref<Object> _bottom;
    Ref<Camera> _camera;
    float _desiredWidth = 10;

    FIELDS(_top, _middle, _bottom, _camera, _desiredWidth)
};
}
