#pragma once

// Sounds that only this mode has.
namespace BlockBlast::SoundDictionary
{
inline constexpr const char* BLOCK_MATCH_1 = "block_match_1";
inline constexpr const char* BLOCK_MATCH_2 = "block_match_2";
inline constexpr const char* MATCH_BUBBLE = "block_match_bubble";
}
