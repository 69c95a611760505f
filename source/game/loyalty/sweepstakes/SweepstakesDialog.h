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
    static void SetText(const Ref<Text>& text, const std::string& words); // without any, it leaves its place to others
    static std::string TimeOf(const SweepstakesData& config);             // in words where no date is known
    static void SetPicture(const Ref<DownloadedImage>& widget, const std::string& imageName);
    static void ShowAll(const std::vector<Ref<Object>>& objects, bool isShown);
    static void TintAll(const std::vector<Ref<Graphic>>& graphics, const Color& color); // their own alpha stays
};
