/*
 * Moves points between the screen and the world by scale and shift alone, without turning. Named
 * layers become mask bits once, on creation.
 */
#include "Camera.h"

#include "Screen.h"
#include "engine/world/World.h"

REGISTER_COMPONENT(Camera)

void Camera::OnCreated()
{
    if (SeenLayers.empty())
        return;
    // Starts from zero, so the named layers replace the mask instead of adding to it.
    Mask = 0;
    for (const std::string& layer : SeenLayers)
        Mask |= Layers::Mask(layer);
}

Camera* Camera::GetMain()
{
    Camera* main = nullptr;
    for (Camera* camera : World::Working<Camera>())
    {
        if (camera->GetObject().Name == "MainCamera")
            return camera;
        // Strictly less, so of equal depths the first found stays; without a working camera the
        // result is null.
        if (!main || camera->Depth < main->Depth)
            main = camera;
    }
    return main;
}

Vector2 Camera::ScreenToWorld(Vector2 pixel) const
{
    const Vector2 screen = Screen::GetSize();
    // With Size 5 and a screen 1000 high, one pixel is 0.01 units.
    return GetObject().GetPosition() + (pixel - screen / 2) * (2 * Size / screen.Y);
}

Vector2 Camera::WorldToScreen(Vector2 point) const
{
    const Vector2 screen = Screen::GetSize();
    return (point - GetObject().GetPosition()) * (screen.Y / (2 * Size)) + screen / 2;
}

Box Camera::GetView() const
{
    const Vector2 low = ScreenToWorld({});
    return {low, ScreenToWorld(Screen::GetSize()) - low};
}
