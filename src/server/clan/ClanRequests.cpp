// Clans: founding and joining them, their buffs, levels, donations and weekly rewards.
#include "core/common/CommonDataTypeExtension.h"
#include "core/common/Utf8.h"
#include "data/tables/ClanDonationInfo.h"
#include "data/tables/ConstantInfo.h"
#include "net/packets/ClanPackets.h"
#include "server/LocalServer.h"
#include "server/clan/ClanBuffs.h"
#include "server/clan/ClanHelps.h"
#include "server/clan/Clans.h"

namespace vyr {

namespace {

using BuffType = ClanBuffInfo::ClanBuffType;
using MemoType = ClanMemoInstance::MemoType;

// Everything that could refuse is tried before the gold is taken: level, form of the order, gold
// in hand, and then what Found itself refuses. A refusal at any of these points leaves neither a
// clan nor a payment behind.
void Create(Clans& clans, Peer& peer, const RequestClanCreate& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    if (account.Player->Level() < ConstantInfo::Clan.ClanNeedPlayerLevel)
        throw Refusal{ResultCode::ClanNotEnoughPlayerLevel};
    // Lengths are counted in characters, not bytes, so a name in a script of several bytes per
    // character gets the same room. The name must be there, while a missing description counts as
    // empty. State comes from the order as a bare value and is held between Public and Secret.
    bool isFine = !order.ClanName.IsNullOrEmpty() &&
                  CountCharacters(order.ClanName.Get()) <= ClanInstance::MaxNameLength &&
                  CountCharacters(order.ClanDesc.OrEmpty()) <= ClanInstance::MaxDescLength &&
                  order.State >= ClanInstance::ClanState::Public &&
                  order.State <= ClanInstance::ClanState::Secret;
    if (!isFine) throw Refusal{ResultCode::StateError};
    Grant grant(account, now);
    if (grant.Held({GoodType::Property, static_cast<int32_t>(PropertyType::Gold), 0, 0}) <
        ConstantInfo::Clan.CreateGoldPrice)
        throw Refusal{ResultCode::NotEnoughProperty};
    // Only what the founder may choose is copied over. The id, the starting levels and the day are
    // set by Found.
    ClanInstance wanted;
    wanted.Name = order.ClanName;
    wanted.State = order.State;
    wanted.Mark = order.ClanMark;
    wanted.NeedLevel = order.NeedLevel;
    wanted.ClanDesc = order.ClanDesc;
    ResponseClanCreate answer;
    // Found refuses a founder who already belongs to a clan, and a name already in use. That is
    // why Pay stands after it and the check of the held gold before it.
    answer.Clan = clans.Found(wanted, account).Info;
    grant.Pay(PropertyType::Gold, ConstantInfo::Clan.CreateGoldPrice);
    // MemberOf gives a reference into the clan's own record, so the answer gets a copy of it.
    // Info, by contrast, is shared with the record.
    answer.ClanMember = std::make_shared<ClanMemberInstance>(clans.MemberOf(account));
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

void TellMine(Clans& clans, Peer& peer, const RequestClanGetMine&, DateTime) {
    PlayerAccount& account = peer.Account();
    // The neighbours answer before the membership is read, so that a decision of theirs shows in
    // this same answer. Without a clan, both fields of the answer stay unset.
    clans.LetNeighboursAnswer(account);
    ResponseClanGetMine answer;
    if (account.Clan->ClanId != 0) {
        clans.Refresh(clans.Of(account));
        answer.Clan = clans.Of(account).Info;
        answer.ClanMember = std::make_shared<ClanMemberInstance>(clans.MemberOf(account));
    }
    peer.Answer(answer);
}

// Entry without asking, for public clans only. Whether the player is free and a seat is left is
// checked by Enter.
void Join(Clans& clans, Peer& peer, const RequestClanJoin& order, DateTime) {
    PlayerAccount& account = peer.Account();
    ClanRecord& clan = clans.At(order.ClanId);
    // The stricter of two levels counts: if the clan asks for 20 and the general minimum is 10, a
    // player of level 15 is refused. A clan that asks for 5 still gets nobody below 10.
    if (clan.Info->State != ClanInstance::ClanState::Public) throw Refusal{ResultCode::ClanNotPublic};
    if (account.Player->Level() <
        std::max<int32_t>(clan.Info->NeedLevel, ConstantInfo::Clan.ClanNeedPlayerLevel))
        throw Refusal{ResultCode::ClanNotEnoughPlayerLevel};
    clans.Enter(clan, account);
    ResponseClanJoin answer;
    answer.Clan = clan.Info;
    answer.ClanMember = std::make_shared<ClanMemberInstance>(clans.MemberOf(account));
    peer.Answer(answer);
}

void Leave(Clans& clans, Peer& peer, const RequestClanLeft& order, DateTime) {
    ClanRecord& clan = clans.Check(peer.Account(), order.ClanId, ClanPermission::None);
    uint32_t playerId = peer.Account().Player->Id;
    // The memo is written while the clan surely exists. Leave removes the whole clan when its last
    // member goes, and the reference must not be used after that.
    clans.Note(clan, playerId, MemoType::Left);
    clans.Leave(clan, playerId);
    // By now the account has no clan, so this empties the player's clan missions and tells the
    // client so.
    clans.TellMissions(peer);
    peer.Answer(ResponseClanLeft());
}

void Kick(Clans& clans, Peer& peer, const RequestClanKick& order, DateTime) {
    ClanRecord& clan = clans.Check(peer.Account(), order.ClanId, ClanPermission::KickMember);
    const auto* target = clan.Members.Find(int64_t{order.TargetPlayerId});
    if (!target) throw Refusal{ResultCode::ClanTargetNotMember};
    // Only somebody of a strictly lower rank can be sent away. Equal ranks are refused, which also
    // covers players who name themselves.
    if ((*target)->MemberType >= clans.MemberOf(peer.Account()).MemberType)
        throw Refusal{ResultCode::ClanKickNoPermission};
    clans.Note(clan, order.TargetPlayerId, MemoType::Kick);
    // The one who kicks remains a member, so the clan cannot become empty here.
    clans.Leave(clan, order.TargetPlayerId);
    peer.Answer(ResponseClanKick());
}

// The reference points into the account's list and holds only until that list changes. Both
// callers take the clan's id from it at once, before Enter or the erasing touches the list.
const ClanApplication& FindInvitation(const PlayerAccount& account, uint32_t seq) {
    auto found = std::ranges::find(account.Clan->Invitations, seq, &ClanApplication::Seq);
    if (found == account.Clan->Invitations.end()) throw Refusal{ResultCode::ClanInviteNotFound};
    return *found;
}

// An invitation takes the place of the checks in Join: neither State nor NeedLevel is looked at.
// Enter still refuses a full clan or a player who belongs to one, and it clears all invitations on
// success.
void AcceptInvitation(Clans& clans, Peer& peer, const RequestClanAcceptInviteRequest& order, DateTime) {
    ClanRecord& clan = clans.At(FindInvitation(peer.Account(), order.InviteSeq).PlayerId);
    clans.Enter(clan, peer.Account());
    ResponseClanAcceptInviteRequest answer;
    answer.Clan = clan.Info;
    peer.Answer(answer);
}

void DenyInvitation(Clans& clans, Peer& peer, const RequestClanDenyInviteRequest& order, DateTime) {
    // Noted before the invitation is erased, as the clan's id is read from it. A clan that is gone
    // by now is passed over, so its invitation can still be declined and removed.
    clans.NoteDenied(FindInvitation(peer.Account(), order.InviteSeq).PlayerId, peer.Account());
    std::erase_if(peer.Account().Clan->Invitations.Make(),
                  [&](const ClanApplication& one) { return one.Seq == order.InviteSeq; });
    peer.Answer(ResponseClanDenyInviteRequest());
}

// ---- buffs ----

ClanBuffs BuffsOf(Clans& clans, Peer& peer, uint32_t clanId, BuffType type, ClanPermission permission,
                  DateTime now) {
    // The caller's permission counts only for the clan's own buffs. For the player's own ones None
    // is asked instead, so that a member's rank does not limit personal studies.
    bool isClans = type == BuffType::ClanBuff;
    ClanRecord& clan = clans.Check(peer.Account(), clanId, isClans ? permission : ClanPermission::None);
    return {clans, clan, peer.Account(), type, now};
}

void TellBuffs(Clans& clans, Peer& peer, const RequestClanBuffGetMine& order, DateTime now) {
    ClanBuffs buffs = BuffsOf(clans, peer, order.MyClanId, order.ClanBuffType, ClanPermission::None, now);
    ClanHelps helps = buffs.Helps();
    // Help from neighbours is given before anything is read, so the requests and buffs in the
    // answer already include it.
    helps.LetNeighboursHelp();
    ResponseClanBuffGetMine answer;
    answer.MyHelp = helps.FindOf(peer.Account().Player->Id);
    answer.ClanHelp = helps.Board().Clan;
    // Both lists are made up front, since the loops below add nothing when there are no buffs or
    // slots.
    answer.BuffList.Make();
    answer.BuffSlots.Make();
    for (const auto& [id, buff] : buffs.All()) answer.BuffList.push_back(buff);
    for (const auto& [id, slot] : buffs.Slots()) answer.BuffSlots.push_back(slot);
    peer.Answer(answer);
}

void StartBuff(Clans& clans, Peer& peer, const RequestClanBuffLevelUpStart& order, DateTime now) {
    ClanBuffs buffs =
        BuffsOf(clans, peer, order.MyClanId, order.ClanBuffType, ClanPermission::ClanBuffLevelUp, now);
    ResponseClanBuffLevelUpStart answer;
    // Start comes before the rest of the answer is filled: Paid then holds what the study has
    // cost, and Info shows the clan after it.
    answer.ClanBuff = buffs.Start(order.BuffClassId, order.NextLevel);
    answer.Rewards = buffs.Paid.Result();
    answer.Clan = buffs.Clan();
    peer.Answer(answer);
}

void FinishBuff(Clans& clans, Peer& peer, const RequestClanBuffLevelUpFinish& order, DateTime now) {
    ClanBuffs buffs =
        BuffsOf(clans, peer, order.MyClanId, order.ClanBuffType, ClanPermission::ClanBuffLevelUp, now);
    ResponseClanBuffLevelUpFinish answer;
    answer.ClanBuff = buffs.Finish(order.BuffClassId, order.UseRuby);
    // Comes after Finish, so that a refusal thrown there leaves the request for help as it was.
    buffs.Helps().NoteFinished(peer.Account().Player->Id, order.BuffClassId);
    answer.Rewards = buffs.Paid.Result();
    peer.Answer(answer);
}

void BuyBuff(Clans& clans, Peer& peer, const RequestClanBuffBuyOneDay& order, DateTime now) {
    ClanBuffs buffs =
        BuffsOf(clans, peer, order.MyClanId, order.ClanBuffType, ClanPermission::ClanBuffBuy, now);
    ResponseClanBuffBuyOneDay answer;
    answer.Slot = buffs.Activate(order.SlotId, order.BuffClassId);
    answer.Rewards = buffs.Paid.Result();
    answer.Clan = buffs.Clan();
    // Class id 0 goes through Activate like any other, but does not count for the quest.
    if (order.BuffClassId != 0) peer.Account().Note(QuestInfo::QuestType::ClanBuyMemberBuff);
    peer.Answer(answer);
}

// ---- help with a study ----

void AskForHelp(Clans& clans, Peer& peer, const RequestClanRequestHelp& order, DateTime) {
    // Asking on behalf of the clan needs a permission of its own; for a personal study, membership
    // is enough.
    bool isClans = order.ClanBuffType == BuffType::ClanBuff;
    ClanHelps helps =
        clans.HelpsOf(clans.Check(peer.Account(), order.MyClanId,
                                  isClans ? ClanPermission::ClanBuffRequestHelp : ClanPermission::None));
    helps.Ask(peer.Account(), order.ClanBuffType, order.BuffClassId, order.BuffLevel);
    ResponseClanRequestHelp answer;
    // Only the request that was made goes back: the clan's single one, or the one kept under this
    // player's id.
    if (isClans)
        answer.ClanHelp = helps.Board().Clan;
    else
        answer.Help = helps.FindOf(peer.Account().Player->Id);
    peer.Answer(answer);
}

void Help(Clans& clans, Peer& peer, const RequestClanHelpBuff& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    ClanRecord& clan = clans.Check(account, order.ClanId, ClanPermission::None);
    clans.Refresh(clan);
    ClanHelps helps = clans.HelpsOf(clan);
    // Comes before the grant, so that help which is refused earns nothing.
    helps.Help(account, order.TargetPlayerId, order.BuffClassId);
    Grant grant(account, now);
    const ClanInfo& info = InfoManager::ClanInfo();
    // A target id of 0 means the clan itself, any other id a member. The two kinds of help have
    // separate rewards.
    grant.GiveAll((order.TargetPlayerId ? info.HelpBuffMember : info.HelpBuffClan).HelpRewards);
    // Clan experience and clan gold among the rewards reach the clan only through this call. The
    // member is copied for the answer afterwards and so shows the new totals.
    clans.TakeGains(peer, grant);
    account.Note(QuestInfo::QuestType::ClanHelpBuff);
    ResponseClanHelpBuff answer;
    answer.MyMember = std::make_shared<ClanMemberInstance>(clans.MemberOf(account));
    answer.ClanHelp = helps.Board().Clan;
    answer.MemberHelp = helps.FindOf(order.TargetPlayerId);
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

// ---- levels ----

void RaiseClan(Clans& clans, Peer& peer, const RequestClanLevelUp& order, DateTime) {
    ClanRecord& clan = clans.Check(peer.Account(), order.ClanId, ClanPermission::ClanLevelUp);
    // The order names the level it expects to reach. At level 3 only 4 is accepted, so the same
    // order arriving twice raises the clan once: the second time 4 is compared with 5.
    if (order.NextClanLevel != clan.Info->ClanLevel + 1) throw Refusal{ResultCode::ClanLevelError};
    clans.Raise(clan);
    ResponseClanLevelUp answer;
    answer.Clan = clan.Info;
    peer.Answer(answer);
}

void RaiseManagement(Clans& clans, Peer& peer, const RequestClanBuffManageLevelUp& order, DateTime) {
    ClanRecord& clan = clans.Check(peer.Account(), order.ClanId, ClanPermission::ClanLevelUpBuffManage);
    // Same guard against a repeated order as for the clan's level. That management may not outgrow
    // the clan is checked in Clans::RaiseManagement.
    if (order.NextBuffManageLevel != clan.Info->BuffManageLevel + 1)
        throw Refusal{ResultCode::ClanBuffManageLevelError};
    clans.RaiseManagement(clan);
    ResponseClanBuffManageLevelUp answer;
    answer.Clan = clan.Info;
    peer.Answer(answer);
}

void RaiseMember(Clans& clans, Peer& peer, const RequestClanMemberBuffManageLevelUp& order, DateTime now) {
    clans.Check(peer.Account(), order.ClanId, ClanPermission::None);
    ClanMemberInstance& member = clans.MemberOf(peer.Account());
    if (order.NextBuffManageLevel != member.BuffManageLevel + 1 || !member.IsPossibleBuffManageLevelUp())
        throw Refusal{ResultCode::ClanMemberBuffManageLevelError};
    Grant grant(peer.Account(), now);
    // Paid from the player's own ClanCoin, not from the clan's gold, and before the level changes,
    // so a refused payment leaves the level alone. The level follows the player into another clan,
    // see KeepFormer.
    grant.Pay(PropertyType::ClanCoin,
              InfoManager::ClanInfo().GetMyBuffManageLevelUpPrice(order.NextBuffManageLevel));
    member.BuffManageLevel = order.NextBuffManageLevel;
    ResponseClanMemberBuffManageLevelUp answer;
    answer.ClanMember = std::make_shared<ClanMemberInstance>(member);
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

// ---- what it gives and gets ----

void TakeWeek(Clans& clans, Peer& peer, const RequestClanTakeWeekReward& order, DateTime now) {
    ClanRecord& clan = clans.Check(peer.Account(), order.ClanId, ClanPermission::None);
    ClanMemberInstance& member = clans.MemberOf(peer.Account());
    // Check has already begun the day, so WeekLevel and WeekExp are those of the current week.
    uint8_t reached = ClanInstance::GetCurrentClanWeekReward(clan.Info->WeekLevel, clan.Info->WeekExp);
    // The step asked for must lie above the one already taken and not above the one reached. The
    // week's level is compared too, which refuses an order made for a week of another level.
    if (order.ClanWeekLevel != clan.Info->WeekLevel || order.NextWeekRewardStep > reached ||
        order.NextWeekRewardStep <= member.WeekRewardStep)
        throw Refusal{ResultCode::StateError};
    const auto& rewards = InfoManager::ClanInfo().GetClanLevelData(clan.Info->WeekLevel)->WeekRewards;
    Grant grant(peer.Account(), now);
    // Steps that were skipped are given as well. With step 1 taken and step 3 asked for,
    // rewards[1] and rewards[2] are given and the member stands at 3.
    for (; member.WeekRewardStep < order.NextWeekRewardStep; member.WeekRewardStep++)
        grant.Give(rewards[member.WeekRewardStep].Reward);
    ResponseClanTakeWeekReward answer;
    answer.ClanMember = std::make_shared<ClanMemberInstance>(member);
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

void Donate(Clans& clans, Peer& peer, const RequestClanPlayDonation& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    ClanRecord& clan = clans.Check(account, order.ClanId, ClanPermission::None);
    clans.Refresh(clan);
    // UpdateDate holds the moment of joining while somebody is a member, so whoever joined today
    // has to wait until tomorrow.
    if (CommonDataTypeExtension::IsSameDay(clans.MemberOf(account).UpdateDate, now))
        throw Refusal{ResultCode::ClanCanNotDonateInSameDay};
    // Null for an unknown class id. isPossible tests it first, and nothing below reads it before
    // that check has passed.
    const ClanDonationInfo* info = InfoManager::ClanDonationInfos().Find(order.DonationClassId);
    // There is at most one entry per player and kind of donation. BeginDay empties the list, so
    // its Count is the number of the day.
    auto mine = std::ranges::find_if(clan.Donations, [&](const auto& one) {
        return one->PlayerId == account.Player->Id && one->DonationClassId == order.DonationClassId;
    });
    int32_t before = mine == clan.Donations.end() ? 0 : (*mine)->Count;
    // With MaxUseOneDay at 3 and 2 already given, one more passes and two are refused, as 4
    // exceeds 3. A free donation must be the day's first of its kind, and a single one.
    bool isPossible = info && order.DonationCount >= 1 &&
                      before + order.DonationCount <= info->MaxUseOneDay &&
                      (!order.IsFree || (info->UseFree && before == 0 && order.DonationCount == 1));
    if (!isPossible) throw Refusal{ResultCode::ClanCanNotDonateMore};
    Grant grant(account, now);
    if (!order.IsFree) grant.Pay(info->PriceType, info->PriceCount * order.DonationCount);
    // Each reward is taken by value, because its Count is multiplied and the table's own row must
    // stay as it is. A reward of 50 given for 3 donations becomes 150.
    for (RewardGoodFixed reward : info->Rewards) {
        reward.Count *= order.DonationCount;
        grant.Give(reward);
    }
    // Its BeginDay does nothing here, since the day was begun above. Otherwise it would clear
    // Donations and leave mine pointing nowhere.
    clans.TakeGains(peer, grant);
    if (mine == clan.Donations.end()) {
        auto entry = std::make_shared<ClanDonationInstance>();
        entry->PlayerId = account.Player->Id;
        entry->DonationClassId = order.DonationClassId;
        clan.Donations.push_back(entry);
        // Adding an entry can move the list's storage, so the iterator is taken anew from the end.
        mine = clan.Donations.end() - 1;
    }
    (*mine)->Count = static_cast<uint16_t>(before + order.DonationCount);
    clan.DonationVersion++;
    account.Note(QuestInfo::QuestType::ClanDonate, 0, order.DonationCount);
    ResponseClanPlayDonation answer;
    answer.DonationCount = (*mine)->Count;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

}  // namespace

// Ties each handler to its kind of order. The lambda deduces Order from the handler's third
// parameter, so a new request needs only its function and one line here.
void AddClanRequests(LocalServer& server) {
    auto on = [&server]<class Order>(void (*handle)(Clans&, Peer&, const Order&, DateTime)) {
        // The server is held by reference and has to outlive the handlers, while the function
        // pointer is copied. Clans is built for each request, so that it works with the time of
        // that request.
        server.On([&server, handle](Peer& peer, const Order& order) {
            Clans clans(server.Accounts(), server.Now());
            handle(clans, peer, order, server.Now());
        });
    };
    on(&Create);
    on(&TellMine);
    on(&Join);
    on(&Leave);
    on(&Kick);
    on(&AcceptInvitation);
    on(&DenyInvitation);
    on(&TellBuffs);
    on(&StartBuff);
    on(&FinishBuff);
    on(&BuyBuff);
    on(&AskForHelp);
    on(&Help);
    on(&RaiseClan);
    on(&RaiseManagement);
    on(&RaiseMember);
    on(&TakeWeek);
    on(&Donate);
}

}  // namespace vyr
