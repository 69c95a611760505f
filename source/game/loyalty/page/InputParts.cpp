/*
 * Reads and clears the text fields of forms, and treats a row of one-letter fields as a single
 * code; a null field reads as empty and is passed over when clearing or moving on.
 */
#include "InputParts.h"

#include "engine/interface/InputField.h"

namespace InputParts
{
constexpr std::size_t CodeLength = 6;

std::string Read(const InputField* field)
{
    constexpr const char* Blanks = " \t\r\n";
    const std::string text = field ? field->Content : "";
    const std::size_t first = text.find_first_not_of(Blanks);
    // For " ab " first is 1 and the last letter is at 2, so 2 - 1 + 1 = 2 letters are kept. Text
    // of blanks alone gives "".
    return first == std::string::npos ? "" : text.substr(first, text.find_last_not_of(Blanks) - first + 1);
}

void Clear(InputField* field)
{
    if (field)
        field->Set("");
}

std::string ReadCode(const Code& fields)
{
    std::string code;
    for (const InputField* field : fields)
        code += Read(field);
    // Five letters out of six give "", which callers take as not finished yet.
    return code.size() == CodeLength ? code : "";
}

void ClearCode(const Code& fields)
{
    for (InputField* field : fields)
        Clear(field);
    if (!fields.empty() && fields.front())
        fields.front()->Focus();
}

void MoveOn(const Code& fields, int index)
{
    // The last field has no next one: with six fields, index 5 gives 6 < 6, which is false.
    const bool hasNext = index >= 0 && index + 1 < std::ssize(fields);
    if (hasNext && !Read(fields[index]).empty() && fields[index + 1])
        fields[index + 1]->Focus();
}
}
