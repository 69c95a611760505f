#pragma once

#include <cstdint>
#include <string_view>

// Tells sound data from damaged data: no change of a single byte goes unseen (FNV-1a). No protection against intent.
class Checksum
{
public:
    void Add(std::string_view data)
    {
        for (const unsigned char byte : data)
            AddByte(byte);
        AddByte(0xFF); // so that "ab", "c" differs from "a", "bc"
    }
    std::uint64_t Get() const { return _sum; }

private:
    std::uint64_t _sum = 0xCBF29CE484222325;

    void AddByte(unsigned char byte) { _sum = (_sum ^ byte) * 0x100000001B3; }
};
