/*
 * Puts a check into the input field beside it that asks Validate about each letter and raises
 * Refused when the answer is no.
 */
#include "AlphanumericWithSpaceInputValidator.h"

#include "engine/interface/InputField.h"

REGISTER_COMPONENT(AlphanumericWithSpaceInputValidator)

void AlphanumericWithSpaceInputValidator::OnCreated()
{
    if (InputField* field = Get<InputField>())
        field->Accepts = [this](const std::string& text, char32_t letter)
        {
            const bool isAccepted = Validate(text, letter);
            if (!isAccepted)
                Refused();
            return isAccepted;
        };
}

bool AlphanumericWithSpaceInputValidator::Validate(const std::string& text, char32_t letter) const
{
    if (CharacterLimit > 0 && std::ssize(text) >= CharacterLimit)
        return false;
    // std::isalnum is defined only for the values of an unsigned char and EOF, so higher letters
    // are ruled out first.
    const bool isPlain = letter < 128;
    return isPlain && (std::isalnum(static_cast<int>(letter)) || letter == ' ');
}
