// Friends, and visits to their rooms.
#include "net/web/FriendMessages.h"
#include "core/common/CommonConsts.h"
#include "core/common/Numbers.h"
#include "data/tables/MyRoomInfo.h"
#include "net/packets/MyRoomPackets.h"
#include "net/web/MyRoomMessages.h"
#include "server/LocalServer.h"
#include "server/clan/Neighbours.h"
#include "server/WebService.h"

namespace vyr {

namespace {

// Counted from the latest call of Token(), not from the day the token was made.
constexpr int32_t DaysOfToken = 7;

// One of these is made for each web request and acts for a single player. Whatever can't be done
// is thrown as a WebRefusal, so a method that returns has succeeded. Methods that change stored
// lists call NoteChange on the account store. A friendship is kept twice, once in each player's
// list, and both sides have to change together.
class Friends {
  public:
    // An id without an account throws here already, so the other methods can use _account without
    // a check.
    Friends(LocalServer& server, uint32_t playerId)
        : _server(server), _accounts(server.Accounts()), _account(Find(playerId)) {}

    // Gives an account or throws, so callers dereference the result at once. Where one missing
    // player must not spoil a whole list, they ask IsReadable first.
    std::shared_ptr<PlayerAccount> Find(uint32_t playerId) const {
        std::shared_ptr<PlayerAccount> account = _accounts.FindOther(playerId, _server.Now());
        if (!account) throw WebRefusal{WebPacketResult::FriendNotFound};
        return account;
    }

    // Fills the fields that a friend and a friend request have in common; Requests() adds the two
    // dates afterwards. The seq is the caller's, because it belongs to the list entry and not to
    // the player described.
    template <class Record>
    std::shared_ptr<Record> Describe(uint32_t playerId, uint32_t seq) const {
        const PlayerAccount& other = *Find(playerId);
        auto record = std::make_shared<Record>();
        // A player without a first deck keeps the power's default values.
        DailyStageInstance::BattlePower power;
        if (other.FindDeck(DeckType::Normal_1)) power = other.GetPower(DeckType::Normal_1);
        record->Seq = seq;
        record->PlayerId = playerId;
        record->Name = other.Player->Name;
        record->TotalExp = other.Player->TotalExp;
        record->DeckAtk = power.Atk;
        record->DeckDef = power.Def;
        record->LeaderUnitClassId = other.Player->LeaderUnitClassId;
        record->Outline = other.Player->PlayerTitle->Outline;
        record->IsMyRoomOpen = other.Home->Property != nullptr;
        return record;
    }

    DateTime LastSeen(uint32_t playerId) const {
        return Neighbours::LastSeen(*Find(playerId), _server.Now());
    }

    WebResponseFriendGetList List() const {
        WebResponseFriendGetList answer;
        answer.FriendList.Make();
        for (const Acquaintance& one : _account->Known->Friends) {
            // Describe would throw for an account that can't be read, and the player would get no
            // list at all.
            if (_accounts.IsReadable(one.PlayerId))
                answer.FriendList.push_back(Describe<FriendInstance>(one.PlayerId, one.Seq));
        }
        return answer;
    }

    WebResponseFriendGetRequest Requests() const {
        WebResponseFriendGetRequest answer;
        answer.RequestList.Make();
        for (const Acquaintance& one : _account->Known->Requests) {
            if (!_accounts.IsReadable(one.PlayerId)) continue;
            auto request = Describe<FriendRequestInstance>(one.PlayerId, one.Seq);
            request->RequestDate = one.Date;
            request->LatestLogout = LastSeen(one.PlayerId);
            answer.RequestList.push_back(request);
        }
        return answer;
    }

