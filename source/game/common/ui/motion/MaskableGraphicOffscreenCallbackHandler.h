#pragma once

#include "engine/world/Component.h"

#include <functional>

namespace Common
{
// Tells once when a part of the interface comes into the view of the masks around it, and once when it leaves.
class MaskableGraphicOffscreenCallbackHandler : public Component
{
public:
    void SetOnVisibleCallback(std::function<void()> callback) { _onVisibleCallback = std::move(callback); }
    void SetOnInvisibleCallback(std::function<void()> callback) { _onInvisibleCallback = std::move(callback); }

    void OnStarted() override;
    void LateUpdate() override;

private:
    std::function<void()> _onVisibleCallback;
    std::function<void()> _onInvisibleCallback;
    bool _isVisible = false;

    bool IsInView() const;

    FIELDS()
};
}
