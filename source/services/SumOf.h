#pragma once

#include "engine/core/Checksum.h"

#include <fmt/format.h>

#include <string>

// For what is only compared: whoever reads the sum can't use it to sign in.
inline std::string SumOf(const std::string& text)
{
    Checksum sum;
    sum.Add(text);
    return fmt::format("{:016x}", sum.Get());
}
