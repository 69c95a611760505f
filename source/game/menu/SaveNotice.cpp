/*
 * Polls once a frame for something the player should know about his progress and tells it as a
 * popup on the main menu. Other code hands in a copy notice through TellOfCopy, while storing and
 * damage are read from Preferences. GetNext picks the most pressing notice, and Show marks it as
 * told, so several pending ones come up one after another.
 */
#include "SaveNotice.h"

#include "engine/device/Preferences.h"
#include "engine/interface/Texts.h"
#include "game/common/scenes/LoadingManager.h"
#include "game/common/ui/dialogs/MessageDialogController.h"
#include "game/menu/popups/PopupManager.h"

REGISTER_COMPONENT(Common::SaveNotice)

namespace Common
{
void SaveNotice::OnCreated()
{
    Instance = this;
    // The told marks live in this object, so it has to outlast scene changes or a return to the
    // menu would repeat a notice.
    GetObject().MakePersistent();
}

void SaveNotice::TellOfCopy(Kind kind)
{
    if (_copy == Kind::None)
        _copy = kind;
}

SaveNotice::Kind SaveNotice::GetNext() const
{
    // Storing comes before damage, and damage before the copy. With damage Mended and _copy
    // FromServer, Mended is told first, then FromServer, then None.
    if (!Preferences::IsStoring() && !_toldOfStoring)
        return Preferences::MayStore() ? Kind::NotStoring : Kind::MayNotStore;
    if (_toldOfDamage || Preferences::GetDamage() == Preferences::Damage::None)
        return _copy;
    return Preferences::GetDamage() == Preferences::Damage::Lost ? Kind::Lost : Kind::Mended;
}

// The queue is emptied whenever the player leaves the menu.
void SaveNotice::Update()
{
    const LoadingManager* scenes = LoadingManager::Instance;
    if (!scenes || scenes->IsLoading() || !scenes->IsMainMenuSceneActive())
        return;
    const std::string key = "SaveNotice";
    if (GetNext() == Kind::None || !PopupManager::Instance || PopupManager::Instance->HasQueuedPopup(key))
        return;
    // The condition asks GetNext again, as the reason may have gone while the popup waited.
    // Nothing is marked as told until Show runs, so a notice lost with the queue is added again.
    PopupManager::Instance->AddPopupToQueue(
        key, [self = Ref<SaveNotice>(this)] { return self && self->GetNext() != Kind::None; },
        [self = Ref<SaveNotice>(this)] { self->Show(); }, false, true, true);
}

void SaveNotice::Show()
{
    const Kind kind = GetNext();
    if (kind == Kind::NotStoring || kind == Kind::MayNotStore)
        _toldOfStoring = true;
    else if (kind == _copy)
        _copy = Kind::None;
    else
        _toldOfDamage = true;
    // The kind's name forms the text keys: Lost gives LostBody and LostTitle.
    const std::string entry = NameOf(kind);
    auto* dialog = Object::Create(*_dialog).Get<MessageDialogController>();
    dialog->Initialize(Texts::Get("saves", entry + "Body"), Texts::Get("saves", entry + "Title"), std::nullopt, {},
                       std::nullopt);
    dialog->OpenDialog();
}
}
