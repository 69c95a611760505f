#pragma once

#include "Control.h"

#include <functional>
#include <string>

class Text;

// A line of text that the player types.
class InputField : public Control
{
public:
    std::string Content;
    int MaximumLength = 0; // 0 for none
    Ref<Text> Label;
    Action<std::string> Edited;  // each change
    Action<std::string> Entered; // with the Return key, or when it loses the focus
    std::function<bool(const std::string& text, char32_t letter)> Accepts;

    void Set(std::string content);
    void Focus();
    void LeaveFocus();
    bool HasFocus() const;
    static InputField* GetFocused();

    void Press() override;
    void Update() override;

private:
    void TypeLetters(std::string_view typed);

    FIELDS_OF(Control, Content, MaximumLength, Label, Edited, Entered)
};
