#pragma once

#include "SweepstakesDialog.h"

#include "engine/world/Template.h"

class SweepstakesDetailsDialogController;
class SweepstakesDisplayPanel;

// All sweepstakes: those that run, that are to come, and that are over. It also answers links to one of them, and puts the
// icon on the home page.
class SweepstakesListDialogController : public SweepstakesDialog
{
public:
    static inline Ref<SweepstakesListDialogController> Instance;

    void MarkForRefresh(); // at once when it shows, else the next time it opens
    void Refresh();
    void OpenSweepstakeDetails(const SweepstakesData& config);
    bool TryFollowDeepLink(const std::string& url); // "...?sweepstake=ID"

    void OpenDialog() override;
    void OnCreated() override;
    void OnDestroyed() override;

private:
    Ref<Object> _activeParent;
    Ref<Object> _inactiveParent;
    Ref<Object> _comingSoonParent;
    Ref<Object> _comingSoonDefault; // while there is nothing to come
    Ref<Object> _comingSoonDisplay;
    Asset<Template> _panelPrefab;
    Asset<Template> _detailsDialogPrefab;
    Asset<Template> _eventIconPrefab;
    Ref<Object> _eventIconParent;
    Ref<SweepstakesDetailsDialogController> _detailsDialog;
    Ref<Object> _eventIcon;
    std::vector<Ref<SweepstakesDisplayPanel>> _panels;
    bool _refresh = true;

    void UpdateIcon();
    void ShowPanel(std::size_t index, const SweepstakesData& config, int number);
    Object* GetParentFor(SweepstakesData::Status status) const;
    static void RunTutorial();

    FIELDS_OF(BasePopupDialogController, _activeParent, _inactiveParent, _comingSoonParent, _comingSoonDefault,
              _comingSoonDisplay, _panelPrefab, _detailsDialogPrefab, _eventIconPrefab, _eventIconParent)
    WATCH(_refresh)
    OPERATIONS_OF(BasePopupDialogController, Refresh)
};
