/*
 * Slides groups of rectangles between three places that each group computes for itself: at rest,
 * wound up a little inwards, and off screen. OnCreated records the rest positions, so it has to
 * run before the first slide. The slide routines chain calls of Move, which places all groups once
 * a frame through PlaceAll. _isOffScreen is set as soon as a slide out begins and cleared when a
 * slide in has ended.
 */
#include "MainMenuUIAnimator.h"

#include "engine/world/Clock.h"
#include "game/common/scenes/LoadingManager.h"
#include "game/menu/MainMenuMetaController.h"
#include "game/common/ui/motion/Curve.h"

#include <algorithm>
#include <utility>

REGISTER_COMPONENT(MainMenuUIAnimator)

// In a wide window, what stands at the sides is far from them.
Vector2 MainMenuUIAnimator::Group::OffScreen() const
{
    const Rectangle* around = Part->GetObject().GetParent()->GetRectangle();
    // Counts only for groups that leave sideways. A parent 2000 wide sends them 1000 away instead
    // of 750; one 1000 wide gives 500, and 750 stays.
    const float halfWidth = around && Outwards.X != 0 ? around->GetSize().X / 2 : 0;
    return Start + Outwards * std::max(static_cast<float>(OFFSCREEN_DISTANCE), halfWidth);
}

void MainMenuUIAnimator::OnCreated()
{
    // Y grows upwards here. The length of the direction scales the way too: 1.3 makes 975 of 750,
    // and a windup of 32.5 instead of 25.
    _groups = {{{_topUI, {}, {0, 1}},
                {_levelAndBuildButtonsUI, {}, {0, -1.3f}}, // the tallest
                {_bottomUI, {}, {0, -1}},
                {_eventProgressBar, {}, {0, 1}},
                {_leftEventIcons, {}, {-1, 0}},
                {_rightEventIcons, {}, {1, 0}}}};
    for (Group& group : _groups)
        if (group.Part)
            group.Start = group.Part->GetAnchoredPosition();
}

void MainMenuUIAnimator::OnStarted()
{
    if (!Common::LoadingManager::Instance || !Common::LoadingManager::Instance->WasOnGameModeScene())
        return;
    Common::MainMenuMetaController* menu = Common::MainMenuMetaController::Instance;
    // Told before the slide starts and again from its end. The Ref is tested there because the
    // menu may be gone by then.
    if (menu)
        menu->EnableUIIsAnimatingIn();
    SlideInUI(
        [menu = Ref<Common::MainMenuMetaController>(menu)]
        {
            if (menu)
                menu->DisableUIIsAnimatingIn();
        });
}

void MainMenuUIAnimator::SlideInUI(std::function<void()> onComplete)
{
    StartRoutine(SlideInUICoroutine(std::move(onComplete)));
}

void MainMenuUIAnimator::SlideOutUI(std::function<void()> onComplete)
{
    StartRoutine(SlideOut(std::move(onComplete)));
}

void MainMenuUIAnimator::SlideOutUI_Immediate()
{
    // A share of 1 lands on the second place, whatever the first one is.
    PlaceAll(&Group::Rest, &Group::OffScreen, 1);
    _isOffScreen = true;
}

Routine MainMenuUIAnimator::SlideInUICoroutine(std::function<void()> onComplete)
{
    co_await Move(&Group::OffScreen, &Group::Windup, _uiInOutCurve, _slideTime);
    co_await Move(&Group::Windup, &Group::Rest, _windupCurve, _windupTime);
    _isOffScreen = false;
    if (onComplete)
        onComplete();
}

Routine MainMenuUIAnimator::SlideOut(std::function<void()> onComplete)
{
    // The flag is set before the first frame, so a second call during or after a slide out moves
    // nothing and goes straight to its onComplete.
    if (!std::exchange(_isOffScreen, true))
    {
        co_await Move(&Group::Rest, &Group::Windup, _windupCurve, _windupTime);
        co_await Move(&Group::Windup, &Group::OffScreen, _uiInOutCurve, _slideTime);
    }
    if (onComplete)
        onComplete();
}

// The curve is taken by value, since the routine lives on after the caller's temporary string is
// gone.
Routine MainMenuUIAnimator::Move(Place from, Place to, std::string curve, float seconds)
{
    for (float elapsed = 0; elapsed < seconds;)
    {
        // Added before placing, so the last step reaches or passes the end: 0.5 seconds in frames
        // of 0.2 give shares of 0.4, 0.8 and 1.2.
        elapsed += Clock::GetFrameTime();
        PlaceAll(from, to, Common::EaseBy(curve, elapsed / seconds));
        co_await NextFrame{};
    }
}

void MainMenuUIAnimator::PlaceAll(Place from, Place to, float share)
{
    for (const Group& group : _groups)
        if (group.Part)
            group.Part->SetAnchoredPosition(Lerp((group.*from)(), (group.*to)(), share));
}
