#pragma once

#include "Control.h"

#include <functional>
#include <string>

class Rectangle;
class Text;

// A line of text that the player types. Tab leads to the next one of the same canvas. Where there is room for one letter
// only, the newest one takes its place.
class InputField : public Control
{
public:
    std::string Content;
    int MaximumLength = 0; // 0 for none
    Ref<Text> Label;
    Ref<Object> Hint;            // shown while nothing is typed
    Ref<Rectangle> Caret;        // stands behind the last letter while letters come here; a child of the Label
    Ref<InputField> Next;        // takes the letters that have no room here
    Ref<InputField> Previous;    // where Backspace goes on when nothing is left here
    Action<std::string> Edited;  // each change
    Action<std::string> Entered; // with the Return key, or when it loses the focus
    Action<> Submitted;          // with the Return key
    std::function<bool(const std::string& text, char32_t letter)> Accepts;

    void Set(std::string content);
    void Focus();
    void LeaveFocus();
    bool HasFocus() const;
    static InputField* GetFocused();

    void Press() override;
    void Update() override;
    void OnCreated() override;

private:
    void TypeLetters(std::string_view typed);
    void EraseLetter();
    void FocusNeighbour(int step);
    void ShowHintAndCaret() const;

    FIELDS_OF(Control, Content, MaximumLength, Label, Hint, Caret, Next, Previous, Edited, Entered, Submitted)
};
