#pragma once

#include "engine/world/Component.h"
#include "services/EventBoards.h"

namespace QuorvNakama
{
// Holds the way to the boards of events for the player who is signed in.
class MetaGameManager : public Component
{
public:
    static inline Ref<MetaGameManager> Instance;

    std::optional<EventBoards> MetaGameSystem; // none until somebody has signed in

    void InitMetaGame(const ServerAccount& account) { MetaGameSystem.emplace(account.UserId, account.Username); }

    void OnCreated() override;
};
}
