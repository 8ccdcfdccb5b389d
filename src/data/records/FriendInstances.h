// Other players as the social screens show them: friends, requests, who is online, profiles, seats in a
// battle room. The web service sends them as JSON, with the same names.
#pragma once
#include "data/records/PlayerInstance.h"
#include "data/records/RankInstances.h"

namespace vyr {

struct FriendInstance {
    uint32_t Seq = 0;
    uint32_t PlayerId = 0;
    Text Name;
    int32_t TotalExp = 0;
    int32_t DeckAtk = 0;
    int32_t DeckDef = 0;
    int32_t LeaderUnitClassId = 0;
    // Null unless one is set, so check it before use.
    std::shared_ptr<PlayerTitleItemInstance> Outline;
    bool IsMyRoomOpen = false;
    // These member names are also the JSON names, so renaming a member here changes what is
    // exchanged with the web service.
    NAMED_FIELDS(Seq, PlayerId, Name, TotalExp, DeckAtk, DeckDef, LeaderUnitClassId, Outline, IsMyRoomOpen)
};

// Inherits the fields of a friend, so code that takes a FriendInstance can show a request too; the
// macro names just the two dates added here.
struct FriendRequestInstance : FriendInstance {
    DateTime RequestDate;
    DateTime LatestLogout;
    NAMED_FIELDS_AFTER(FriendInstance, RequestDate, LatestLogout)
};

struct OnlineStateInstance : SerializeData {
    int32_t ServerId = 0;
    uint32_t PlayerId = 0;
    // Held as one byte; ToString calls Get() to have the enum value back.
    As<uint8_t, OnlineState> State{};
    DateTime LatestLogout;

    // Has to be spelled out, since the constructor below suppresses the implicit one, and an
    // instance must exist before its fields can be read into it.
    OnlineStateInstance() = default;
    OnlineStateInstance(int32_t serverId, uint32_t playerId, OnlineState state, DateTime latestLogout)
        : ServerId(serverId), PlayerId(playerId), State(state), LatestLogout(latestLogout) {}
    std::string ToString() const;
    FIELDS(ServerId, PlayerId, State, LatestLogout)
};

struct ProfileDeckCoach {
    int32_t ClassId = 0;
    int32_t TotalExp = 0;
    uint8_t Rank = 0;
    NAMED_FIELDS(ClassId, TotalExp, Rank)
};

struct ProfileDeckUnit {
    int32_t ClassId = 0;
    int32_t TotalExp = 0;
    uint8_t Rank = 0;
    uint8_t Tier = 0;
    uint8_t Equips = 0;
    NAMED_FIELDS(ClassId, TotalExp, Rank, Tier, Equips)
};

struct ProfileInstance {
    uint32_t PlayerId = 0;
    Text Name;
    int32_t TotalExp = 0;
    int32_t BestSeasonScore = 0;
    int32_t SchoolId = 0;
    int32_t LeaderUnitClassId = 0;
    // Both season records are pointers and start as null, while the Real numbers below are plain
    // values that start at 0. A 0 there can't be told apart from a value that was not sent.
    std::shared_ptr<QzRankPlayer> CurrentSeason;
    std::shared_ptr<QzRankPlayer> ExSeason;
    int32_t CurrentRealTierIndex = 0;
    int32_t CurrentRealPoint = 0;
    int32_t CurrentRealRanking = 0;
    int32_t ExRealTierIndex = 0;
    int32_t ExRealPoint = 0;
    int32_t ExRealRanking = 0;
    bool IsMyRoomOpen = false;
    // Null when the profile has no coach to show.
    std::shared_ptr<ProfileDeckCoach> DeckCoach;
    Array<ProfileDeckUnit> DeckUnits;
    NAMED_FIELDS(PlayerId, Name, TotalExp, BestSeasonScore, SchoolId, LeaderUnitClassId, CurrentSeason,
                 ExSeason, CurrentRealTierIndex, CurrentRealPoint, CurrentRealRanking, ExRealTierIndex,
                 ExRealPoint, ExRealRanking, IsMyRoomOpen, DeckCoach, DeckUnits)
};

// A seat in a friendship battle room, of a player or a watcher.
class RoomPlayerInstance : public SerializeData {
  public:
    std::shared_ptr<PlayerSimpleInstance> Player;  // none: the seat is empty
    uint8_t RealPvpTierIndex = 0;
    int32_t RealPvpPoint = 0;
    int32_t DeckAtk = 0;
    int32_t DeckDef = 0;
    bool IsReady = false;
    // Open by default, so a fresh or cleared seat can be taken.
    bool IsOpenedSlot = true;
    // Absent from Serialize, Deserialize and the named fields: reading a seat leaves the number as
    // it was, and Set or Clear changes it.
    uint32_t DeckVer = 0;  // known here only

    // Takes its share of the player by value and moves it in. Clear is the counterpart that
    // empties the seat.
    void Set(std::shared_ptr<PlayerSimpleInstance> player, bool isReady, uint8_t tierIndex, int32_t point,
             int32_t deckAtk, int32_t deckDef, uint32_t deckVer);
    // Assigning a fresh seat drops this seat's share of the player, zeroes the points, deck power
    // and DeckVer, and opens the slot again even if it had been closed. Whoever wants it closed
    // must set that afterwards.
    void Clear() { *this = RoomPlayerInstance(); }
    void SetRealPvpPoint(uint8_t tierIndex, int32_t point);
    void SetDeckPower(int32_t deckAtk, int32_t deckDef);
    std::string ToString() const;

    // Written by hand because the player is optional: the points and deck power travel only with a
    // player.
    void Serialize(Bytes buffer, int32_t& index) const override;
    void Deserialize(ConstBytes buffer, int32_t& index) override;
    // Gives the seat its named form beside the hand-written bytes above. A new member that should
    // travel both ways has to be added here and in both methods.
    NAMED_FIELDS(Player, RealPvpTierIndex, RealPvpPoint, DeckAtk, DeckDef, IsReady, IsOpenedSlot)
};

}  // namespace vyr
