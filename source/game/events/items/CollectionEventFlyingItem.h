#pragma once

#include "engine/drawing/Picture.h"
#include "engine/world/Component.h"

#include <optional>
#include <string>

class Image;

namespace Common
{
class CollectionEventFlyingItemText;
class FlyToTargetUI;
class UIFlourish;

// Something that a level brought, on its way to the icon of the event that collects it.
class CollectionEventFlyingItem : public Component
{
public:
    static inline const std::string POP_TRIGGER = "POP";

    void Init(const Asset<Picture>& sprite, Object* dest, Vector2 spawnPosition, const std::string& spawnSfx,
              const Action<>& onCollect, std::optional<Vector2> destScale = {});
    void Run();
    void Land();                                       // however far it has come
    void AddListenerToMotor(const Action<>& callback); // runs when it sets off

    CollectionEventFlyingItemText* AmountText() const { return _amountText; }
    void AnimatePop();
    void Flourish(bool flourishText);

    void OnCreated() override;

private:
    Ref<FlyToTargetUI> _motor;
    Ref<Image> _image;
    Ref<CollectionEventFlyingItemText> _amountText;
    Ref<UIFlourish> _flourishController;

    FIELDS(_image, _amountText, _flourishController)
};
}
