/*
 * Keeps a queue of sweepstake ids whose popup is still due and offers them to the popup manager
 * one at a time. MarkForRefresh fills the queue on creation and whenever the registrar reports new
 * settings, Update offers the front id while _currPopupId is empty, and ShowDialog opens the
 * dialog. ShowDialog leaves _currPopupId set, so the next popup waits until ResetPopupValues or a
 * refresh clears it.
 */
#include "SweepstakesViewManager.h"

#include "SweepstakesPopupDialog.h"

#include "game/menu/popups/PopupManager.h"

REGISTER_COMPONENT(SweepstakesViewManager)

void SweepstakesViewManager::OnCreated()
{
    Instance = this;
    SweepstakesRegistrar::Refreshed().Add(this, &SweepstakesViewManager::MarkForRefresh);
    MarkForRefresh();
}

void SweepstakesViewManager::OnDestroyed()
{
    if (Instance == this)
        Instance = nullptr;
}

void SweepstakesViewManager::MarkForRefresh()
{
    const auto ids = SweepstakesRegistrar::GetActiveSweepstakesIds();
    if (!ids || ids->empty())
        return;
    _popupIdsToShow.clear();
    _currPopupId.clear();
    // An id the player has already seen is marked as shown instead of queued, so later refreshes
    // skip it at the first test.
    for (const std::string& id : *ids)
        if (SweepstakesRegistrar::GetSweepstakesPopupShown(id) || !SweepstakesRegistrar::IsRunning(id))
            continue;
        else if (SweepstakesRegistrar::GetSweepstakeSeen(id))
            SweepstakesRegistrar::SetSweepstakesPopupShown(id);
        else
            _popupIdsToShow.push_back(id);
}

void SweepstakesViewManager::Update()
{
    if (ShouldShowDialog())
        AddPopupToQueue();
    // The popup that was offered last may have been turned down.
    else if (!_currPopupId.empty() && SweepstakesRegistrar::GetSweepstakesPopupShown(_currPopupId) &&
             !_popupIdsToShow.empty() && _popupIdsToShow.front() == _currPopupId)
    {
        _popupIdsToShow.pop_front();
        _currPopupId.clear();
    }
}

void SweepstakesViewManager::AddPopupToQueue()
{
    Common::PopupManager* const popups = Common::PopupManager::Instance;
    if (!popups)
        return;
    _currPopupId = _popupIdsToShow.front();
    // Both callbacks keep their own copy of the id, because _currPopupId may have changed by the
    // time they run.
    popups->AddPopupToQueue(
        PopupKey, [id = _currPopupId] { return !SweepstakesRegistrar::GetSweepstakesPopupShown(id); },
        [self = Ref<SweepstakesViewManager>(this), id = _currPopupId]
        {
            if (self)
                self->ShowDialog(id);
        },
        false, true, true);
}

void SweepstakesViewManager::ShowDialog(const std::string& id)
{
    // Removed by value, since a refresh may have rebuilt the queue after the offer.
    std::erase(_popupIdsToShow, id);
    SweepstakesRegistrar::SetSweepstakesPopupShown(id);
    auto* const dialog = Object::Create(*_dialogPrefab).Get<SweepstakesPopupDialog>();
    dialog->Init(id);
    dialog->OpenDialog();
}

void SweepstakesViewManager::RegisterListAsShown()
{
    for (const std::string& id : _popupIdsToShow)
        SweepstakesRegistrar::SetSweepstakesPopupShown(id);
    _popupIdsToShow.clear();
}
