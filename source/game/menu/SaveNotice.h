#pragma once

#include "engine/world/Component.h"
#include "engine/world/Template.h"

namespace Common
{
// Tells the player on the main menu what became of his progress: that it was damaged, or can't be stored, each once in a
// run; and which copy the game goes on with, when those of two devices differed.
class SaveNotice : public Component
{
public:
    static inline Ref<SaveNotice> Instance;

    enum class Kind
    {
        None,
        Mended,
        Lost,
        NotStoring, // no room
        MayNotStore,
        FromServer,
        FromDevice,
        OtherAccount, // which held nothing else
        KeptCopy,     // the account's own, which gave way to another player's before
        NewAccount,   // while the device's copy belongs to another one
        Deleted       // the account: the answer had been lost
    };

    void TellOfCopy(Kind kind); // the first one is told; what follows from it isn't news

    void OnCreated() override;
    void Update() override;

private:
    Asset<Template> _dialog;
    bool _toldOfDamage = false;
    bool _toldOfStoring = false;
    Kind _copy = Kind::None;

    Kind GetNext() const;
    void Show();

    FIELDS(_dialog)
};
NAMES(SaveNotice::Kind, None, Mended, Lost, NotStoring, MayNotStore, FromServer, FromDevice, OtherAccount, KeptCopy,
      NewAccount, Deleted)
}
