/*
 * Plays the computer's part in clans: its neighbours answer letters, ask to join, write memos,
 * study and leave now and then. AnswerLetters deals with applications and invitations that have
 * lain long enough, while LiveOn does the work of the days passed for a clan with at least one
 * player in it. Players who have been here lately and hold the right come first: the neighbours
 * give them time to answer applications and leave the choice of studies to them. What looks random
 * comes from Chance, which gives the same number for the same clan day and id.
 */
#include "server/clan/ClanNeighbours.h"

#include "data/tables/ConstantInfo.h"
#include "server/account/Grant.h"
#include "server/clan/ClanBuffs.h"
#include "server/clan/ClanHelps.h"
#include "server/clan/Neighbours.h"

namespace vyr {

namespace {

using Entry = ClanInstance::ClanState;
using BuffType = ClanBuffInfo::ClanBuffType;

constexpr double MinutesBetweenLooks = 30, MinutesOfADay = 24 * 60;
constexpr int32_t AskersOfADay = 3;
constexpr size_t SeatsForFriends = 3;  // of the players
constexpr int32_t DaysUntilAway = 7;
constexpr int32_t DaysBetweenMemos = 3, DaysToStay = 40;  // of one neighbour, on the average

// What is refused may go another day.
template <class Act>
void TryTo(Act act) {
    // A refusal ends only the step that is wrapped, and the caller goes on with the next. Other
    // exceptions pass through.
    try {
        act();
    } catch (const Refusal&) {
    }
}

}  // namespace

bool ClanNeighbours::IsNeighbour(uint32_t playerId) const { return Neighbours::IsOne(_accounts, playerId); }

bool ClanNeighbours::HasPlayers(const ClanRecord& clan) const {
    return std::ranges::any_of(clan.Members,
                               [&](const auto& member) { return !IsNeighbour(member.second->PlayerId); });
}

// After a login at noon on a Monday, a player counts as here until just before noon on the next
// Monday. Neighbours never count.
bool ClanNeighbours::IsPlayerHere(const ClanMemberInstance& member) const {
    return !IsNeighbour(member.PlayerId) && member.LatestLogin.AddDays(DaysUntilAway) > _now;
}

uint32_t ClanNeighbours::LeaderOf(const ClanRecord& clan) const {
    for (const auto& [id, member] : clan.Members) {
        if (member->MemberType == ClanMember::Master) return member->PlayerId;
    }
    return 0;
}

// Also in place of a player who stays away.
bool ClanNeighbours::IsLedByNeighbour(const ClanRecord& clan) const {
    // Without a master LeaderOf gives 0, no member is found, and the clan does not count as led by
    // a neighbour.
    const auto* leader = clan.Members.Find(int64_t{LeaderOf(clan)});
    return leader && !IsPlayerHere(**leader);
}

// A player who has been away for a week no longer holds the neighbours up, whatever his rank.
bool ClanNeighbours::HasPlayerWhoMay(const ClanRecord& clan, ClanPermission permission) const {
    return std::ranges::any_of(clan.Members, [&](const auto& member) {
        return IsPlayerHere(*member.second) &&
               ClanInstance::HasPermission(member.second->MemberType, permission);
    });
}

// Players who may accept others have a day for it.
double ClanNeighbours::MinutesToAnswer(const ClanRecord& clan) const {
    return HasPlayerWhoMay(clan, ClanPermission::AcceptJoin) ? MinutesOfADay : MinutesBetweenLooks;
}

bool ClanNeighbours::HasRead(const ClanApplication& letter, double minutes) const {
    return letter.Date.AddMinutes(minutes) <= _now;
}

bool ClanNeighbours::IsOpenFor(const ClanRecord& clan, const PlayerAccount& account) const {
    return account.Clan->ClanId == 0 && !_clans.IsFull(clan) &&
           account.Player->Level() >= clan.Info->NeedLevel;
}

// The same every time on one day, and another for each of them.
int32_t ClanNeighbours::Chance(const ClanRecord& clan, uint32_t playerId) const {
    // On day 1, id 1 gives 7919 + 104729 = 112648. The unsigned arithmetic may wrap without harm,
    // and the remainder lies between 0 and 1000002, so it fits and is never negative, as its use
    // as an index requires.
    auto day = static_cast<uint32_t>((clan.Day.Date() - DateTime(2024, 1, 1)).Days());
    return static_cast<int32_t>((day * 7919 + playerId * 104729) % 1000003);
}

// ---- letters ----

void ClanNeighbours::AnswerLetters(ClanRecord& clan) {
    _clans.BeginDay(clan);
    if (IsLedByNeighbour(clan)) {
        double minutes = MinutesToAnswer(clan);
        // A copy, because the clan's own list changes while the letters are answered. For the same
        // reason each one is removed by its Seq.
        std::vector<ClanApplication> letters(clan.Applications.begin(), clan.Applications.end());
        std::erase_if(letters, [&](const ClanApplication& letter) { return !HasRead(letter, minutes); });
        for (const ClanApplication& letter : letters) {
            // Removed whatever the answer will be: a letter that cannot be accepted disappears
            // without a reply.
            std::erase_if(clan.Applications.Make(),
                          [&](const ClanApplication& one) { return one.Seq == letter.Seq; });
            auto account = _accounts.FindOther(letter.PlayerId, _now);
            // Tested for each letter anew, since the one accepted before may have taken the last
            // place.
            if (account && IsOpenFor(clan, *account)) _clans.Accept(clan, *account);
        }
    }
    // Invitations are answered whoever leads the clan, as here the neighbour himself decides.
    for (uint32_t id : Neighbours::Ids(_accounts)) {
        PlayerAccount& account = *_accounts.Get(id, _now);
        bool isInvited = std::ranges::any_of(account.Clan->Invitations, [&](const ClanApplication& letter) {
            return letter.PlayerId == clan.Info->ClanId && HasRead(letter, MinutesBetweenLooks);
        });
        if (isInvited && IsOpenFor(clan, account)) _clans.Enter(clan, account);
    }
}

void ClanNeighbours::AnswerPlayer(PlayerAccount& account) {
    for (const auto& clan : _accounts.Clans().Values()) {
        bool hasAsked =
            std::ranges::count(clan->Applications, account.Player->Id, &ClanApplication::PlayerId);
        if (hasAsked) AnswerLetters(*clan);
    }
}

// ---- day by day ----

void ClanNeighbours::LiveOn(ClanRecord& clan, int32_t days) {
    if (!HasPlayers(clan)) return;
    if (IsLedByNeighbour(clan)) {
        // Wrapped on its own, so that a refusal does not keep the clan from its research.
        TryTo([&] { _clans.Raise(clan); });
        Research(clan);
    }
    // Comes before the asking, so that places given up can be filled again in the same call.
    LeaveSometimes(clan);
    // Missed days are made up only in part: 2 days give 6 tries, 10 days give no more than 9.
    for (int32_t i = 0; i < std::min(days, DaysBetweenMemos) * AskersOfADay; i++) AskToJoin(clan);
    Write(clan);
}

// Each day somebody else comes first.
std::shared_ptr<PlayerAccount> ClanNeighbours::FindFree(const ClanRecord& clan) {
    std::vector<uint32_t> ids = Neighbours::Ids(_accounts);
    // With 10 ids and a chance of 57 the search begins at index 7 and goes round. An empty list
    // has to be left out, as the remainder would divide by 0.
    if (!ids.empty())
        std::ranges::rotate(ids, ids.begin() + Chance(clan, clan.Info->ClanId) % std::ssize(ids));
    for (uint32_t id : ids) {
        auto account = _accounts.Get(id, _now);
        // A neighbour who waits for an answer from some clan, this one or another, does not ask
        // again.
        bool isWaiting = std::ranges::any_of(_accounts.Clans(), [&](const auto& clan) {
            return std::ranges::count(clan.second->Applications, id, &ClanApplication::PlayerId) > 0;
        });
        if (IsOpenFor(clan, *account) && !isWaiting && _clans.IsStranger(clan, id)) return account;
    }
    // When none of the present neighbours fits, one more is settled. An id of 0 means that this
    // was not possible.
    uint32_t id = Neighbours::SettleOneMore(_accounts, clan.Info->NeedLevel, _now);
    return id ? _accounts.Get(id, _now) : nullptr;
}

void ClanNeighbours::AskToJoin(ClanRecord& clan) {
    bool isAsked = clan.Info->State == Entry::Public || clan.Info->State == Entry::Private;
    // Neighbours leave room for three friends and for everybody whose application still waits.
    if (!isAsked || _clans.IsFull(clan, SeatsForFriends + clan.Applications.size()) ||
        clan.Applications.size() >= static_cast<size_t>(ConstantInfo::Clan.MaxJoinRequestCount))
        return;
    std::shared_ptr<PlayerAccount> account = FindFree(clan);
    if (!account || !IsOpenFor(clan, *account)) return;
    // A public clan is entered at once; a private one gets an application, which AnswerLetters or
    // a player answers later.
    if (clan.Info->State == Entry::Public) return _clans.Enter(clan, *account);
    std::vector<std::string> greetings = Neighbours::ReadLines("clan", "Greeting");
    auto chance = static_cast<size_t>(Chance(clan, account->Player->Id));
    clan.Applications.push_back(_clans.WriteLetter(
        account->Player->Id, greetings.empty() ? "" : greetings[chance % greetings.size()]));
}

void ClanNeighbours::Write(ClanRecord& clan) {
    std::vector<std::string> memos = Neighbours::ReadLines("clan", "Memo");
    for (const auto& member : clan.Members.Values()) {
        int32_t chance = Chance(clan, member->PlayerId);
        // The same number decides whether and what: 57 can be divided by 3, so the neighbour
        // writes, and of 4 memos he takes the one at index 57 % 4 = 1.
        if (IsNeighbour(member->PlayerId) && chance % DaysBetweenMemos == 0 && !memos.empty())
            _clans.Note(clan, member->PlayerId, ClanMemoInstance::MemoType::Normal,
                        memos[static_cast<size_t>(chance) % memos.size()]);
    }
}

// Where a player may do it, he decides.
void ClanNeighbours::Research(ClanRecord& clan) {
    if (HasPlayerWhoMay(clan, ClanPermission::ClanBuffLevelUp)) return;
    uint32_t leaderId = LeaderOf(clan);
    std::shared_ptr<PlayerAccount> leader = _accounts.FindOther(leaderId, _now);
    if (!leader) return;
    ClanBuffs buffs(_clans, clan, *leader, BuffType::ClanBuff, _now);
    // Studies whose time is over are finished before anything else, so that their new level counts
    // for the slots and for the next start below. No rubies are needed, as nothing is cut short.
    for (const auto& [classId, study] : clan.Buffs) {
        if (!study->IsStartedLevelUp() || study->IsPlayingLevelUp(_now)) continue;
        buffs.Finish(classId, 0);
        buffs.Helps().NoteFinished(leaderId, classId);
    }
    UseBonuses(clan, buffs);
    for (const auto& [id, info] : InfoManager::ClanBuffInfos()) {
        if (info->ClanBuff != BuffType::ClanBuff || !info->IsActivate) continue;
        const auto* study = clan.Buffs.Find(info->ClassId);
        // A buff not yet studied begins at level 1. Each active one is tried, and a refusal, for
        // want of gold for example, only passes on to the next.
        int32_t next = study ? (*study)->Level + 1 : 1;
        TryTo([&] { buffs.Start(info->ClassId, static_cast<uint8_t>(next)); });
    }
    TryTo([&] { _clans.RaiseManagement(clan); });
}

// What works goes on, and free slots get what has been studied.
void ClanNeighbours::UseBonuses(ClanRecord& clan, ClanBuffs& buffs) {
    // Reads the slots anew at each call, so a buff just put into one slot is not chosen for the
    // next.
    auto isUsed = [&](int32_t classId) {
        return std::ranges::any_of(clan.Slots, [&](const auto& slot) {
            return slot.second->GetActivateBuffClassId(_now) == classId;
        });
    };
    for (const auto& [slotId, place] : InfoManager::ClanInfo().ClanBuffSlot.Slots) {
        if (clan.Info->BuffManageLevel < place.NeedBuffManageLevel) continue;
        const auto* slot = clan.Slots.Find(slotId);
        int32_t chosen = slot ? (*slot)->GetActivateBuffClassId(_now) : 0;
        for (const auto& [classId, study] : clan.Buffs) {
            // The first studied buff that is not in use wins, and a slot that still works keeps
            // its own.
            if (chosen == 0 && study->Level > 0 && !isUsed(classId)) chosen = classId;
        }
        // Activating what already works is intended: it gives the slot one more day.
        if (chosen != 0) TryTo([&] { buffs.Activate(slotId, chosen); });
    }
}

// Those who lead stay.
void ClanNeighbours::LeaveSometimes(ClanRecord& clan) {
    for (const auto& member : clan.Members.Values()) {
        // Each neighbour below submaster leaves on about one day in 40.
        if (!IsNeighbour(member->PlayerId) || member->MemberType >= ClanMember::SubMaster ||
            Chance(clan, member->PlayerId) % DaysToStay != 0)
            continue;
        // The memo is written first, while he is still a member.
        _clans.Note(clan, member->PlayerId, ClanMemoInstance::MemoType::Left);
        _clans.Leave(clan, member->PlayerId);
    }
}

}  // namespace vyr
