// Rankings, profiles, and whom the player may challenge.
#pragma once
#include "core/common/SerializeData.h"
#include "data/enums/GameEnums.h"
#include "data/records/FriendInstances.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/records/RankInstances.h"
#include "net/WebPacketType.h"

namespace vyr {

struct WebRequestRankGetPlayer {
    static constexpr WebPacketType DataType = WebPacketType::RankGetPlayer;
    RankContentType ContentType{};
    uint32_t SeasonId = 0;
    // Its meaning hangs on ContentType, so the two have to be set together: the same number is a
    // tier for RealPvp and a division otherwise.
    int32_t DivisionIndex = 0;  // for RealPvp the tier
    uint32_t PlayerId = 0;
    // Sent along with the id, since the number alone doesn't say whether a bot or a player is
    // meant.
    bool IsBot = false;
    NAMED_FIELDS(ContentType, SeasonId, DivisionIndex, PlayerId, IsBot)
};
struct WebResponseRankGetPlayer {
    std::shared_ptr<PlayerPvpTargetInstance> Player;
    NAMED_FIELDS(Player)
};

struct WebRequestRankGetList {
    static constexpr WebPacketType DataType = WebPacketType::RankGetList;
    RankContentType ContentType{};
    uint32_t SeasonId = 0;
    int32_t DivisionIndex = 0;  // for RealPvp the tier
    int32_t StartIndex = 0;
    // Zero by default, so a request that never sets it asks for no entries.
    int32_t Count = 0;
    NAMED_FIELDS(ContentType, SeasonId, DivisionIndex, StartIndex, Count)
};
struct WebResponseRankGetList {
    List<std::shared_ptr<PlayerPvpTargetInstance>> RankList;
    // Needed because a full page can also be the last: with 40 players and a Count of 20, the
    // second page is full and yet ends the list.
    bool IsEndPage = false;  // nobody follows
    NAMED_FIELDS(RankList, IsEndPage)
};

// Only the season is given, so whoever answers decides who the target is.
struct WebRequestRankGetTargetPlayer {
    static constexpr WebPacketType DataType = WebPacketType::RankGetTargetPlayer;
    uint32_t SeasonId = 0;
    NAMED_FIELDS(SeasonId)
};
struct WebResponseRankGetTargetPlayer {
    std::shared_ptr<PlayerPvpTargetInstance> TargetPlayer;
    NAMED_FIELDS(TargetPlayer)
};

struct WebRequestProfileGetPlayer {
    static constexpr WebPacketType DataType = WebPacketType::ProfileGetPlayer;
    uint32_t PlayerId = 0;
    bool IsBot = false;
    NAMED_FIELDS(PlayerId, IsBot)
};
struct WebResponseProfileGetPlayer {
    // Two separate pointers, both null at first: having a profile doesn't promise a title.
    std::shared_ptr<ProfileInstance> Profile;
    std::shared_ptr<PlayerTitleInstance> PlayerTitle;
    NAMED_FIELDS(Profile, PlayerTitle)
};

struct WebRequestPvpGetTargets {
    static constexpr WebPacketType DataType = WebPacketType::PvpGetTargets;
    uint32_t CurrentSeasonId = 0;
    int32_t DivisionIndex = 0;
    // Stated by the sender, together with the division, as the standing for which targets are
    // wanted.
    int32_t PvpPoint = 0;
    NAMED_FIELDS(CurrentSeasonId, DivisionIndex, PvpPoint)
};
struct WebResponsePvpGetTargets {
    Array<std::shared_ptr<PlayerPvpTargetInstance>> Targets;
    DateTime NextChangeTargetTime;
    NAMED_FIELDS(Targets, NextChangeTargetTime)
};

}  // namespace vyr
