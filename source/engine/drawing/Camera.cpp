#include "Camera.h"

#include "Screen.h"

REGISTER_COMPONENT(Camera)

namespace
{
std::vector<Camera*> working;
}

void Camera::OnCreated()
{
    if (SeenLayers.empty())
        return;
    Mask = 0;
    for (const std::string& layer : SeenLayers)
        Mask |= Layers::Mask(layer);
}

void Camera::OnEnabled()
{
    working.push_back(this);
}

void Camera::OnDisabled()
{
    std::erase(working, this);
}

const std::vector<Camera*>& Camera::GetWorking()
{
    return working;
}

Camera* Camera::GetMain()
{
    Camera* main = nullptr;
    for (Camera* camera : working)
    {
        if (camera->GetObject().Name == "MainCamera")
            return camera;
        if (!main || camera->Depth < main->Depth)
            main = camera;
    }
    return main;
}

Vector2 Camera::ScreenToWorld(Vector2 pixel) const
{
    const Vector2 screen = Screen::GetSize();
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
