#pragma once

#include "engine/Widgets.h"

namespace Match3
{
// The number of moves left.
class MovesRemainingUI : public Component
{
public:
    static inline Ref<MovesRemainingUI> Instance;

    Vector2 GetPosition() const;

    void OnCreated() override;
    void Update() override;

private:
    Ref<Text> _text;
    int _shown = -1;

    FIELDS(_text)
};
}
