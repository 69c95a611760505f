#pragma once

#include "engine/drawing/Picture.h"
#include "engine/world/Component.h"

class SpriteRenderer;
class Text;

namespace Common
{
// Says briefly that something was won: it floats up and is gone.
class BaseDingDong : public Component
{
public:
    enum class AnimatorStates
    {
        FloatDingDong
    };

    void OnStarted() override;

protected:
    Action<> _onDestroyed;

private:
    void DestroyThis();

    FIELDS()
};

// Over the board: a piece counts for a running event.
class EventDingDong : public BaseDingDong
{
public:
    void SetUpDingDong(const Asset<Picture>& goalIconSprite, int amount);

private:
    Ref<SpriteRenderer> _iconSprite;
    Ref<Text> _amountText;

    FIELDS(_iconSprite, _amountText)
};
}
