#pragma once

#include "engine/core/Ref.h"

#include <string>
#include <vector>

class InputField;

// What the player writes in forms, each part of which a layout may leave out.
namespace InputParts
{
using Code = std::vector<Ref<InputField>>; // one letter each

std::string Read(const InputField* field); // without blanks around it
void Clear(InputField* field);

// The whole code, or "" while it is not complete.
std::string ReadCode(const Code& fields);
void ClearCode(const Code& fields);         // and begins to write there
void MoveOn(const Code& fields, int index); // to the next letter, once this one stands
}
