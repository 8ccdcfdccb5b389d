// The account itself: its name, its platforms, its way to another device, and its end.
#include "net/packets/AccountPackets.h"
#include "net/packets/PlayerPackets.h"
#include "server/LocalServer.h"
#include "server/clan/Clans.h"
#include "server/clan/Neighbours.h"

namespace vyr {

namespace {

// ---- platforms ----

void FindLinked(LocalServer& server, Peer& peer, const RequestAccountGetPlayerIdBySocialLink& order) {
    // Asks for no account of the peer, since this is how a device learns which one it has. If none
    // is linked, the answer goes out with none of its fields filled in.
    ResponseAccountGetPlayerIdBySocialLink answer;
    AccountStore& accounts = server.Accounts();
    if (!accounts.IsSocialId(order.SocialId.OrEmpty())) throw Refusal{ResultCode::AccountNotFindPlayer};
    peer.SignIn(order.SocialId.Get());
    if (uint32_t id = accounts.FindLinked(order.Platform, order.SocialId.OrEmpty())) {
        answer.PlayerId = id;
        answer.Name = *accounts.FindName(id);
        // AddKey and not RenewKey: the keys that other devices hold for this account go on
        // working.
        answer.IdKey = accounts.AddKey(id);
        answer.Level = accounts.Get(id, server.Now())->Player->Level();
    }
    peer.Answer(answer);
}

// The order must name the peer's own account and carry one of its keys. A social id that is linked
// already is refused, even if it is linked to this same account.
void Link(LocalServer& server, Peer& peer, const RequestAccountSetSocialLink& order) {
    AccountStore& accounts = server.Accounts();
    PlayerAccount& account = peer.Account();
    uint32_t id = account.Player->Id;
    if (order.PlayerId != id || !accounts.IsKeyOf(id, order.IdKey.OrEmpty()))
        throw Refusal{ResultCode::AccountIdKeyError};
    if (!accounts.IsSocialId(order.SocialId.OrEmpty())) throw Refusal{ResultCode::StateError};
    if (accounts.FindLinked(order.Platform, order.SocialId.Get()))
        throw Refusal{ResultCode::AccountAlreadyLink};
    accounts.Link(id, order.Platform, order.SocialId.Get());
    // The link is kept twice: the store's list is what FindLinked searches, and Links belongs to
    // the loaded account. Both must change together, here and in Unlink.
    account.Links->SetSocialId(order.Platform, order.SocialId);
    account.Note(QuestInfo::QuestType::SocialLinkState);
    peer.Answer(ResponseAccountSetSocialLink());
}

void Unlink(LocalServer& server, Peer& peer, const RequestAccountRemoveSocialLink& order) {
    AccountStore& accounts = server.Accounts();
    PlayerAccount& account = peer.Account();
    uint32_t id = account.Player->Id;
    // FindLinked gives zero for an unknown link, so one comparison refuses both a missing link and
    // somebody else's.
    if (accounts.FindLinked(order.Platform, order.SocialId.OrEmpty()) != id)
        throw Refusal{ResultCode::AccountNotFindPlayer};
    accounts.Unlink(order.Platform, order.SocialId.Get());
    account.Links->SetSocialId(order.Platform, nullptr);
    ResponseAccountRemoveSocialLink answer;
    answer.PlayerId = id;
    answer.IdKey = accounts.AddKey(id);
    peer.Answer(answer);
}

// ---- another device ----

void TakeOver(LocalServer& server, Peer& peer, const RequestAccountGetPlayerIdByCode& order) {
    // UseCode throws if the code or the name is wrong. The key it returns is only an offer: the
    // old device keeps its access until somebody logs in with the new key, when NoteLogin drops
    // the others.
    AccountStore::NewAccount account =
        server.Accounts().UseCode(order.Name.OrEmpty(), order.AccountCode.OrEmpty(), server.Now());
    ResponseAccountGetPlayerIdByCode answer;
    answer.PlayerId = account.Id;
    answer.IdKey = account.IdKey;
    answer.Name = order.Name;
    answer.TotalExp = server.Accounts().Get(account.Id, server.Now())->Player->TotalExp;
    peer.Answer(answer);
}

// The clan is left first, while the account is still there to find it by. The id is copied at the
// start because it is needed after LogOut, when the account is no longer touched.
void Delete(LocalServer& server, Peer& peer) {
    const PlayerAccount& account = peer.Account();
    uint32_t id = account.Player->Id;
    Clans clans(server.Accounts(), server.Now());
    if (account.Clan->ClanId != 0) {
        ClanRecord& clan = clans.Of(account);
        clans.Note(clan, id, ClanMemoInstance::MemoType::Left);
        clans.Leave(clan, id);
    }
    server.LogOut(peer);
    server.Accounts().Delete(id);
    peer.Answer(ResponseAccountDelete());
}

// ---- the player ----

void ChangeName(LocalServer& server, Peer& peer, const RequestPlayerNameChange& order) {
    PlayerInstance& player = *peer.Account().Player;
    std::string name = order.ChangeName.OrEmpty();
    // Guards against paying twice. If a request with count 0 arrives two times, the first raises
    // the count to 1 and the second is refused.
    if (order.CurrentChangeCount != player.NameChangeCount) throw Refusal{ResultCode::StateError};
    if (!AccountStore::IsGoodName(name)) throw Refusal{ResultCode::PlayerNameBad};
    // Must come before the search for taken names, which would find the player himself and answer
    // DuplicateNickname.
    if (name == player.Name.OrEmpty()) throw Refusal{ResultCode::PlayerNameSame};
    if (server.Accounts().IsNameTaken(name) || Neighbours::IsName(name))
        throw Refusal{ResultCode::DuplicateNickname};

    // Everything that can refuse the name has been asked by now, so nothing is paid for a name
    // that is not granted. The price is taken before the count goes up.
    Grant grant(peer.Account(), server.Now());
    grant.Pay(PropertyType::RubyCommon, player.GetNameChangePriceRuby());
    // The store's entry and the player each hold the name: the entry is what searches by name use.
    server.Accounts().Rename(player.Id, name);
    player.Name = name;
    player.SetNameChangeCount(player.NameChangeCount + 1);
    ResponsePlayerNameChange answer;
    answer.ChangeName = name;
    answer.ChangeNameCount = player.NameChangeCount;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

}  // namespace

// The handlers keep a reference to the server, so it must outlive them.
void AddAccountRequests(LocalServer& server) {
    server.On([&server](Peer& peer, const RequestAccountGetPlayerIdBySocialLink& order) {
        FindLinked(server, peer, order);
    });
    server.On([&server](Peer& peer, const RequestAccountSetSocialLink& order) { Link(server, peer, order); });
    server.On(
        [&server](Peer& peer, const RequestAccountRemoveSocialLink& order) { Unlink(server, peer, order); });
    server.On([&server](Peer& peer, const RequestAccountMakePlayerCode&) {
        ResponseAccountMakePlayerCode answer;
        answer.AccountCode = server.Accounts().MakeCode(peer.Account().Player->Id, server.Now());
        peer.Answer(answer);
    });
    server.On([&server](Peer& peer, const RequestAccountGetPlayerIdByCode& order) {
        TakeOver(server, peer, order);
    });
    server.On([&server](Peer& peer, const RequestAccountDelete&) { Delete(server, peer); });
    server.On(
        [&server](Peer& peer, const RequestPlayerNameChange& order) { ChangeName(server, peer, order); });
    server.On([](Peer& peer, const RequestPlayerDenyInviteChange& order) {
        peer.Account().Player->DenyInvite = order.DenyInvite;
        peer.Answer(ResponsePlayerDenyInviteChange());
    });
}

}  // namespace vyr
