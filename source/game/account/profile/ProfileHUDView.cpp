/*
 * Swaps the three layers of the player's picture, each only if its image exists and the new
 * picture has a name.
 */
#include "ProfileHUDView.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Image.h"

namespace Common
{
void ProfileHUDView::OnCreated()
{
    // An animator assigned beforehand wins over the one found by Get.
    if (!_animator)
        _animator = Get<Animator>();
}

void ProfileHUDView::SetProfileIcon(const Asset<Picture>& avatarImage, const Asset<Picture>& frameImage,
                                    const Asset<Picture>& backingImage)
{
    const auto change = [](Image* image, const Asset<Picture>& picture)
    {
        if (image && !picture.GetName().empty())
            image->Sprite = picture;
    };
    change(_avatarImage, avatarImage);
    change(_frameImage, frameImage);
    change(_backingImage, backingImage);
}
}
