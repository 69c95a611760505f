/*
 * Declares the animator of the home page and the geometry its slides run on. A Group derives its
 * places from a start and an outward direction, and a Place is a pointer to one of those methods,
 * which lets the same Move and PlaceAll serve each leg of a slide in or out.
 */
#pragma once

#include "engine/interface/Rectangle.h"
#include "engine/world/Component.h"
#include "game/common/ui/motion/Curve.h"
#include "game/common/ui/pages/ClaimsMenu.h"

#include <array>
#include <functional>
#include <string>

// Moves the parts of the home page off the screen, each over its own edge, and back. After a level they fly in.
class MainMenuUIAnimator : public Component, public Common::ClaimsMenu
{
public:
    static constexpr int WINDUP_DISTANCE = 25;
    static constexpr int OFFSCREEN_DISTANCE = 750;

    void SlideInUI(std::function<void()> onComplete);
    void SlideOutUI(std::function<void()> onComplete);
    void SlideOutUI_Immediate();
    Routine SlideInUICoroutine(std::function<void()> onComplete);
    // True from the start of a slide out to the end of the next slide in. A slide in with no slide
    // out before it leaves this false throughout.
    bool HasInput() const override { return _isOffScreen; }

    void OnCreated() override;
    void OnStarted() override;

private:
    struct Group
    {
        Ref<Rectangle> Part;
        // The anchored position at creation, to which a slide in returns.
        Vector2 Start;
        Vector2 Outwards;

        // Against the outward direction: a top part at Y 100 dips to 75 before it leaves.
        Vector2 Windup() const { return Start - Outwards * static_cast<float>(WINDUP_DISTANCE); }
        Vector2 OffScreen() const;
        Vector2 Rest() const { return Start; }
    };
    using Place = Vector2 (Group::*)() const;

    Common::CurveName _uiInOutCurve = "linear";
    float _slideTime = 0.5f;
    Common::CurveName _windupCurve = "linear";
    float _windupTime = 0.15f;
    Ref<Rectangle> _topUI;
    Ref<Rectangle> _levelAndBuildButtonsUI;
    Ref<Rectangle> _bottomUI;
    Ref<Rectangle> _eventProgressBar;
    Ref<Rectangle> _leftEventIcons;
    Ref<Rectangle> _rightEventIcons;
    std::array<Group, 6> _groups;
    bool _isOffScreen = false; // until all of it is back

    Routine SlideOut(std::function<void()> onComplete);
    Routine Move(Place from, Place to, std::string curve, float seconds);
    void PlaceAll(Place from, Place to, float share);

    FIELDS(_uiInOutCurve, _slideTime, _windupCurve, _windupTime, _topUI, _levelAndBuildButtonsUI, _bottomUI,
           _eventProgressBar, _leftEventIcons, _rightEventIcons)
};
