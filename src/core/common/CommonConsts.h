// What client and server must agree on.
#pragma once
#include <array>
#include <cstdint>

namespace vyr::CommonConsts {

inline constexpr int32_t ClientVersion = 413;  // of the protocol; part of the greeting
inline constexpr int32_t PacketSize = 4096;
inline constexpr int32_t HeartbeatSecond = 300;

// The first bytes of a connection: two fixed ones, the version, two fixed ones. Filled by Init.
const std::array<uint8_t, 8>& InitPacket();
void Init();

extern const std::array<char16_t, 33> ServerCode;

namespace Player {
inline constexpr int32_t MaxRecommendFriendCount = 25;
inline constexpr int32_t MaxRequestFriendCount = 25;
inline constexpr int32_t MaxFriendCount = 200;
inline constexpr int32_t RedisRecommendFriendNum = 5;
inline constexpr int32_t RedisRecommendFriend = 125;
inline constexpr int32_t RedisRequestFriendNum = 5;
inline constexpr int32_t RedisRequestFriend = 125;
}  // namespace Player

namespace Battle {
inline constexpr int32_t FliedCurveId = 1;
inline constexpr int32_t MaxBattleSessionCount = 10;
inline constexpr int32_t MaxBattlePlayerUnitCount = 12;
inline constexpr float SimulationTerm = 0.07f;
inline constexpr float StartCountDown = 2.0f;
}  // namespace Battle

namespace Friend {
inline constexpr int32_t FriendListUpdateMin = 1;
inline constexpr int32_t GetFriendListUpdateMin = 5;
inline constexpr int32_t OnlineStateUpdateMin = 1;
inline constexpr int32_t InviteDelay = 10;
inline constexpr int32_t MaxInviteStandbySecond = 15;
}  // namespace Friend

namespace Clan {
inline constexpr int32_t MaxCoLeaderCount = 3;
inline constexpr int32_t ClanUpdateMin = 1;
inline constexpr int32_t ClanBoardUpdateMin = 1;
inline constexpr int32_t ClanMailUpdateMin = 1;
inline constexpr int32_t MaxMemoCount = 100;
inline constexpr int32_t MemoElementNum = 7;
inline constexpr int32_t MaxMemoLength = 700;
inline constexpr int32_t MaxMailCount = 30;
inline constexpr int32_t MailElementNum = 6;
inline constexpr int32_t MaxMailLength = 180;
}  // namespace Clan

namespace Rank {
inline constexpr int32_t MaxRankerReplayCount = 12;
}  // namespace Rank

namespace Mail {
inline constexpr int32_t MaxMailCount = 100;
inline constexpr int32_t MaxCustomerAskLength = 500;
}  // namespace Mail

namespace Chat {
inline constexpr int32_t MaxMessageSize = 200;
}  // namespace Chat

}  // namespace vyr::CommonConsts
