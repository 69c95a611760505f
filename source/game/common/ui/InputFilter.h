#pragma once

#include "engine/world/Component.h"

// Beside an input field: lets only some letters in.
class InputFilter : public Component
{
public:
    enum class Kind
    {
        Digits,
        LettersAndDigits
    };

    void OnCreated() override;

private:
    Kind Allows = Kind::Digits;
    FIELDS(Allows)
};
NAMES(InputFilter::Kind, Digits, LettersAndDigits)
