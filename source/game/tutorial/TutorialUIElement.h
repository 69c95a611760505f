#pragma once

#include "TutorialData.h"

#include "engine/world/Component.h"

class Camera;
class Rectangle;

namespace Common::TutorialKit
{
class TutorialManager;

// One thing that a stage shows, placed at an object of the scene or at an earlier element, which it finds by name.
class TutorialUIElement : public Component
{
public:
    enum class Status
    {
        NONE,
        SUCCESS,
        NO_TARGET,
        OUT_OF_VIEW,
        WARNING // a gesture that has nowhere to go
    };

    std::string TargetName;
    std::string TargetCameraName; // who sees the target, if not the tutorial's camera
    bool WaitForGraphicAnimation = false;

    virtual Status SetToTarget() = 0; // and shows it there
    virtual void Init();

    void Show() { GetObject().SetActive(true); }
    void Hide() { GetObject().SetActive(false); }

    bool HasTarget() const { return _target && _target->IsActive(); }

    void OnCreated() override;

protected:
    Ref<Object> _target;
    Rectangle* _rectTrans = nullptr;
    Ref<Camera> _targetCamera;

    virtual void InitInternal() = 0; // once there is a target

    static TutorialManager& GetManager();
    void ChooseCamera();
    bool IsUITarget() const { return _target->GetRectangle(); }
    Vector2 GetTargetPoint() const; // on the canvases
    Box GetTargetBox() const;       // an object of the scene is a point

    // Pixels of the design, which all sizes in the descriptions are in, to those of the screen, which canvases count.
    static float ConvertPixelToPravixUnit(float pixels);
    static Vector2 ConvertPixelToPravixUnit(Vector2 pixels);
    static Vector2 ConvertScreenToWorldPoint(Vector2 screenPoint);
};
}
