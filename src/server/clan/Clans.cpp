/*
 * Carries out the rules of clans directly on the records in the AccountStore: who belongs, what is
 * earned and paid, and what a new day changes. Enter and Leave keep the clan's member list and the
 * player's ClanId in step. Time moves on only when a clan is touched: Check, Enter, Refresh and
 * TakeGains call BeginDay, which settles the days since the last visit and then lets the
 * neighbours act. Experience, whether of players or neighbours, passes through Earn, and gold is
 * spent through PayGold. What is not allowed is thrown as a Refusal, mostly before anything has
 * changed.
 */
#include "server/clan/Clans.h"

#include "core/common/CommonDataTypeExtension.h"
#include "core/common/CommonExtension.h"
#include "data/tables/ConstantInfo.h"
#include "net/packets/ClanPackets.h"
#include "server/Peer.h"
#include "server/account/Missions.h"
#include "server/clan/ClanHelps.h"
#include "server/clan/ClanNeighbours.h"
#include "server/clan/Neighbours.h"

namespace vyr {

namespace {

constexpr size_t MostMemos = 100;
constexpr int32_t DaysApart = 14;  // before a clan sees the same one again

// What a neighbour earns for the clan: 60 on the average.
int32_t DailyExpOf(uint32_t neighbourId) { return 40 + static_cast<int32_t>(neighbourId % 5) * 10; }

// The device's clock was set back: what has begun later begins now.
void TurnBack(ClanRecord& clan, const ClanHelpBoard& board, DateTime now) {
    // Past dates stay, later ones become now. Left in the future, a parting would keep the clan
    // closed to that player for longer than DaysApart.
    auto turnBack = [now](DateTime& date) { date = std::min(date, now); };
    for (const auto& [id, study] : clan.Buffs) turnBack(study->LevelUpStart);
    // Replaces values under ids that are already there; no entry is added during the loop.
    for (const auto& [id, date] : clan.Parted) clan.Parted.Set(id, std::min(date, now));
    if (board.Clan) turnBack(board.Clan->RequestDate);
    for (const auto& [id, request] : board.Members) turnBack(request->RequestDate);
}

}  // namespace

ClanRecord& Clans::Found(const ClanInstance& wanted, PlayerAccount& founder) {
    // Enter checks this too, but only after the clan has been stored. Refusing here keeps a clan
    // without members out of the store.
    if (founder.Clan->ClanId != 0) throw Refusal{ResultCode::ClanAlreadyJoined};
    // Names are compared exactly, upper and lower case apart, and a missing name counts as an
    // empty one.
    for (const auto& [id, clan] : _accounts.Clans()) {
        if (clan->Info->Name.OrEmpty() == wanted.Name.OrEmpty())
            throw Refusal{ResultCode::ClanNameDuplicated};
    }
    auto clan = std::make_shared<ClanRecord>();
    clan->Info = std::make_shared<ClanInstance>(wanted);
    clan->Info->ClanId = _accounts.NextSeq();
    clan->Info->ClanLevel = clan->Info->BuffManageLevel = clan->Info->WeekLevel = 1;
    // With the day set to now, BeginDay inside Enter returns at once for the new clan.
    clan->Day = _now;
    // From here on the stored record is used, and the founder enters it like any other member,
    // only with the highest rank.
    ClanRecord& placed = *_accounts.Clans().Add(clan->Info->ClanId, clan);
    Enter(placed, founder, ClanMember::Master);
    return placed;
}

// Gives a record or throws, so callers need no test for null.
ClanRecord& Clans::At(uint32_t clanId) const {
    const auto* clan = _accounts.Clans().Find(int64_t{clanId});
    if (!clan) throw Refusal{ResultCode::ClanNotFound};
    return **clan;
}

ClanRecord& Clans::Of(const PlayerAccount& account) const {
    if (account.Clan->ClanId == 0) throw Refusal{ResultCode::ClanNotMember};
    return At(account.Clan->ClanId);
}

// The reference is to the live member, so changes through it are kept. It must not be used once
// that member has left.
ClanMemberInstance& Clans::MemberOf(const PlayerAccount& account) const {
    const auto* member = Of(account).Members.Find(int64_t{account.Player->Id});
    if (!member) throw Refusal{ResultCode::ClanNotMember};
    return **member;
}

ClanRecord& Clans::Check(const PlayerAccount& account, uint32_t clanId, ClanPermission permission) const {
    // Who was removed meanwhile hears that, whatever else he belongs to by now.
    if (account.Clan->ClanId != clanId) throw Refusal{ResultCode::ClanNotMember};
    ClanRecord& clan = Of(account);
    // The day begins before the rank is read, so the permission is judged by the clan as it is
    // today.
    BeginDay(clan);
    if (!ClanInstance::HasPermission(MemberOf(account).MemberType, permission))
        throw Refusal{ResultCode::ClanHasNoPermission};
    return clan;
}

// Seats in keptSeats count as taken: with room for 30, 28 members and 2 kept seats make the clan
// full. A level missing from the table sets no limit.
bool Clans::IsFull(const ClanRecord& clan, size_t keptSeats) const {
    const ClanInfo::LevelData* level = InfoManager::ClanInfo().GetClanLevelData(clan.Info->ClanLevel);
    return level && clan.Members.size() + keptSeats >= static_cast<size_t>(level->MaxMemberCount);
}

// Somebody who parted on the 1st is a stranger again from the same hour of the 15th. Who has no
// entry in Parted always is one.
bool Clans::IsStranger(const ClanRecord& clan, uint32_t playerId) const {
    const DateTime* parted = clan.Parted.Find(int64_t{playerId});
    return !parted || parted->AddDays(DaysApart) <= _now;
}

void Clans::Enter(ClanRecord& clan, PlayerAccount& account, ClanMember rank) {
    // The days gone by are settled before the newcomer is added, so that a neighbour who joins
    // earns nothing for them. The checks follow, and only then does anything about the membership
    // change.
    BeginDay(clan);
    if (account.Clan->ClanId != 0) throw Refusal{ResultCode::ClanAlreadyJoined};
    if (IsFull(clan)) throw Refusal{ResultCode::ClanMemberFull};
    auto member = std::make_shared<ClanMemberInstance>();
    member->PlayerId = account.Player->Id;
    member->MemberType = rank;
    member->BuffManageLevel = 1;
    // The moment of joining. Donations, the clan's bonuses and its missions all wait for the day
    // after it, and KeepFormer leaves it alone.
    member->UpdateDate = _now;
    if (account.FormerMember) KeepFormer(*account.FormerMember, *member);
    // Members and ClanId must change together: Of goes by the one and MemberOf by both.
    clan.Members.Set(account.Player->Id, member);
    account.Clan->ClanId = clan.Info->ClanId;
    account.Clan->Invitations.clear();
    // Only the application to this clan is removed here; the invitations from all clans were
    // cleared above.
    std::erase_if(clan.Applications.Make(),
                  [&](const ClanApplication& one) { return one.PlayerId == account.Player->Id; });
    Refresh(clan);
    Note(clan, account.Player->Id, ClanMemoInstance::MemoType::Join);
}

void Clans::Accept(ClanRecord& clan, PlayerAccount& applicant) {
    Enter(clan, applicant);
    // Sent after Enter, so a refused entry brings no mail.
    applicant.AddMail(LogActionType::ClanRequestJoin, {}, _now);
}

// Research points are the player's own. What a day or a week allows once is not given again by another clan.
void Clans::KeepFormer(const ClanMemberInstance& former, ClanMemberInstance& member) const {
    member.BuffTotalExp = former.BuffTotalExp;
    member.BuffManageLevel = former.BuffManageLevel;
    // The former UpdateDate is the time of leaving, as set by Leave. Who left on Tuesday at step 2
    // and joins elsewhere on Wednesday keeps step 2, but starts with fresh counts of help.
    if (CommonExtension::IsSameWeek(former.UpdateDate, _now)) member.WeekRewardStep = former.WeekRewardStep;
    if (!CommonDataTypeExtension::IsSameDay(former.UpdateDate, _now)) return;
    member.HelpMemberCnt = former.HelpMemberCnt;
    member.HelpClanCnt = former.HelpClanCnt;
}

void Clans::Leave(ClanRecord& clan, uint32_t playerId) {
    const auto* member = clan.Members.Find(int64_t{playerId});
    if (!member) throw Refusal{ResultCode::ClanNotMember};
    // This copy of the pointer keeps the member alive after Remove, when the pointer found above
    // is no longer valid.
    std::shared_ptr<ClanMemberInstance> former = *member;
    bool isMaster = former->MemberType == ClanMember::Master;
    clan.Members.Remove(playerId);
    // Set for those who leave and those who are sent away alike; IsStranger reads it.
    clan.Parted.Set(playerId, _now);
    if (auto account = _accounts.FindOther(playerId, _now)) {
        // From here on the date means leaving, no longer joining. KeepFormer compares against it
        // when the player enters the next clan.
        former->UpdateDate = _now;
        account->FormerMember = former;
        account->Clan->ClanId = 0;
        // Needs the ClanId to be 0 already, as MissionsFor then returns none.
        RenewMissions(*account);
    }
    _accounts.ClanHelpsOf(clan.Info->ClanId).Members.Remove(int64_t{playerId});
    // The record is gone after this, so nothing below may run. This also keeps at least one member
    // in every clan that remains after a leave.
    if (clan.Members.empty()) return _accounts.RemoveClan(clan.Info->ClanId);
    if (isMaster) {  // the next in rank leads, a player before any neighbour
        // The pair is compared from the left, so being a player outweighs any rank: a player of
        // the lowest rank goes before a neighbour of the highest. Among equals the first one found
        // leads.
        auto next = std::ranges::max(clan.Members.Values(), {}, [this](const auto& one) {
            return std::pair(!Neighbours::IsOne(_accounts, one->PlayerId), one->MemberType.Get());
        });
        next->MemberType = ClanMember::Master;
        Note(clan, next->PlayerId, ClanMemoInstance::MemoType::PromoteMaster);
    }
    Refresh(clan);
}

void Clans::NoteDenied(uint32_t clanId, const PlayerAccount& account) const {
    if (const auto* clan = _accounts.Clans().Find(int64_t{clanId}))
        (*clan)->Parted.Set(account.Player->Id, _now);
}

void Clans::DropOldApplications(ClanRecord& clan) const {
    DateTime oldest = _now.AddDays(-ConstantInfo::Clan.JoinRequestExpireDay);
    std::erase_if(clan.Applications.Make(), [&](const ClanApplication& one) {
        // An application that ran out counts as a refusal from today, so the DaysApart start now
        // and not when it was written.
        if (one.Date < oldest) clan.Parted.Set(one.PlayerId, _now);
        return one.Date < oldest;
    });
}

// Copies into the members what the clan's list shows of their accounts. A member whose account is
// not found keeps the values from before, as does the battle power of one without the first deck.
void Clans::Refresh(ClanRecord& clan) const {
    for (const auto& [id, member] : clan.Members) {
        auto account = _accounts.FindOther(member->PlayerId, _now);
        if (!account) continue;
        const PlayerInstance& player = *account->Player;
        member->PlayerName = player.Name;
        member->TotalExp = player.TotalExp;
        member->LeaderUnitClassId = player.LeaderUnitClassId;
        member->Outline = player.PlayerTitle->Outline;
        member->ChatBox = player.PlayerTitle->ChatBox;
        member->LatestLogin = Neighbours::LastSeen(*account, _now);
        member->IsMyRoomOpen = account->Home->Property != nullptr;
        if (!account->FindDeck(DeckType::Normal_1)) continue;
        DailyStageInstance::BattlePower power = account->GetPower(DeckType::Normal_1);
        member->DeckAtk = power.Atk;
        member->DeckDef = power.Def;
    }
    clan.Info->MemberCount = static_cast<uint8_t>(clan.Members.size());
    // Comes after the loop, because a new day lets the neighbours act, and that may change the
    // members being walked through.
    BeginDay(clan);
}

// What the neighbours earn from the last day that was seen to its week's end.
void Clans::EndWeek(ClanRecord& clan) const {
    constexpr int32_t daysOfWeek = 7;
    // The clock was set back, so no week has ended and nothing is earned.
    if (_now < clan.Day) return;
    // The last day seen is included, as its earnings are added only once it is over. Wednesday is
    // 3 and gives 4 days, through Saturday; Sunday is 0 and gives 7.
    int32_t days = daysOfWeek - static_cast<int32_t>(clan.Day.DayOfWeek());
    for (const auto& [id, member] : clan.Members) {
        if (Neighbours::IsOne(_accounts, member->PlayerId))
            Earn(clan, *member, DailyExpOf(member->PlayerId) * days);
    }
}

void Clans::BeginDay(ClanRecord& clan) const {
    // Everything below happens once per date. A clock set back to an earlier date passes as well,
    // and the steps that follow allow for that.
    if (CommonDataTypeExtension::IsSameDay(clan.Day, _now)) return;
    DropOldApplications(clan);
    clan.Donations.clear();
    clan.DonationVersion++;
    bool isNewWeek = !CommonExtension::IsSameWeek(clan.Day, _now);
    if (isNewWeek) {
        // Runs before the reset, so these earnings count towards the old week and its limit.
        EndWeek(clan);
        clan.Info->WeekExp = 0;
        // Fixed for the whole week, so a clan raised in between changes neither its weekly rewards
        // nor its missions until the next one.
        clan.Info->WeekLevel = clan.Info->ClanLevel;
    }
    // A new week counts from its Sunday, since EndWeek has settled what came before. Last seen on
    // Thursday and now Tuesday: EndWeek adds 3 days, days is 2, and daysAway is 5.
    DateTime since =
        isNewWeek ? _now.Date().AddDays(-static_cast<int32_t>(_now.DayOfWeek())) : clan.Day.Date();
    // Today is left out, as it is not over yet. The lower bound of 0 keeps neighbours from losing
    // experience when the clock was set back.
    auto days = std::max(0, static_cast<int32_t>((_now.Date() - since).TotalDays()));
    auto daysAway = static_cast<int32_t>((_now.Date() - clan.Day.Date()).TotalDays());
    // Must compare with the old Day, so it stands before the next line.
    if (_now < clan.Day) TurnBack(clan, HelpsOf(clan).Board(), _now);
    // Set before the neighbours act. Whatever they do that leads back into BeginDay then returns
    // at once instead of settling the same days again.
    clan.Day = _now;
    LetNeighboursDonate(clan);
    for (const auto& [id, member] : clan.Members) {
        member->HelpMemberCnt = member->HelpClanCnt = 0;
        // Cleared before Earn adds the days of the new week, which would be lost the other way
        // round.
        if (isNewWeek) member->WeekExp = member->WeekRewardStep = 0;
        // A neighbour's id decides the amount: 12 leaves 2 when divided by 5, which gives 60 a day
        // and 120 for two days.
        if (Neighbours::IsOne(_accounts, member->PlayerId))
            Earn(clan, *member, DailyExpOf(member->PlayerId) * days);
    }
    ClanNeighbours(_accounts, _now).LiveOn(clan, daysAway);
}

void Clans::LetNeighboursDonate(ClanRecord& clan) const {
    // Each neighbour makes one donation for the day that begins, however many days have passed.
    // The gold is added directly, without a Grant.
    constexpr int32_t freeOne = 1, goldOfIt = 50;
    for (const auto& [id, member] : clan.Members) {
        if (!Neighbours::IsOne(_accounts, member->PlayerId)) continue;
        auto donation = std::make_shared<ClanDonationInstance>();
        donation->PlayerId = member->PlayerId;
        donation->DonationClassId = freeOne;
        donation->Count = 1;
        clan.Donations.push_back(donation);
        clan.Info->ClanGold += goldOfIt;
    }
}

// Only builds the letter; the caller puts it into a list. The sender is a player's id in an
// application and the clan's id in an invitation, and Seq is what an answer refers to.
ClanApplication Clans::WriteLetter(uint32_t senderId, const Text& text) const {
    ClanApplication letter;
    letter.Seq = _accounts.NextSeq();
    letter.PlayerId = senderId;
    letter.Text = text;
    letter.Date = _now;
    return letter;
}

void Clans::LetNeighboursInvite(PlayerAccount& account) const {
    // Decided once before the loop, so the first invitation does not stop the others: every
    // fitting clan writes in the same round.
    bool isWanted = account.Clan->ClanId == 0 && account.Clan->Invitations.empty() &&
                    !account.Player->DenyInvite &&
                    account.Player->Level() >= ConstantInfo::Clan.ClanNeedPlayerLevel;
    for (const auto& [id, clan] : _accounts.Clans()) {
        // The first member stands for the whole clan. Reading it needs a clan that is not empty,
        // which Leave sees to by removing one that is.
        bool isTheirs = clan->Info->State == ClanInstance::ClanState::Secret &&
                        Neighbours::IsOne(_accounts, clan->Members.Values().front()->PlayerId);
        if (isWanted && isTheirs && IsStranger(*clan, account.Player->Id))
            account.Clan->Invitations.push_back(WriteLetter(clan->Info->ClanId));
    }
}

void Clans::LetNeighboursAnswer(PlayerAccount& account) {
    ClanNeighbours neighbours(_accounts, _now);
    // A member lets the neighbours deal with the letters of the whole clan, somebody without one
    // with the player's own applications.
    account.Clan->ClanId != 0 ? neighbours.AnswerLetters(Of(account)) : neighbours.AnswerPlayer(account);
}

void Clans::Earn(ClanRecord& clan, ClanMemberInstance& member, int32_t exp) const {
    ClanInstance& info = *clan.Info;
    const ClanInfo::LevelData* level = InfoManager::ClanInfo().GetClanLevelData(info.ClanLevel);
    // The week's limit holds for the clan only. With a limit of 1000 and 950 reached, 120 earned
    // adds 50 to the clan and the full 120 to the member. Past the limit, or without a level in
    // the table, the clan gets 0.
    int32_t counted = std::min(exp, std::max(0, (level ? level->MaxWeekExp : 0) - info.WeekExp));
    info.WeekExp += counted;
    info.TotalExp += counted;
    member.WeekExp += exp;
    // BuffTotalExp goes along to the next clan through KeepFormer, while ClanBuffTotalExp starts
    // anew there.
    member.BuffTotalExp += exp;
    member.ClanBuffTotalExp += exp;
}

void Clans::TakeGains(Peer& peer, const Grant& grant) const {
    if (peer.Account().Clan->ClanId == 0) return;
    ClanRecord& clan = Of(peer.Account());
    // Must come before Earn: experience added to a week that is already over would be wiped by the
    // reset.
    BeginDay(clan);
    if (grant.ClanExp() > 0) {
        ClanMemberInstance& member = MemberOf(peer.Account());
        // Earned first, so that the message below carries the new totals. It is pushed apart from
        // the answer to the request.
        Earn(clan, member, grant.ClanExp());
        ResponseClanChangeExp change;
        change.BuffTotalExp = member.BuffTotalExp;
        change.WeekExp = member.WeekExp;
        change.ClanId = clan.Info->ClanId;
        change.ClanTotalExp = clan.Info->TotalExp;
        change.ClanWeekExp = clan.Info->WeekExp;
        peer.Push(change);
    }
    if (grant.ClanGold() > 0) {
        clan.Info->ClanGold += grant.ClanGold();
        ResponseClanChangeProperty change;
        change.ClanPropertyType = ClanPropertyType::ClanGold;
        change.AddCount = grant.ClanGold();
        change.Clan = clan.Info;
        peer.Push(change);
    }
}

// The clan's own buffs work from the day after that of joining on.
void Clans::RefreshBonuses(PlayerAccount& account) const {
    PlayerInstance::ClanBuffSlots clanSlots(Present), mySlots(Present);
    if (account.Clan->ClanId == 0) {
        // Empty lists take away the bonuses of a former clan. The player's own slots stay in the
        // account but do not work without a clan.
        account.Player->RefreshPlayerBuffs({}, {}, clanSlots, mySlots, _now);
        return;
    }
    const ClanRecord& clan = Of(account);
    for (const auto& [id, slot] : account.Clan->Slots) mySlots.push_back(slot);
    // The player's own slots were added above without this condition, so they work from the first
    // day.
    if (!CommonDataTypeExtension::IsSameDay(MemberOf(account).UpdateDate, _now)) {
        for (const auto& [id, slot] : clan.Slots) clanSlots.push_back(slot);
    }
    account.Player->RefreshPlayerBuffs(clan.Buffs, account.Clan->Buffs, clanSlots, mySlots, _now);
}

// There are some from the day after that of joining on.
Array<int32_t> Clans::MissionsFor(const PlayerAccount& account) const {
    if (account.Clan->ClanId == 0 || CommonDataTypeExtension::IsSameDay(MemberOf(account).UpdateDate, _now))
        return {};
    // Goes by WeekLevel, not ClanLevel, so the missions stay the same when the clan is raised
    // during the week.
    const ClanInfo::LevelData* level = InfoManager::ClanInfo().GetClanLevelData(Of(account).Info->WeekLevel);
    return level ? level->WeeklyQuests : Array<int32_t>();
}

void Clans::RenewMissions(PlayerAccount& account) const {
    Missions(account, _now).SetClans(MissionsFor(account));
}

void Clans::TellMissions(Peer& peer) const {
    RenewMissions(peer.Account());
    ResponseClanGetQuestList page;
    for (const auto& quest : Missions(peer.Account(), _now).Get(QuestInfo::QuestCategory::ClanQuest))
        page.QuestList.push_back(quest);
    peer.Push(page);  // a first page that is not the last one takes the place of all before
    // The second page is empty and only marks the end, so a player without missions is also sent a
    // complete list.
    page.QuestList.clear();
    page.IsEndPage = true;
    peer.Push(page);
}

void Clans::Note(ClanRecord& clan, uint32_t playerId, ClanMemoInstance::MemoType type,
                 const std::string& text) {
    ClanMemo memo;
    memo.Id = _accounts.NextSeq();
    memo.PlayerId = playerId;
    memo.Type = type;
    // The name is stored with the memo, which stays readable after the player has gone. An unknown
    // id leaves it empty.
    if (const std::string* name = _accounts.FindName(playerId)) memo.PlayerName = *name;
    memo.Text = text;
    memo.Date = _now;
    clan.Memos.push_back(memo);
    // One goes for each one added beyond the limit, so removing a single memo is enough: the 101st
    // pushes out the first.
    if (clan.Memos.size() > MostMemos) clan.Memos.erase(clan.Memos.begin());
}

ClanHelps Clans::HelpsOf(ClanRecord& clan) const { return {_accounts, clan, _now}; }

void Clans::Raise(ClanRecord& clan) const {
    const ClanInfo::LevelData* next = InfoManager::ClanInfo().GetClanLevelData(clan.Info->ClanLevel + 1);
    if (!next) throw Refusal{ResultCode::ClanLevelError};
    bool isReady = clan.Info->TotalExp >= next->NeedTotalExp;
    // Every condition is measured against the gold spent so far. The price of this level is not
    // yet part of that sum.
    for (const auto& condition : next->Conditions)
        isReady = isReady && clan.Info->SumUseGold >= static_cast<uint64_t>(condition.ConditionValue);
    if (!isReady) throw Refusal{ResultCode::ClanNotPossibleConditions};
    // Throws when the gold is short, and so stands before the level changes.
    PayGold(clan, next->NeedClanGold);
    clan.Info->ClanLevel = next->Level;
}

void Clans::RaiseManagement(ClanRecord& clan) const {
    ClanInstance& info = *clan.Info;
    // Management may catch up with the clan's level but not pass it: with both at 4, the clan has
    // to reach 5 first.
    if (info.BuffManageLevel >= info.ClanLevel) throw Refusal{ResultCode::ClanBuffManageLevelError};
    PayGold(clan, InfoManager::ClanInfo().GetClanBuffManageLevelUpPrice(info.BuffManageLevel + 1));
    info.BuffManageLevel++;
}

// Either both sums change or neither does. SumUseGold grows by what is spent, and Raise later asks
// for it.
void Clans::PayGold(ClanRecord& clan, int32_t count) const {
    if (clan.Info->ClanGold < count) throw Refusal{ResultCode::ClanNotEnoughClanGold};
    clan.Info->ClanGold -= count;
    clan.Info->SumUseGold += static_cast<uint64_t>(count);
}

}  // namespace vyr