    // Ids that are no friends of the player or can't be read are left out, so the answer may be
    // shorter than the question. Each state carries its id for that reason.
    WebResponseFriendGetState States(const Array<uint32_t>& ids) const {
        WebResponseFriendGetState answer;
        answer.FriendStates.Make();
        for (uint32_t id : ids) {
            if (!_account->Known->FindFriend(id) || !_accounts.IsReadable(id)) continue;
            DateTime seen = LastSeen(id);
            // LastSeen returns the very time it was given for somebody who is here, or for a
            // neighbour whose visit still lasts. Equality therefore means online, and an earlier
            // time is when they were last seen.
            OnlineState state = seen == _server.Now() ? OnlineState::Normal : OnlineState::Offline;
            answer.FriendStates.push_back(std::make_shared<OnlineStateInstance>(1, id, state, seen));
        }
        return answer;
    }

    // Ends in one of three ways: a friendship at once, a new request in the target's list, or
    // nothing new if the same request is waiting there already. FindNew has refused the player's
    // own id, present friends and full friend lists before that.
    void Ask(uint32_t targetId) {
        std::shared_ptr<PlayerAccount> target = FindNew(targetId);
        // A neighbour has nobody to answer for it, and a target who has asked this player has
        // agreed already. Neither needs a request.
        if (Neighbours::IsOne(_accounts, targetId) || _account->Known->FindRequest(targetId)) {
            Befriend(*target);
        } else if (!target->Known->FindRequest(_account->Player->Id)) {
            // This limit is on waiting requests; the one on friends is checked in FindNew.
            if (target->Known->Requests.size() >= CommonConsts::Player::MaxRequestFriendCount)
                throw WebRefusal{WebPacketResult::FriendFullTarget};
            // Only the target's list gets an entry, and it names the one who asks. Answer() later
            // looks for it there.
            target->Known->Requests.push_back(MakeEntry(_account->Player->Id, _accounts.NextSeq()));
        }
        _accounts.NoteChange();
    }

    // Returns the new friend, or null after a refusal of the request.
    std::shared_ptr<FriendInstance> Answer(const WebRequestFriendAccept& message) {
        // Two who have asked each other are friends already.
        const Acquaintance* known = _account->Known->FindFriend(message.TargetPlayerId);
        if (message.IsAccept && known) return Describe<FriendInstance>(known->PlayerId, known->Seq);
        // Without this check a player could accept somebody who never asked, and so become their
        // friend without their consent.
        if (!_account->Known->FindRequest(message.TargetPlayerId))
            throw WebRefusal{WebPacketResult::FriendNotFound};
        _accounts.NoteChange();
        // FindNew may still throw, for instance when a list has filled up since the request was
        // made. The request then stays and can be answered later.
        if (message.IsAccept) return Befriend(*FindNew(message.TargetPlayerId));
        Drop(_account->Known->Requests, message.TargetPlayerId);
        return nullptr;
    }

    // Takes the number of the list entry, not the id of the player.
    void Remove(uint32_t seq) {
        auto& friends = _account->Known->Friends;
        auto found = std::ranges::find(friends, seq, &Acquaintance::Seq);
        if (found == friends.end()) throw WebRefusal{WebPacketResult::FriendIsNotMine};
        // Copied before the erase, which makes the iterator invalid.
        uint32_t otherId = found->PlayerId;
        friends.erase(found);
        // The other side is found by player id. If that account can't be read, only this player's
        // entry goes.
        if (_accounts.IsReadable(otherId)) Drop(Find(otherId)->Known->Friends, _account->Player->Id);
        _accounts.NoteChange();
    }

    // Each invitation lasts as long, whenever it is sent.
    std::string Token() {
        Circle& known = *_account->Known;
        // A token that still holds is kept, so copies sent earlier go on working, and only its end
        // moves. Asked for on the 1st, it holds until the 8th; asked for again on the 5th, the
        // same token holds until the 12th. The player's id stands in front so that UseToken can
        // find the account.
        if (known.Token.empty() || known.TokenDate < _server.Now())
            known.Token = std::to_string(_account->Player->Id) + "-" + AccountStore::MakeKey();
        known.TokenDate = _server.Now().AddDays(DaysOfToken);
        _accounts.NoteChange();
        return known.Token;
    }

