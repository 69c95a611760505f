/*
 * Stacks up to MAX_PANELS coming steps of a treasure and moves them up as steps are taken. A panel
 * reports twice: UpdateActivePanels drops it from the list and adds the next step at the end, and
 * later OnStepComplete gives up its place and enables the new first one. In between,
 * _leavingPanels keeps the others where they are. Update glides each panel towards GetPlace, so a
 * change to the list or the counter is enough to set them moving.
 */
#include "IAPTreasureEventDialog.h"

#include "IAPTreasureEventItemPanel.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Text.h"
#include "engine/world/Clock.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/events/icons/BaseEventIcon.h"
#include "game/events/kinds/IAPTreasureEventOrganizer.h"

#include <algorithm>
#include <cmath>

REGISTER_COMPONENT(Common::IAPTreasureEventDialog)

namespace Common
{
namespace
{
constexpr float MoveRate = 10; // of the way that is left, each second
}

IAPTreasureEventOrganizer* IAPTreasureEventDialog::GetTreasure() const
{
    return dynamic_cast<IAPTreasureEventOrganizer*>(GetOrganizer());
}

void IAPTreasureEventDialog::SetUpDialog(const std::string& eventID, BaseEventIcon* originIcon)
{
    BaseEventDialog::SetUpDialog(eventID, originIcon);
    if (const IAPTreasureEventOrganizer* treasure = GetTreasure())
        Write(_eventTitleText, treasure->BaseEventData().EventTitleText().Get());
    _itemPanels.clear();
    CreateEventPanels();
    // GetPlace depends on the number of panels, so the places given while they were being made are
    // set again, this time without a glide.
    for (std::size_t panel = 0; panel < _itemPanels.size(); ++panel)
        _itemPanels[panel]->GetObject().GetRectangle()->SetAnchoredPosition(GetPlace(panel));
    ShowWhatIsLeft();
}

void IAPTreasureEventDialog::CreateEventPanels()
{
    const IAPTreasureEventOrganizer* treasure = GetTreasure();
    if (!treasure || treasure->IsFinalStepCompleted())
        return;
    const int last = treasure->GetFinalEventStepIndex();
    // Panels hold consecutive steps from the current one on: with step 4 current and panels for 4
    // and 5, the next is 4 + 2 = 6. After a step is taken, this relies on the organizer having
    // moved on already.
    for (int step = treasure->GetCurrentEventStepIndex() + static_cast<int>(_itemPanels.size());
         step <= last && _itemPanels.size() < MAX_PANELS; ++step)
    {
        auto* panel = Object::Create(*_IAPTreasureItemPanel, _offerContentParent).Get<IAPTreasureEventItemPanel>();
        Action<> taken;
        taken.Add(this, &IAPTreasureEventDialog::UpdateActivePanels);
        Action<> left;
        left.Add(this, &IAPTreasureEventDialog::OnStepComplete);
        panel->SetUpEventItemPanel(_eventID, step, static_cast<int>(_itemPanels.size()), taken, left);
        panel->GetObject().GetRectangle()->SetAnchoredPosition(GetPlace(_itemPanels.size()));
        _itemPanels.emplace_back(panel);
    }
}

void IAPTreasureEventDialog::UpdateActivePanels()
{
    // Comes before the new panel is made, as that one sets its own look. The taken panel is still
    // in the list but has no look left to change to.
    for (const auto& panel : _itemPanels)
        panel->UpdateActiveState();
    _itemPanels.erase(_itemPanels.begin());
    ++_leavingPanels;
    CreateEventPanels();
}

void IAPTreasureEventDialog::OnStepComplete()
{
    --_leavingPanels;
    // Waits until now, so that the sign for nothing left does not appear while the last panel is
    // still in front.
    ShowWhatIsLeft();
    if (!_itemPanels.empty())
        _itemPanels.front()->EnablePurchaseButton();
    if (_itemPanels.size() > 2)
        _itemPanels[2]->ScaleInPanel();
}

void IAPTreasureEventDialog::ShowWhatIsLeft() const
{
    Show(_somethingLeft, !_itemPanels.empty());
    Show(_nothingLeft, _itemPanels.empty());
}

Vector2 IAPTreasureEventDialog::GetPlace(std::size_t panel) const
{
    // Beyond the last place the last one is used again, so _places must hold at least one.
    const auto getPlace = [this](std::size_t place)
    { return _places[std::min(place, _places.size() - 1)]->GetRectangle()->GetAnchoredPosition(); };
    const std::size_t leaving = static_cast<std::size_t>(_leavingPanels);
    const std::size_t shown = std::clamp<std::size_t>(_itemPanels.size() + leaving, 1, MAX_PANELS);
    // With places at 0, -100 and -200, a single panel is moved by (-200 - 0) / 2 = -100 into the
    // middle, two are moved by -50, and three stay. Leaving panels are counted in, so the rest
    // does not shift too early.
    const Vector2 toMiddle = (getPlace(MAX_PANELS - 1) - getPlace(shown - 1)) * 0.5f; // the last ones stand there
    return getPlace(panel + leaving) + toMiddle;
}

void IAPTreasureEventDialog::Update()
{
    BaseEventDialog::Update();
    if (IsOver())
        for (const auto& panel : _itemPanels)
            panel->Withdraw();
    // Makes the glide independent of the frame rate: one frame of 0.1 seconds covers 1 - 1/e,
    // about 63 percent of the way, and so do two frames of 0.05.
    const float share = 1 - std::exp(-MoveRate * Clock::GetFrameTime());
    for (std::size_t index = 0; index < _itemPanels.size(); ++index)
    {
        Rectangle& panel = *_itemPanels[index]->GetObject().GetRectangle();
        const Vector2 now = panel.GetAnchoredPosition();
        if (const Vector2 way = GetPlace(index) - now; way != Vector2{})
            panel.SetAnchoredPosition(now + way * share);
    }
}
}
