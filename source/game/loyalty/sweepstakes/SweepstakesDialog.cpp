/*
 * Helpers that the sweepstakes dialogs share for texts, pictures, colours and groups of objects.
 * They are static and work only on the widgets passed to them, and an empty reference to a text,
 * object or graphic is skipped. Pictures are handed on to SweepstakesRegistrar, which loads them
 * by name.
 */
#include "SweepstakesDialog.h"

#include "DownloadedImage.h"

#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"

void SweepstakesDialog::SetText(const Ref<Text>& text, const std::string& words)
{
    if (!text)
        return;
    text->SetContent(words);
    text->GetObject().SetActive(!words.empty());
}

std::string SweepstakesDialog::TimeOf(const SweepstakesData& config)
{
    // When there is no time text, the status picks the words instead: an ended sweepstake gets the
    // "Over" entry.
    const std::string time = config.TimeInfo();
    const bool isOver = config.GetStatus() == SweepstakesData::Status::Ended;
    return time.empty() ? Texts::Get("sweepstakes", isOver ? "Over" : "Running") : time;
}

void SweepstakesDialog::SetPicture(const Ref<DownloadedImage>& widget, const std::string& imageName)
{
    SweepstakesRegistrar::ApplyImageToWidget(imageName, widget);
}

void SweepstakesDialog::ShowAll(const std::vector<Ref<Object>>& objects, bool isShown)
{
    for (const Ref<Object>& object : objects)
        if (object)
            object->SetActive(isShown);
}

void SweepstakesDialog::TintAll(const std::vector<Ref<Graphic>>& graphics, const Color& color)
{
    for (const Ref<Graphic>& graphic : graphics)
        if (graphic)
            graphic->Tint = color.WithAlpha(graphic->Tint.A);
}
