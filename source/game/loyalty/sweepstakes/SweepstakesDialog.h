#pragma once

#include "SweepstakesRegistrar.h"

#include "game/common/ui/dialogs/BasePopupDialogController.h"

class DownloadedImage;
class Graphic;
class Text;

// What the pictures of one sweepstake have in common: it is shown in its own colour.
class SweepstakesDialog : public Common::BasePopupDialogController
{
protected:
    static void SetText(const Ref<Text>& text, const std::string& words);
    static void SetPicture(const Ref<DownloadedImage>& widget, const std::string& imageName);
    static void ShowAll(const std::vector<Ref<Object>>& objects, bool isShown);
    static void TintAll(const std::vector<Ref<Graphic>>& graphics, const Color& color); // their own alpha stays
};
