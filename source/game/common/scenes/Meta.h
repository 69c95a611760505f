#pragma once

#include "engine/world/Component.h"

#include <functional>

namespace Common
{
// What surrounds the levels and can step aside for them.
class Meta : public Component
{
public:
    static inline Ref<Meta> Instance; // the latest one

    virtual void ShowUI(std::function<void()> beforeStartAction, std::function<void()> onCompleteAction) = 0;
    virtual void HideUI(std::function<void()> beforeStartAction, std::function<void()> onCompleteAction) = 0;

    void OnCreated() override { Instance = this; }
};
}
