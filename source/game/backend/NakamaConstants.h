#pragma once

namespace QuorvNakama::NakamaConstants
{
// In the protected store: each of them lets its holder in.
inline constexpr const char* DeviceIdKey = "nakama.deviceId";
inline constexpr const char* AuthTokenKey = "nakama.authToken";
inline constexpr const char* RefreshTokenKey = "nakama.refreshToken";

// In the preferences.
inline constexpr const char* AuthTypeKey = "NakamaAuthType";
inline constexpr const char* LinkedAuthTypes = "NakamaLinkedAuthTypes";
inline constexpr const char* DeletionAskedKey = "NakamaDeletionAsked";   // of which account
inline constexpr const char* ThirdPartyUserKey = "NakamaThirdPartyUser"; // whose account Facebook or Apple leads to
}
