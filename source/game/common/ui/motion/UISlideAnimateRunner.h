#pragma once

#include "engine/interface/Rectangle.h"
#include "engine/world/Component.h"
#include "game/common/ui/motion/Curve.h"
#include "game/common/ui/pages/ClaimsMenu.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace Common
{
struct UISlideAnimateItem
{
    Ref<Rectangle> Element;
    Vector2 OffscreenTranslation;
    Vector2 WindupTranslation;
    FIELDS(Element, OffscreenTranslation, WindupTranslation)

    Vector2 OnScreenPosition;
    Vector2 OffScreenPosition;
    Vector2 WindupPosition;
    void Init(); // from where it stands
};

// Slides a group of the interface off the screen and back, with a little swing. A request that comes during a slide
// waits for its end; only one does.
class UISlideAnimateRunner : public Component, public ClaimsMenu
{
public:
    using Step = std::function<void()>;

    void SlideOutUI(Step beforeAnimationAction, Step afterAnimationAction);
    void SlideInUI(Step beforeAnimationAction, Step afterAnimationAction);
    void OnPress_SlideOutUI() { SlideOutUI({}, {}); }
    void OnPress_SlideInUI() { SlideInUI({}, {}); }
    bool HasInput() const override { return _blockInputWhileRunning && _isAnimating; }

    void OnCreated() override;
    void Update() override;

private:
    struct Request
    {
        bool SlidesIn;
        Step Before;
        Step After;
    };

    bool _blockInputWhileRunning = true;
    CurveName _uiInOutCurve = "linear";
    float _slideTime = 0.5f;
    bool _useWindup = true;
    CurveName _windupCurve = "linear";
    float _windupTime = 0.15f;
    std::vector<UISlideAnimateItem> _itemsToAnimate;
    std::optional<bool> _isUIShowing; // known once a slide has ended
    bool _isAnimating = false;
    std::optional<Request> _queued;

    using Position = Vector2 UISlideAnimateItem::*;

    void Handle(Request request);
    Routine Slide(bool slidesIn, Step after);
    Routine Move(Position from, Position to, std::string curve, float seconds);

    FIELDS(_blockInputWhileRunning, _uiInOutCurve, _slideTime, _useWindup, _windupCurve, _windupTime, _itemsToAnimate)
    WATCH(_isAnimating)
    OPERATIONS(OnPress_SlideOutUI, OnPress_SlideInUI)
};
}
