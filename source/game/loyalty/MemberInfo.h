#pragma once

#include "LmxRecords.h"

namespace ZQ_Lumiscape
{
class MemberInfo
{
public:
    static eMemberTier GetTierFromName(std::string name); // in small or capital letters
};
}
