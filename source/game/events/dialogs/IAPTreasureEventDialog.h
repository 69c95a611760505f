#pragma once

#include "BaseEventDialog.h"

#include "engine/world/Template.h"

class Text;

namespace Common
{
class IAPTreasureEventItemPanel;
class IAPTreasureEventOrganizer;

// The next steps of a treasure, one below the other. When the first is taken the others move up.
class IAPTreasureEventDialog : public BaseEventDialog
{
public:
    static constexpr int MAX_PANELS = 3;

    void SetUpDialog(const std::string& eventID, BaseEventIcon* originIcon) override;
    void CreateEventPanels();  // as many as there is room for
    void UpdateActivePanels(); // the first one was taken
    void OnStepComplete();     // and makes room

    void Update() override;

private:
    Ref<Object> _offerContentParent;
    Asset<Template> _IAPTreasureItemPanel;
    std::vector<Ref<Object>> _places; // where the panels stand; the last one is out of sight, for who comes next
    Ref<Object> _somethingLeft;       // hidden after the last step
    Ref<Object> _nothingLeft;         // shown after it
    Ref<Text> _eventTitleText;

    std::vector<Ref<IAPTreasureEventItemPanel>> _itemPanels; // the current step first
    int _leavingPanels = 0;                                  // taken, and still in front

    IAPTreasureEventOrganizer* GetTreasure() const;
    void ShowWhatIsLeft() const;
    Vector2 GetPlace(std::size_t panel) const;

    FIELDS_OF(BaseEventDialog, _offerContentParent, _IAPTreasureItemPanel, _places, _somethingLeft, _nothingLeft,
              _eventTitleText)
    WATCH(_itemPanels)
};
}
