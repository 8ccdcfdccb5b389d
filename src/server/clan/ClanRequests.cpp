// Clans: founding and joining them, their buffs, levels, donations and weekly rewards.
#include "core/common/CommonDataTypeExtension.h"
#include "core/common/Utf8.h"
#include "data/tables/ClanDonationInfo.h"
#include "data/tables/ConstantInfo.h"
#include "net/packets/ClanPackets.h"
#include "server/LocalServer.h"
#include "server/clan/ClanHelps.h"
#include "server/clan/Clans.h"

namespace vyr {

namespace {

using BuffType = ClanBuffInfo::ClanBuffType;
using MemoType = ClanMemoInstance::MemoType;

void Create(Clans& clans, Peer& peer, const RequestClanCreate& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    if (account.Player->Level() < ConstantInfo::Clan.ClanNeedPlayerLevel)
        throw Refusal{ResultCode::ClanNotEnoughPlayerLevel};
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
    ClanInstance wanted;
    wanted.Name = order.ClanName;
    wanted.State = order.State;
    wanted.Mark = order.ClanMark;
    wanted.NeedLevel = order.NeedLevel;
    wanted.ClanDesc = order.ClanDesc;
    ResponseClanCreate answer;
    answer.Clan = clans.Found(wanted, account).Info;
    grant.Pay(PropertyType::Gold, ConstantInfo::Clan.CreateGoldPrice);
    answer.ClanMember = std::make_shared<ClanMemberInstance>(clans.MemberOf(account));
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

void TellMine(Clans& clans, Peer& peer, const RequestClanGetMine&, DateTime) {
    PlayerAccount& account = peer.Account();
    clans.LetNeighboursAnswer(account);
    ResponseClanGetMine answer;
    if (account.Clan->ClanId != 0) {
        clans.Refresh(clans.Of(account));
        answer.Clan = clans.Of(account).Info;
        answer.ClanMember = std::make_shared<ClanMemberInstance>(clans.MemberOf(account));
    }
    peer.Answer(answer);
}

void Join(Clans& clans, Peer& peer, const RequestClanJoin& order, DateTime) {
    PlayerAccount& account = peer.Account();
    ClanRecord& clan = clans.At(order.ClanId);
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
    clans.Note(clan, playerId, MemoType::Left);
    clans.Leave(clan, playerId);
    clans.TellMissions(peer);
    peer.Answer(ResponseClanLeft());
}

void Kick(Clans& clans, Peer& peer, const RequestClanKick& order, DateTime) {
    ClanRecord& clan = clans.Check(peer.Account(), order.ClanId, ClanPermission::KickMember);
    const auto* target = clan.Members.Find(int64_t{order.TargetPlayerId});
    if (!target) throw Refusal{ResultCode::ClanTargetNotMember};
    if ((*target)->MemberType >= clans.MemberOf(peer.Account()).MemberType)
        throw Refusal{ResultCode::ClanKickNoPermission};
    clans.Note(clan, order.TargetPlayerId, MemoType::Kick);
    clans.Leave(clan, order.TargetPlayerId);
    peer.Answer(ResponseClanKick());
}

const ClanApplication& FindInvitation(const PlayerAccount& account, uint32_t seq) {
    auto found = std::ranges::find(account.Clan->Invitations, seq, &ClanApplication::Seq);
    if (found == account.Clan->Invitations.end()) throw Refusal{ResultCode::ClanInviteNotFound};
    return *found;
}

void AcceptInvitation(Clans& clans, Peer& peer, const RequestClanAcceptInviteRequest& order, DateTime) {
    ClanRecord& clan = clans.At(FindInvitation(peer.Account(), order.InviteSeq).PlayerId);
    clans.Enter(clan, peer.Account());
    ResponseClanAcceptInviteRequest answer;
    answer.Clan = clan.Info;
    peer.Answer(answer);
}

void DenyInvitation(Clans&, Peer& peer, const RequestClanDenyInviteRequest& order, DateTime) {
    FindInvitation(peer.Account(), order.InviteSeq);
    std::erase_if(peer.Account().Clan->Invitations.Make(),
                  [&](const ClanApplication& one) { return one.Seq == order.InviteSeq; });
    peer.Answer(ResponseClanDenyInviteRequest());
}

// ---- buffs: of the clan, paid with its gold, and of each member, paid with clan coins ----

class Buffs {
  public:
    Buffs(Clans& clans, Peer& peer, uint32_t clanId, BuffType type, ClanPermission permission, DateTime now)
        : _clans(clans),
          _peer(peer),
          _isClans(type == BuffType::ClanBuff),
          _clan(clans.Check(peer.Account(), clanId, _isClans ? permission : ClanPermission::None)),
          _now(now),
          Paid(peer.Account(), now) {}

    ClanHelps Helps() const { return _clans.HelpsOf(_clan); }
    auto& All() const { return _isClans ? _clan.Buffs : _peer.Account().Clan->Buffs; }
    auto& Slots() const { return _isClans ? _clan.Slots : _peer.Account().Clan->Slots; }
    std::shared_ptr<ClanInstance> Clan() const { return _isClans ? _clan.Info : nullptr; }

    const ClanBuffInfo& Info(int32_t classId) const {
        const ClanBuffInfo* info = InfoManager::ClanBuffInfos().Find(classId);
        bool isMine = info && info->IsActivate && (info->ClanBuff == BuffType::ClanBuff) == _isClans;
        if (!isMine) throw Refusal{ResultCode::ClanBuffNotFound};
        return *info;
    }
    void Pay(int32_t price) {
        _isClans ? _clans.PayGold(_clan, price) : Paid.Pay(PropertyType::ClanCoin, price);
    }

    std::shared_ptr<ClanBuffInstance> Start(int32_t classId, uint8_t nextLevel) {
        const ClanBuffInfo& info = Info(classId);
        const auto* known = All().Find(classId);
        auto buff = known ? *known : std::make_shared<ClanBuffInstance>();
        buff->ClanBuffClassId = classId;
        if (buff->IsStartedLevelUp()) throw Refusal{ResultCode::ClanBuffAlreadyStartLevelUp};
        if (nextLevel != buff->Level + 1 || nextLevel > info.MaxLevel)
            throw Refusal{ResultCode::ClanBuffLevelError};
        if (nextLevel > ManageLevel()) throw Refusal{ResultCode::ClanNotEnoughBuffManageLevel};
        Pay(info.GetLevelUpPrice(nextLevel));
        buff->StartLevelUp(_now);
        All().Set(classId, buff);
        return buff;
    }
    std::shared_ptr<ClanBuffInstance> Finish(int32_t classId, int32_t rubies) {
        const auto* buff = All().Find(classId);
        if (!buff || !(*buff)->IsStartedLevelUp()) throw Refusal{ResultCode::ClanBuffNotStartedLevelUp};
        int32_t price = (*buff)->GetUseRubyForFinishLevelUp(_now);
        if (price > 0 && rubies == 0) throw Refusal{ResultCode::ClanBuffCanNotFinishYet};
        if (rubies < price) throw Refusal{ResultCode::ClanBuffFinishUseRubyError};
        Paid.Pay(PropertyType::RubyCommon, price);
        (*buff)->FinishLevelUp(static_cast<uint8_t>((*buff)->Level + 1));
        return *buff;
    }
    std::shared_ptr<ClanBuffSlotInstance> Activate(uint8_t slotId, int32_t classId) {
        const ClanInfo::BuffSlotData& rules =
            _isClans ? InfoManager::ClanInfo().ClanBuffSlot : InfoManager::ClanInfo().ClanMemberBuffSlot;
        const ClanInfo::BuffSlot* place = rules.Slots.Find(slotId);
        if (!place) throw Refusal{ResultCode::ClanBuffSlotError};
        if (ManageLevel() < place->NeedBuffManageLevel)
            throw Refusal{ResultCode::ClanNotEnoughBuffManageLevel};
        if (classId != 0) CheckFree(slotId, classId);
        // What works there stays if the player can't pay.
        const auto* taken = Slots().Find(slotId);
        auto slot = taken ? std::make_shared<ClanBuffSlotInstance>(**taken)
                          : std::make_shared<ClanBuffSlotInstance>();
        slot->SlotId = slotId;
        if (classId == 0 || slot->GetActivateBuffClassId(_now) != classId) slot->ExpireDate = _now;
        slot->BuffClassId = classId;
        if (classId != 0) Extend(*slot);
        Slots().Set(slotId, slot);
        return slot;
    }

  private:
    uint8_t ManageLevel() const {
        return _isClans ? _clan.Info->BuffManageLevel : _clans.MemberOf(_peer.Account()).BuffManageLevel;
    }
    // Others may have been faster: what they have paid for stays, and nothing works twice.
    void CheckFree(uint8_t slotId, int32_t classId) const {
        for (const auto& [id, slot] : Slots()) {
            int32_t active = slot->GetActivateBuffClassId(_now);
            if (active != 0 && (id == slotId) != (active == classId))
                throw Refusal{ResultCode::ClanBuffSlotError};
        }
    }
    void Extend(ClanBuffSlotInstance& slot) {
        const ClanBuffInfo& info = Info(slot.BuffClassId);
        const auto* buff = All().Find(slot.BuffClassId);
        if (!buff || (*buff)->Level == 0) throw Refusal{ResultCode::ClanBuffLevelIsZero};
        if (!ClanBuffSlotInstance::CanBuyMore(_isClans ? BuffType::ClanBuff : BuffType::ClanMemberBuff,
                                              slot.ExpireDate, _now))
            throw Refusal{ResultCode::ClanBuffCanNotBuyMore};
        Pay(info.OneDayClanGoldPrice);
        slot.ExpireDate = slot.ExpireDate.AddDays(1);
    }

    Clans& _clans;
    Peer& _peer;
    bool _isClans;
    ClanRecord& _clan;
    DateTime _now;

  public:
    Grant Paid;
};

void TellBuffs(Clans& clans, Peer& peer, const RequestClanBuffGetMine& order, DateTime now) {
    Buffs buffs(clans, peer, order.MyClanId, order.ClanBuffType, ClanPermission::None, now);
    ClanHelps helps = buffs.Helps();
    helps.LetNeighboursHelp();
    ResponseClanBuffGetMine answer;
    answer.MyHelp = helps.FindOf(peer.Account().Player->Id);
    answer.ClanHelp = helps.Board().Clan;
    answer.BuffList.Make();
    answer.BuffSlots.Make();
    for (const auto& [id, buff] : buffs.All()) answer.BuffList.push_back(buff);
    for (const auto& [id, slot] : buffs.Slots()) answer.BuffSlots.push_back(slot);
    peer.Answer(answer);
}

void StartBuff(Clans& clans, Peer& peer, const RequestClanBuffLevelUpStart& order, DateTime now) {
    Buffs buffs(clans, peer, order.MyClanId, order.ClanBuffType, ClanPermission::ClanBuffLevelUp, now);
    ResponseClanBuffLevelUpStart answer;
    answer.ClanBuff = buffs.Start(order.BuffClassId, order.NextLevel);
    answer.Rewards = buffs.Paid.Result();
    answer.Clan = buffs.Clan();
    peer.Answer(answer);
}

void FinishBuff(Clans& clans, Peer& peer, const RequestClanBuffLevelUpFinish& order, DateTime now) {
    Buffs buffs(clans, peer, order.MyClanId, order.ClanBuffType, ClanPermission::ClanBuffLevelUp, now);
    ResponseClanBuffLevelUpFinish answer;
    answer.ClanBuff = buffs.Finish(order.BuffClassId, order.UseRuby);
    buffs.Helps().NoteFinished(peer.Account().Player->Id, order.BuffClassId);
    answer.Rewards = buffs.Paid.Result();
    peer.Answer(answer);
}

void BuyBuff(Clans& clans, Peer& peer, const RequestClanBuffBuyOneDay& order, DateTime now) {
    Buffs buffs(clans, peer, order.MyClanId, order.ClanBuffType, ClanPermission::ClanBuffBuy, now);
    ResponseClanBuffBuyOneDay answer;
    answer.Slot = buffs.Activate(order.SlotId, order.BuffClassId);
    answer.Rewards = buffs.Paid.Result();
    answer.Clan = buffs.Clan();
    if (order.BuffClassId != 0) peer.Account().Note(QuestInfo::QuestType::ClanBuyMemberBuff);
    peer.Answer(answer);
}

// ---- help with a study ----

void AskForHelp(Clans& clans, Peer& peer, const RequestClanRequestHelp& order, DateTime) {
    bool isClans = order.ClanBuffType == BuffType::ClanBuff;
    ClanHelps helps =
        clans.HelpsOf(clans.Check(peer.Account(), order.MyClanId,
                                  isClans ? ClanPermission::ClanBuffRequestHelp : ClanPermission::None));
    helps.Ask(peer.Account(), order.ClanBuffType, order.BuffClassId, order.BuffLevel);
    ResponseClanRequestHelp answer;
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
    helps.Help(account, order.TargetPlayerId, order.BuffClassId);
    Grant grant(account, now);
    const ClanInfo& info = InfoManager::ClanInfo();
    grant.GiveAll((order.TargetPlayerId ? info.HelpBuffMember : info.HelpBuffClan).HelpRewards);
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
    if (order.NextClanLevel != clan.Info->ClanLevel + 1) throw Refusal{ResultCode::ClanLevelError};
    clans.Raise(clan);
    ResponseClanLevelUp answer;
    answer.Clan = clan.Info;
    peer.Answer(answer);
}

void RaiseManagement(Clans& clans, Peer& peer, const RequestClanBuffManageLevelUp& order, DateTime) {
    ClanRecord& clan = clans.Check(peer.Account(), order.ClanId, ClanPermission::ClanLevelUpBuffManage);
    if (order.NextBuffManageLevel != clan.Info->BuffManageLevel + 1 ||
        order.NextBuffManageLevel > clan.Info->ClanLevel)
        throw Refusal{ResultCode::ClanBuffManageLevelError};
    clans.PayGold(clan, InfoManager::ClanInfo().GetClanBuffManageLevelUpPrice(order.NextBuffManageLevel));
    clan.Info->BuffManageLevel = order.NextBuffManageLevel;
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
    uint8_t reached = ClanInstance::GetCurrentClanWeekReward(clan.Info->WeekLevel, clan.Info->WeekExp);
    if (order.ClanWeekLevel != clan.Info->WeekLevel || order.NextWeekRewardStep > reached ||
        order.NextWeekRewardStep <= member.WeekRewardStep)
        throw Refusal{ResultCode::StateError};
    const auto& rewards = InfoManager::ClanInfo().GetClanLevelData(clan.Info->WeekLevel)->WeekRewards;
    Grant grant(peer.Account(), now);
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
    if (CommonDataTypeExtension::IsSameDay(clans.MemberOf(account).UpdateDate, now))
        throw Refusal{ResultCode::ClanCanNotDonateInSameDay};
    const ClanDonationInfo* info = InfoManager::ClanDonationInfos().Find(order.DonationClassId);
    auto mine = std::ranges::find_if(clan.Donations, [&](const auto& one) {
        return one->PlayerId == account.Player->Id && one->DonationClassId == order.DonationClassId;
    });
    int32_t before = mine == clan.Donations.end() ? 0 : (*mine)->Count;
    bool isPossible = info && order.DonationCount >= 1 &&
                      before + order.DonationCount <= info->MaxUseOneDay &&
                      (!order.IsFree || (info->UseFree && before == 0 && order.DonationCount == 1));
    if (!isPossible) throw Refusal{ResultCode::ClanCanNotDonateMore};
    Grant grant(account, now);
    if (!order.IsFree) grant.Pay(info->PriceType, info->PriceCount * order.DonationCount);
    for (RewardGoodFixed reward : info->Rewards) {
        reward.Count *= order.DonationCount;
        grant.Give(reward);
    }
    clans.TakeGains(peer, grant);
    if (mine == clan.Donations.end()) {
        auto entry = std::make_shared<ClanDonationInstance>();
        entry->PlayerId = account.Player->Id;
        entry->DonationClassId = order.DonationClassId;
        clan.Donations.push_back(entry);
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

void AddClanRequests(LocalServer& server) {
    auto on = [&server]<class Order>(void (*handle)(Clans&, Peer&, const Order&, DateTime)) {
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
