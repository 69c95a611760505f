#pragma once

#include "engine/drawing/Picture.h"
#include "engine/world/Component.h"

namespace Common
{
// Supplies the icon of an event's token.
class TokenIconManager : public Component
{
public:
    static inline Ref<TokenIconManager> Instance;

    virtual Asset<Picture> GetTokenIcon(Asset<Picture> defaultIcon) = 0;

    void OnCreated() override { Instance = this; }
};
}
