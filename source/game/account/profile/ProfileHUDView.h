#pragma once

#include "engine/drawing/Picture.h"
#include "engine/world/Template.h"

class Animator;
class Image;

namespace Common
{
// The player's picture on the main menu; a title knows where it comes from and what a tap does.
class ProfileHUDView : public Component
{
public:
    virtual void SetProfileIcon() = 0;
    virtual void OnButtonPress() = 0;

    void SetProfileIcon(const Asset<Picture>& avatarImage, const Asset<Picture>& frameImage,
                        const Asset<Picture>& backingImage); // what isn't given stays

    void OnCreated() override;

protected:
    static inline const std::string PULSE = "PULSE";

    Ref<Object> _particleParent;
    Asset<Template> _uiParticlePrefab;
    Ref<Animator> _animator;

private:
    Ref<Image> _backingImage;
    Ref<Image> _avatarImage;
    Ref<Image> _frameImage;

protected:
    FIELDS(_backingImage, _avatarImage, _frameImage, _particleParent, _uiParticlePrefab, _animator)
    OPERATIONS(OnButtonPress)
};
}
