#pragma once

#include "engine/world/Component.h"
#include "engine/world/Template.h"

#include <deque>

// Offers a popup for each sweepstake that has begun, one after the other, and each only once.
class SweepstakesViewManager : public Component
{
public:
    static constexpr const char* PopupKey = "SweepstakesPopup"; // in the popups' order
    static inline Ref<SweepstakesViewManager> Instance;

    void MarkForRefresh();
    bool ShouldShowDialog() const { return !_popupIdsToShow.empty() && _currPopupId.empty(); }
    void AddPopupToQueue();
    void ShowDialog(const std::string& id);
    void RegisterListAsShown(); // the player saw them all in the list
    void ResetPopupValues() { _currPopupId.clear(); }

    void OnCreated() override;
    void Update() override;
    void OnDestroyed() override;

private:
    Asset<Template> _dialogPrefab;
    std::deque<std::string> _popupIdsToShow;
    std::string _currPopupId; // the one that is offered now

    FIELDS(_dialogPrefab)
    WATCH(_currPopupId)
};