    std::shared_ptr<FriendInstance> UseToken(const std::string& token) {
        // From "42-abc" this takes "42". The id only tells whose token to compare with; the whole
        // text must match after that.
        std::optional<uint32_t> id = TryParseInteger<uint32_t>(token.substr(0, token.find('-')));
        if (!id || !_accounts.IsReadable(*id) || Find(*id)->Known->Token != token)
            throw WebRefusal{WebPacketResult::FriendTokenWrong};
        // FindNew would refuse this as well, but with a less fitting reason.
        if (*id == _account->Player->Id) throw WebRefusal{WebPacketResult::FriendTokenIsMine};
        if (Find(*id)->Known->TokenDate < _server.Now())
            throw WebRefusal{WebPacketResult::FriendTokenExpired};
        _accounts.NoteChange();
        // The token is not cleared, so several players can use it until it ends.
        return Befriend(*FindNew(*id));
    }

    WebResponseMyRoomGetFriendInfo Visit(uint32_t ownerId) const {
        std::shared_ptr<PlayerAccount> owner = Find(ownerId);
        if (!owner->Home->Property) throw WebRefusal{WebPacketResult::FriendNotFound};
        // Has to come before the rooms and objects are read below, or the answer would show them
        // without the team.
        if (Neighbours::IsOne(_accounts, ownerId)) Neighbours::LetTeamIn(*owner, _server.Now());
        WebResponseMyRoomGetFriendInfo answer;
        answer.MyRooms.Make();
        answer.MyRoomObjects.Make();
        answer.MyRoomCoachs.Make();
        for (const auto& room : owner->Home->Spaces.Values()) answer.MyRooms.push_back(room);
        for (const auto& object : owner->Home->Objects.Values()) answer.MyRoomObjects.push_back(object);
        answer.MyRoomProperty = owner->Home->Property;
        answer.MyRoomCoin = owner->Player->Property->GetProperty(PropertyType::MyRoomCoin);
        answer.TargetPlayer = owner->Player;
        PutUnits(*owner, answer);
        // GiveLike refuses a second like for an owner who is still in the list, so one match is
        // all there is to expect.
        for (const auto& like : _account->Known->LikesGiven) {
            if (like->PlayerId == ownerId) answer.MyRoomGiveLike = like;
        }
        return answer;
    }

    const PlayerAccount& Account() const { return *_account; }

  private:
    // Checks whatever must hold before Befriend may run. Both lists are measured because a
    // friendship adds to both, and the refusal tells whose list is full.
    std::shared_ptr<PlayerAccount> FindNew(uint32_t targetId) const {
        if (targetId == _account->Player->Id) throw WebRefusal{WebPacketResult::FriendNotFound};
        if (_account->Known->FindFriend(targetId)) throw WebRefusal{WebPacketResult::FriendAlready};
        std::shared_ptr<PlayerAccount> target = Find(targetId);
        if (_account->Known->Friends.size() >= CommonConsts::Player::MaxFriendCount)
            throw WebRefusal{WebPacketResult::FriendFullMine};
        if (target->Known->Friends.size() >= CommonConsts::Player::MaxFriendCount)
            throw WebRefusal{WebPacketResult::FriendFullTarget};
        return target;
    }
    Acquaintance MakeEntry(uint32_t playerId, uint32_t seq) const {
        Acquaintance entry;
        entry.Seq = seq;
        entry.PlayerId = playerId;
        entry.Date = _server.Now();
        return entry;
    }
    // Does nothing if the player isn't in the list.
    static void Drop(vyr::List<Acquaintance>& list, uint32_t playerId) {
        std::erase_if(list.Make(), [=](const Acquaintance& one) { return one.PlayerId == playerId; });
    }
    // Checks nothing itself: call FindNew first, or a friend could be entered twice or a list grow
    // past its limit. Requests are dropped in both directions, so none is left between two
    // friends. Both entries share one seq.
    std::shared_ptr<FriendInstance> Befriend(PlayerAccount& other) {
        uint32_t mine = _account->Player->Id, others = other.Player->Id, seq = _accounts.NextSeq();
        Drop(_account->Known->Requests, others);
        Drop(other.Known->Requests, mine);
        _account->Known->Friends.push_back(MakeEntry(others, seq));
        other.Known->Friends.push_back(MakeEntry(mine, seq));
        return Describe<FriendInstance>(others, seq);
    }

