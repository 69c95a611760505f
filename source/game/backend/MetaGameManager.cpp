/*
 * Registers the component, which on creation puts itself forward as the shared Instance.
 */
#include "MetaGameManager.h"

#include "game/common/singletons/BecomeInstance.h"

REGISTER_COMPONENT(QuorvNakama::MetaGameManager)

void QuorvNakama::MetaGameManager::OnCreated()
{
    Common::BecomeInstance(Instance, *this);
}
