/*
 * Edits a line of text in whichever field has the focus; one at most has it. That field's Update
 * passes typed text and keys on to the methods below, and changes of the content go through Set,
 * which refreshes label, hint and caret and then calls Edited. Leaving calls Entered, and Return
 * calls Submitted after that. Next and Previous join fields, so that surplus letters and erasing
 * run on from one to another.
 */
#include "InputField.h"

#include "Canvas.h"
#include "Input.h"
#include "Rectangle.h"
#include "Text.h"
#include "engine/drawing/TextLayout.h"
#include "engine/world/Clock.h"

REGISTER_COMPONENT(InputField)

namespace
{
Ref<InputField> focused;

bool IsInsideLetter(char byte)
{
    // In UTF-8 the bytes after a letter's first one have the form 10xxxxxx.
    return (byte & 0xC0) == 0x80;
}

int CountLetters(const std::string& text)
{
    return static_cast<int>(std::count_if(text.begin(), text.end(), [](char byte) { return !IsInsideLetter(byte); }));
}

void RemoveLastLetter(std::string& text)
{
    while (!text.empty() && IsInsideLetter(text.back()))
        text.pop_back();
    if (!text.empty())
        text.pop_back();
}

char32_t CodeOf(std::string_view letter)
{
    const auto first = static_cast<unsigned char>(letter.front());
    // Strips the length mark from the first byte. For the bytes C3 A9 the mask is 1F, which leaves
    // 3; with 29 from the second byte that makes E9. The letter must not be empty.
    char32_t code = letter.size() == 1 ? first : first & (0x7F >> letter.size());
    for (const char byte : letter.substr(1))
        code = code << 6 | (byte & 0x3F);
    return code;
}
}

void InputField::OnCreated()
{
    ShowHintAndCaret();
}

void InputField::Set(std::string content)
{
    if (Label)
        Label->SetContent(TextLayout::ToPlain(content));
    // Edited is called only for a real change, so a handler that sets the same content again does
    // not go round in a circle.
    if (content == Content)
        return;
    Content = std::move(content);
    ShowHintAndCaret();
    Edited(Content);
}

void InputField::ShowHintAndCaret() const
{
    if (Hint)
        Hint->SetActive(Content.empty());
    if (!Caret || !Label)
        return;
    Caret->GetObject().SetActive(HasFocus());
    const float room = Label->GetObject().GetRectangle()->GetSize().X;
    const float textWidth = Content.empty() ? 0 : std::min(Label->Measure().X, room); // a long text shrinks
    const Text* const hint = Hint ? Hint->Get<Text>() : nullptr;
    const float shownWidth = Content.empty() && hint ? hint->Measure().X + 4 * Caret->GetSize().X : textWidth;
    // Any alignment but left is treated as centred. With room for 400, a hint of 100 and a caret
    // of 4, the shown width is 116, the start 142 and the caret stands at 146.
    const float start = Label->Alignment == Text::Align::Left ? 0 : std::max(0.0f, (room - shownWidth) / 2);
    Caret->SetAnchors({0, 0.5f}, {0, 0.5f});
    Caret->SetAnchoredPosition({start + textWidth + Caret->GetSize().X, 0});
}

void InputField::Focus()
{
    if (HasFocus())
        return;
    if (focused)
        focused->LeaveFocus();
    focused = this;
    ShowHintAndCaret();
}

void InputField::LeaveFocus()
{
    if (!HasFocus())
        return;
    // Cleared before Entered is called, so its handlers find this field without the focus.
    focused = nullptr;
    ShowHintAndCaret();
    Entered(Content);
}

bool InputField::HasFocus() const
{
    return focused == this;
}

InputField* InputField::GetFocused()
{
    return focused;
}

void InputField::Press()
{
    Focus();
}

void InputField::Update()
{
    // What is typed in a frame is for one field, also when the next one has the focus by then.
    static long servedFrame = 0;
    // The focus is asked first, so that a field without it does not use up the frame.
    if (!HasFocus() || std::exchange(servedFrame, Clock::GetFrame()) == Clock::GetFrame())
        return;
    if (!MayBeUsed())
        return LeaveFocus();
    TypeLetters(Input::GetTypedText());
    if (Input::WasKeyPressed("Backspace"))
        EraseLetter();
    if (Input::WasKeyPressed("Tab"))
        return FocusNeighbour(1);
    if (Input::WasKeyPressed("Shift+Tab"))
        return FocusNeighbour(-1);
    if (Input::WasKeyPressed("Return"))
    {
        LeaveFocus();
        Submitted();
    }
}

void InputField::TypeLetters(std::string_view typed)
{
    // A field for one letter starts afresh, so a new letter replaces the old one.
    std::string content = MaximumLength == 1 ? "" : Content;
    // A maximum of 0 means no limit. Refused letters are used up without taking room.
    while (!typed.empty() && (MaximumLength == 0 || CountLetters(content) < MaximumLength))
    {
        std::size_t length = 1;
        while (length < typed.size() && IsInsideLetter(typed[length]))
            ++length;
        const std::string_view letter = typed.substr(0, length);
        typed.remove_prefix(length);
        const char32_t code = CodeOf(letter);
        if (code >= U' ' && (!Accepts || Accepts(content, code))) // a pasted text may end its line
            content += letter;
    }
    // If nothing was accepted, a field for one letter keeps what it had.
    if (!content.empty())
        Set(std::move(content));
    if (typed.empty() || !Next)
        return;
    // Typing "123" into fields of one letter leaves "1" here and hands "23" on.
    Next->Focus();
    Next->TypeLetters(typed);
}

void InputField::EraseLetter()
{
    // Erasing in an empty field takes the last letter of the one before it.
    if (Content.empty() && Previous)
    {
        Previous->Focus();
        return Previous->EraseLetter();
    }
    std::string shorter = Content;
    RemoveLastLetter(shorter);
    Set(std::move(shorter));
}

void InputField::FocusNeighbour(int step)
{
    std::vector<InputField*> fields = Canvas::Of(GetObject())->GetObject().GetAllInChildren<InputField>();
    std::erase_if(fields, [](const InputField* field) { return !field->MayBeUsed(); });
    const auto here = std::ranges::find(fields, this) - fields.begin();
    const auto count = std::ssize(fields);
    // Wraps at both ends: of three fields, a step back from 0 gives (0 - 1 + 3) % 3 = 2. Adding
    // the count keeps the sum from going below zero.
    fields[(here + step + count) % count]->Focus();
}