    // The units travel packed; coaches as they are.
    static void PutUnits(const PlayerAccount& owner, WebResponseMyRoomGetFriendInfo& answer) {
        std::vector<std::shared_ptr<UnitInstance>> units;
        // An id is looked up only among those of its own type. Other types, and ids that the owner
        // doesn't have, add nothing.
        auto add = [&](RewardInstanceType type, uint64_t id) {
            if (const auto* unit = type == RewardInstanceType::Unit ? owner.Units.Find(id) : nullptr)
                units.push_back(*unit);
            if (const auto* coach = type == RewardInstanceType::Coach ? owner.Coaches.Find(id) : nullptr)
                answer.MyRoomCoachs.push_back(*coach);
        };
        for (const auto& room : owner.Home->Spaces.Values()) {
            // The two arrays run in parallel: the type at i belongs to the id at i.
            for (size_t i = 0; i < room->SetOperatorIds.size(); i++)
                add(room->SetOperatorTypes[i], room->SetOperatorIds[i]);
        }
        for (const auto& object : owner.Home->Objects.Values()) add(object->OperatorType, object->OperatorId);
        // The most that one unit may take up, not its exact size. With 3 units the buffer has 4 +
        // 3 * 32 = 100 bytes, the first 4 for the count. If SerializeMyRoom comes to write more,
        // this must grow too.
        constexpr size_t sizeOfUnit = 32;
        std::vector<uint8_t> buffer(4 + units.size() * sizeOfUnit);
        int32_t index = 0;
        SerializeData::Serialize(buffer, index, static_cast<int32_t>(units.size()));
        for (const auto& unit : units) unit->SerializeMyRoom(buffer, index);
        // index has moved on to the end of what was written, so the unused rest is not sent.
        answer.Buffer.Make().assign(buffer.begin(), buffer.begin() + index);
    }

