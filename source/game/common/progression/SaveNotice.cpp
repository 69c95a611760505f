/*
 * Watches the state of the preferences and queues a popup when there is trouble to tell of. Update
 * asks GetTrouble on each call and queues one popup at most; when its turn comes, Show picks the
 * texts and opens the dialog. Two flags, kept only in memory, silence each kind of trouble once it
 * has been shown.
 */
#include "SaveNotice.h"

#include "engine/device/Preferences.h"
#include "engine/interface/Texts.h"
#include "game/common/ui/dialogs/MessageDialogController.h"
#include "game/common/ui/popups/PopupManager.h"

REGISTER_COMPONENT(Common::SaveNotice)

namespace Common
{
void SaveNotice::OnCreated()
{
    GetObject().MakePersistent();
}

SaveNotice::Trouble SaveNotice::GetTrouble() const
{
    // Failure to store comes before damage. If both apply, damage is reported once the first has
    // been told.
    if (!Preferences::IsStoring() && !_toldOfStoring)
        return Trouble::NotStoring;
    if (_toldOfDamage || Preferences::GetDamage() == Preferences::Damage::None)
        return Trouble::None;
    return Preferences::GetDamage() == Preferences::Damage::Lost ? Trouble::Lost : Trouble::Mended;
}

// The queue is emptied whenever the player leaves the menu.
void SaveNotice::Update()
{
    const std::string key = "SaveNotice";
    if (GetTrouble() == Trouble::None || !PopupManager::Instance || PopupManager::Instance->HasQueuedPopup(key))
        return;
    // The condition asks again, because the trouble may be gone, or this object destroyed, while
    // the popup waits.
    PopupManager::Instance->AddPopupToQueue(
        key, [self = Ref<SaveNotice>(this)] { return self && self->GetTrouble() != Trouble::None; },
        [self = Ref<SaveNotice>(this)] { self->Show(); }, false, true, true);
}

void SaveNotice::Show()
{
    // Taken before a flag is set, since the flag changes what GetTrouble returns. The texts are
    // then found by name, such as "LostBody" and "LostTitle".
    const Trouble trouble = GetTrouble();
    (trouble == Trouble::NotStoring ? _toldOfStoring : _toldOfDamage) = true;
    const std::string entry = trouble == Trouble::NotStoring ? "NotStoring"
                              : trouble == Trouble::Lost     ? "Lost"
                                                             : "Mended";
    auto* dialog = Object::Create(*_dialog).Get<MessageDialogController>();
    dialog->Initialize(Texts::Get("saves", entry + "Body"), Texts::Get("saves", entry + "Title"), std::nullopt, {},
                       std::nullopt);
    dialog->OpenDialog();
}
}
