/*
 * Hands the input field a check that holds its own copy of the allowed kind.
 */
#include "InputFilter.h"

#include "engine/interface/InputField.h"

REGISTER_COMPONENT(InputFilter)

void InputFilter::OnCreated()
{
    const auto isAllowed = [kind = Allows](const std::string&, char32_t letter)
    {
        // Letters above 127 become 0, which neither check accepts.
        const int code = letter < 128 ? static_cast<int>(letter) : 0;
        return kind == Kind::Digits ? std::isdigit(code) != 0 : std::isalnum(code) != 0;
    };
    if (InputField* field = Get<InputField>())
        field->Accepts = isAllowed;
}
