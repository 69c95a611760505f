// A price that isn't marked could be paid by a hasty tap.

#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/testing/ContentCheck.h"

namespace
{
bool ShowsWhatIsOwned(const Button& button)
{
    const Image* back = button.Get<Image>();
    return back && back->Sprite.GetName() == "ui/counter_back";
}

AT_START(ContentCheck::AddComponent<Image>(
    [](const Image& picture) -> std::string
    {
        const bool isCoin = picture.Sprite.GetName() == "ui/icon_coin";
        const Button* button = isCoin ? picture.GetInParents<Button>() : nullptr;
        const bool isPrice = button && button->Squeezes && !ShowsWhatIsOwned(*button); // a dialog's own does nothing
        return isPrice && button->Costs == Cost::Nothing ? "a button with a coin must say what it \"Costs\"" : "";
    }));
}
