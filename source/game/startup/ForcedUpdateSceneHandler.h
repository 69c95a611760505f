#pragma once

#include "engine/world/Component.h"

// The lock that an outdated version ends at: the only way leads to the store.
class ForcedUpdateSceneHandler : public Component
{
public:
    void StorePageClick();

private:
    OPERATIONS(StorePageClick)
};
