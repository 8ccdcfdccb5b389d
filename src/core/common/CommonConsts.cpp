/*
 * Builds the eight greeting bytes and a fixed table of 33 characters. Init has to run before the
 * first InitPacket, which throws until then.
 */
#include "core/common/CommonConsts.h"

#include "core/common/Errors.h"

namespace vyr::CommonConsts {

namespace {

constexpr std::array<uint8_t, 2> LeadIn = {0x56, 0x59};
constexpr std::array<uint8_t, 2> Trailer = {0x52, 0x21};
std::array<uint8_t, 8> initPacket;
bool isBuilt = false;

}  // namespace

const std::array<char16_t, 33> ServerCode = [] {
    std::array<char16_t, 33> code{};
    // The step of 7 runs A, H, O, V, C and meets each letter once before repeating after 26; no
    // terminating zero follows.
    for (size_t i = 0; i < code.size(); i++) code[i] = static_cast<char16_t>(u'A' + i * 7 % 26);
    return code;
}();

void Init() {
    initPacket = {LeadIn[0],
                  LeadIn[1],
                  ClientVersion & 0xFF,
                  ClientVersion >> 8 & 0xFF,
                  ClientVersion >> 16 & 0xFF,
                  ClientVersion >> 24 & 0xFF,
                  Trailer[0],
                  Trailer[1]};
    isBuilt = true;
}

const std::array<uint8_t, 8>& InitPacket() {
    if (!isBuilt) engine::ThrowNull("the greeting");
    return initPacket;
}

}  // namespace vyr::CommonConsts
