// Values that the game and its servers share and that no message tells. The greeting is in CommonConsts,
// the salt of encrypted texts in QzEncDec.
#pragma once
#include <cstdint>
#include <string_view>

namespace vyr::ProtocolSettings {

// Frames are scrambled with the server's answer to the greeting minus this. It hides nothing from anyone who
// looks, and is no protection.
inline constexpr uint8_t ScrambleOffset = 0x4D;

// Web messages are wrapped under this fixed text: obfuscation as well. What protects them is https.
inline constexpr std::string_view BasicPass = "Kq#w";

// Tokens in invitation links are wrapped under this one, so that links look alike.
inline constexpr std::string_view InvitePass = "hV7!";

// The last part of the password of patch archives. Their fingerprints come over https, and tell whether an
// archive is the right one.
inline constexpr std::string_view PatchPass = "m3Zc";

}  // namespace vyr::ProtocolSettings
