#pragma once

#include "BaseEventDialog.h"

namespace Common
{
// May open over another dialog, which then goes on when this one closes.
class NestedEventDialog : public BaseEventDialog
{
public:
    void OpenDialog() override;
    void CloseDialog() override;

private:
    bool _isNested = false;
    bool _wasEventOpen = false; // the dialog below belongs to the same event
};
}
