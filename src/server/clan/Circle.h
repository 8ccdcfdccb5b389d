// The other players whom one knows.
#pragma once
#include "data/records/MyRoomInstances.h"
#include "server/KeptFields.h"

namespace vyr {

struct Acquaintance : SerializeData {
    uint32_t Seq = 0;  // the same one for both
    uint32_t PlayerId = 0;
    DateTime Date;
    KEPT_FIELDS(3, Seq, PlayerId, Date)
};

struct Talk : SerializeData {
    List<uint32_t> Blocked{Present};  // whom the player does not want to hear in the chat
    KEPT_FIELDS(1, Blocked)
};

struct Circle : SerializeData {
    List<Acquaintance> Friends{Present};
    List<Acquaintance> Requests{Present};  // received
    std::string Token;                     // invites whoever gets it, until the date
    DateTime TokenDate;
    List<std::shared_ptr<MyRoomGiveLikeInstance>> LikesGiven{Present};
    List<std::shared_ptr<MyRoomLikeInstance>> LikesReceived{Present};  // the last ones, newest first

    const Acquaintance* FindFriend(uint32_t playerId) const { return Find(Friends, playerId); }
    const Acquaintance* FindRequest(uint32_t playerId) const { return Find(Requests, playerId); }

    KEPT_FIELDS(6, Friends, Requests, Token, TokenDate, LikesGiven, LikesReceived)

  private:
    static const Acquaintance* Find(const List<Acquaintance>& list, uint32_t playerId) {
        auto found = std::ranges::find(list, playerId, &Acquaintance::PlayerId);
        return found == list.end() ? nullptr : &*found;
    }
};

}  // namespace vyr
