#pragma once

#include "engine/Component.h"
#include "engine/Picture.h"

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
