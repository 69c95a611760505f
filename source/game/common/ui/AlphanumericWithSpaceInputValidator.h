#pragma once

#include "engine/core/Action.h"
#include "engine/world/Component.h"

// Beside an input field: lets only plain letters, digits and spaces in.
class AlphanumericWithSpaceInputValidator : public Component
{
public:
    Action<> Refused; // a letter that it doesn't take

    bool Validate(const std::string& text, char32_t letter) const;

    void OnCreated() override;

private:
    int CharacterLimit = 0; // 0 for none
    FIELDS(CharacterLimit, Refused)
};