    // The order matters: members are set up in the order they stand here, and Find, which fills
    // _account, uses the other two.
    LocalServer& _server;
    AccountStore& _accounts;
    std::shared_ptr<PlayerAccount> _account;
};

// Works on both accounts: the like is noted with the giver and counted for the owner. The refusals
// come first, so a refused like leaves neither a record nor a reward.
void GiveLike(LocalServer& server, Peer& peer, const RequestMyRoomGiveLike& order) {
    PlayerAccount& account = peer.Account();
    DateTime now = server.Now();
    if (order.PlayerId == account.Player->Id) throw Refusal{ResultCode::MyRoomGiveLikeSelf};
    if (!account.Home->Property) throw Refusal{ResultCode::MyRoomHaveNotRoom};
    std::shared_ptr<PlayerAccount> owner = server.Accounts().FindOther(order.PlayerId, now);
    if (!owner || !owner->Home->Property) throw Refusal{ResultCode::MyRoomNotFound};
    auto& given = account.Known->LikesGiven;
    // Likes of other days go first, so both checks below count only today's. One given at 23:50 no
    // longer counts at 00:10.
    std::erase_if(given.Make(), [&](const auto& like) { return like->LikeDate.Date() != now.Date(); });
    if (std::ranges::count(given, order.PlayerId, [](const auto& like) { return like->PlayerId; }))
        throw Refusal{ResultCode::MyRoomAlreadyLikePlayer};
    if (given.size() >= InfoManager::MyRoomInfo().MaxLikeTryCnt)
        throw Refusal{ResultCode::MyRoomLikeIsMaximumTryCnt};
    auto like = std::make_shared<MyRoomGiveLikeInstance>();
    like->PlayerId = order.PlayerId;
    like->LikeDate = now;
    given.push_back(like);
    // Taken from the list after the new like is in it, so the two can't drift apart.
    account.Player->DailyProperty->LikeTryCnt = static_cast<uint8_t>(given.size());

    owner->TakeLike(account, now);
    if (Neighbours::IsOne(server.Accounts(), order.PlayerId) && account.Home->Property)
        account.TakeLike(*owner, now);  // who comes by in return

    Grant grant(account, now);
    // A group of 0 means that there is no reward to draw.
    if (int32_t group = InfoManager::MyRoomInfo().LikeRewardGroup) grant.Draw(group);
    ResponseMyRoomGiveLike answer;
    answer.TargetSumLikeCnt = owner->Home->Property->SumLikeCnt;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

}  // namespace

// The handlers keep a reference to the server, so it must outlive them. Most build a Friends for
// the id they are given, and what that throws takes the place of an answer. The last two belong to
// the game connection and get a Peer instead of an id.
void AddFriendMessages(LocalServer& server, WebService& web) {
    web.On([&server](uint32_t id, const WebRequestFriendGetList&) { return Friends(server, id).List(); });
    web.On(
        [&server](uint32_t id, const WebRequestFriendGetRequest&) { return Friends(server, id).Requests(); });
    web.On([&server](uint32_t id, const WebRequestFriendGetState& message) {
        return Friends(server, id).States(message.FriendIds);
    });
    web.On([&server](uint32_t id, const WebRequestFriendRequest& message) {
        Friends(server, id).Ask(message.TargetPlayerId);
        return WebResponseFriendRequest();
    });
    web.On([&server](uint32_t id, const WebRequestFriendAccept& message) {
        return WebResponseFriendAccept{Friends(server, id).Answer(message)};
    });
    web.On([&server](uint32_t id, const WebRequestFriendRemove& message) {
        Friends(server, id).Remove(message.RemoveSeq);
        return WebResponseFriendRemove();
    });
    web.On([&server](uint32_t id, const WebRequestFriendSearch& message) {
        uint32_t found = server.Accounts().SearchPlayer(message.Name.OrEmpty());
        if (!found) throw WebRefusal{WebPacketResult::FriendNotFound};
        Friends friends(server, id);
        // The seq is 0 because there is no list entry behind a search result. Ask() takes the
        // player id from it.
        return WebResponseFriendSearch{friends.Describe<FriendInstance>(found, 0),
                                       friends.LastSeen(found)};
    });
    web.On([&server](uint32_t id, const WebRequestFriendGetToken&) {
        return WebResponseFriendGetToken{Friends(server, id).Token()};
    });
    web.On([&server](uint32_t id, const WebRequestFriendAcceptToken& message) {
        return WebResponseFriendAcceptToken{Friends(server, id).UseToken(message.Token.OrEmpty())};
    });
    web.On([&server](uint32_t id, const WebRequestMyRoomGetFriendInfo& message) {
        return Friends(server, id).Visit(message.TargetId);
    });
    web.On([&server](uint32_t id, const WebRequestMyRoomGetLike&) {
        Friends friends(server, id);
        const PlayerAccount& account = friends.Account();
        WebResponseMyRoomGetLike answer;
        answer.MyRoomLikes.Make();
        for (const auto& like : account.Known->LikesReceived) answer.MyRoomLikes.push_back(like);
        // Likes are listed even for a player without a room, but only a room has a sum.
        if (account.Home->Property) answer.SumLikeCnt = account.Home->Property->SumLikeCnt;
        return answer;
    });
    server.On([&server](Peer& peer, const RequestMyRoomGiveLike& order) { GiveLike(server, peer, order); });
    server.On([&server](Peer& peer, const RequestMyRoomGetRandomIds&) {
        ResponseMyRoomGetRandomIds answer;
        answer.PlayerIds.Make();
        // These are the neighbours with a readable account, in the fixed order of their names.
        for (uint32_t id : Neighbours::Ids(server.Accounts())) answer.PlayerIds.push_back(id);
        peer.Answer(answer);
    });
}

}  // namespace vyr
