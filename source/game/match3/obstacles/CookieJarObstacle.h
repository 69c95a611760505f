#pragma once

#include "MailboxObstacle.h"

namespace Match3
{
// A mailbox of cookies that is gone when the goal has enough.
class CookieJarObstacle : public MailboxObstacle
{
public:
    CookieJarObstacle();
    bool BlocksGrassSpawning() const override { return false; }
    bool CanBeDestroyed() const override { return true; }
    void OnMatch() override;

    void Update() override { CheckForClose(); }

protected:
    std::string _onMatchSfx;

    void Close() override { OnMatch(); }

private:
    Asset<Template> _onMatchedEffectPrefab;

    FIELDS_OF(MailboxObstacle, _onMatchedEffectPrefab)
};
}
