/*
 * Counts open dialogs, so that with several open IsPopupOpen() stays true until the last one
 * closes.
 */
#pragma once

#include "engine/Component.h"

#include <string>

namespace Common
{
// Knows which dialogs are open.
class PopupManager : public Component
{
public:
    static inline Ref<PopupManager> Instance;

    void MarkPopupOpened() { ++_numOpenDialogs; }
    // The name plays no part, so each opening needs exactly one closing.
    void MarkPopupClosed(const std::string& /*dialogName*/) { --_numOpenDialogs; }
    bool IsPopupOpen() const { return _numOpenDialogs > 0; }

    void OnCreated() override;
    void OnDestroyed() override;

private:
    int _numOpenDialogs = 0;

    FIELDS()
    WATCH(_numOpenDialogs)
};
}
