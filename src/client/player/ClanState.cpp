// The clan's own records and buffs. Members, helps and donations of others are fetched in ClanFetches.cpp.
#include "client/player/ClanState.h"

#include "client/Ask.h"
#include "client/ClientHost.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/ClanRules.h"
#include "core/common/CommonDataTypeExtension.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/WebPacketResult.h"
#include "data/load/InfoManager.h"
#include "data/records/ClanInstances.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "net/packets/ClanPackets.h"
#include "net/web/ClanMessages.h"

namespace vyr {

using BuffType = ClanBuffInfo::ClanBuffType;

// Without knowing the clan the game cannot go on.
static void TellLostClan() {
    // The restart is the popup's action, so the game goes on until the player answers.
    ClientHost::Get().ShowCommonPopup("", LanguageManager::GetText(LanguageKey::CheckNetwork),
                                      [] { ClientHost::Get().RestartGame(); });
}

bool ClanState::IsUsableClan() const {
    // UseClan is shared by all and set when the server's open contents arrive. The level itself is
    // enough: a player exactly at ClanNeedPlayerLevel may use the clan.
    return ClanInstance::UseClan && PlayerOf(this).Level() >= ConstantInfo::Clan.ClanNeedPlayerLevel;
}

// ---- the clan ----

void ClanState::SetPlayerClan(std::shared_ptr<ClanInstance> clan) {
    PlayerClan = std::move(clan);
    PlayerNews::Note(PlayerPart::Clan);
    // Joining only drops the invitations. All that follows is for leaving.
    if (PlayerClan) return ClearClanInviteList();
    PlayerOf(this).ClanQuestList.Clear();
    ClearClanJoinRequestList();
    ClearClanBuffList();
    ClearClanBuffSlotList();
    ClearClanMemberBuffSlotList();
    MakeClanDonationDue();  // another clan has other donors
    // Comes after the buff and slot lists are emptied, or the clan's buffs would be counted once
    // more. With no clan, the early return for an unknown member does not apply.
    RefreshClanBuffs();
    ClearClanMemberHelpRequestList(true);
    UpdateClanHelp(nullptr);  // another clan can be asked at once
    UpdateMyHelp(nullptr);
    // Set last, since RefreshClanBuffs has just written its own time here. With the present moment
    // in it, IsClanBuffDue is true at once for the next clan.
    _clanBuffSlotRefreshTime = InfoManager::Now();
}

void ClanState::SetPlayerClanMemberMine(std::shared_ptr<ClanMemberInstance> member) {
    PlayerClanMemberMine = std::move(member);
    PlayerNews::Note(PlayerPart::Clan);
}

void ClanState::SetClanMemberList(const Sequence<std::shared_ptr<ClanMemberInstance>>& members) {
    // The new list replaces the old one, so members who have left do not linger. A player given
    // twice is held once, as the key is PlayerId.
    ClanMemberList.Clear();
    for (const auto& member : members) UpdateClanMember(member);
}

std::shared_ptr<ClanMemberInstance> ClanState::GetClanMember(uint32_t playerId) const {
    const auto* member = ClanMemberList.Find(playerId);
    return member ? *member : nullptr;
}

void ClanState::UpdateClanMember(std::shared_ptr<ClanMemberInstance> member) {
    ClanMemberList.Set(member->PlayerId, member);
    PlayerNews::Note(PlayerPart::Clan);
}

// ---- buffs ----

void ClanState::UpdateClanBuff(std::shared_ptr<ClanBuffInstance> buff) {
    ClanBuffList.Set(buff->ClanBuffClassId, buff);
}

void ClanState::UpdateClanMemberBuff(std::shared_ptr<ClanBuffInstance> buff) {
    ClanMemberBuffList.Set(buff->ClanBuffClassId, buff);
}

void ClanState::UpdateClanBuffSlot(std::shared_ptr<ClanBuffSlotInstance> slot) {
    ClanBuffSlotList.Set(slot->SlotId, slot);
}

void ClanState::UpdateClanMemberBuffSlot(std::shared_ptr<ClanBuffSlotInstance> slot) {
    ClanMemberBuffSlotList.Set(slot->SlotId, slot);
}

// On the day on which a player joins, only the player's own buffs count.
void ClanState::RefreshClanBuffs() {
    if (PlayerClan && !PlayerClanMemberMine) return;  // not known yet
    DateTime now = InfoManager::Now();
    // The member record is known here because of the return above. If its UpdateDate falls on the
    // same day as now, clanSlots stays empty and the clan's slots add nothing; from the next day
    // on they count.
    bool hasClanBuffs =
        PlayerClan && !CommonDataTypeExtension::IsSameDay(PlayerClanMemberMine->UpdateDate, now);
    PlayerInstance::ClanBuffSlots clanSlots;
    if (hasClanBuffs) clanSlots = ClanBuffSlotList.Values();
    // The time returned is kept as the moment of the next change. DropEndedBuffs and IsClanBuffDue
    // both compare against it.
    _clanBuffSlotRefreshTime = PlayerOf(this).RefreshPlayerBuffs(ClanBuffList, ClanMemberBuffList, clanSlots,
                                                                 ClanMemberBuffSlotList.Values(), now);
    PlayerNews::Note(PlayerPart::Clan);
}

void ClanState::DropEndedBuffs() {
    // Recalculates only when buffs are running and the noted time has been reached, so it costs
    // little to call often.
    bool hasBuffs = !PlayerOf(this).GetPlayerBuffs().empty();
    if (hasBuffs && InfoManager::Now() >= _clanBuffSlotRefreshTime) RefreshClanBuffs();
}

// ---- invitations, requests, helps, donations ----

void ClanState::AddClanInviteInstance(std::shared_ptr<ClanInviteInstance> invite) {
    // TryAdd tells whether the entry was new, so a repeated invitation makes no news.
    if (ClanInviteList.TryAdd(invite->Seq, invite)) PlayerNews::Note(PlayerPart::ClanCalls);
}

void ClanState::RemoveClanInviteInstance(uint32_t seq) {
    // A Seq that is not held changes nothing and makes no news.
    if (ClanInviteList.Remove(seq)) PlayerNews::Note(PlayerPart::ClanCalls);
}

void ClanState::ClearClanInviteList() {
    ClanInviteList.Clear();
    PlayerNews::Note(PlayerPart::ClanCalls);
}

void ClanState::AddClanJoinRequestList(std::shared_ptr<ClanRequestInstance> request) {
    if (ClanJoinRequestList.TryAdd(request->Seq, request)) PlayerNews::Note(PlayerPart::ClanCalls);
}

void ClanState::RemoveClanJoinRequestListBySeq(uint32_t seq) {
    if (ClanJoinRequestList.Remove(seq)) PlayerNews::Note(PlayerPart::ClanCalls);
}

void ClanState::ClearClanJoinRequestList() {
    ClanJoinRequestList.Clear();
    PlayerNews::Note(PlayerPart::ClanCalls);
}

void ClanState::ClearClanMemberHelpRequestList(bool resetHelpVer) {
    ClanMemberHelpRequestList.clear();
    // With -1 the next help request names no version already read. Leaving a clan needs this, as
    // the version belongs to that clan's list.
    if (resetHelpVer) ClanLastHelpVer = -1;
    PlayerNews::Note(PlayerPart::ClanCalls);
}

void ClanState::AddClanMemberMyHelpRecordList(
    const Sequence<std::shared_ptr<ClanMemberHelpRecordInstance>>& records) {
    // Replaces all the records in spite of the name, so calling it again with the same answer does
    // not double them.
    ClanMemberMyHelpRecordList.assign(records.begin(), records.end());
    PlayerNews::Note(PlayerPart::ClanCalls);
}

void ClanState::AddClanDonationList(std::shared_ptr<ClanDonationInstance> donation) {
    // Appends without looking for duplicates, so a full list must be preceded by
    // ClearClanDonationList.
    ClanDonationList.push_back(std::move(donation));
    PlayerNews::Note(PlayerPart::ClanDonations);
}

void ClanState::ClearClanDonationList(int32_t lastCheckVer) {
    // The list and its version change together: a version kept without its list would make the
    // next answer look already read.
    ClanDonationList.clear();
    ClanDonationLastCheckVer = lastCheckVer;
    PlayerNews::Note(PlayerPart::ClanDonations);
}

void ClanState::MakeClanDonationDue() {
    ClearClanDonationList(-1);
    // Set back by the whole delay: at 12:00:00 it becomes 11:59:00, so the 60 seconds have already
    // passed.
    _lastClanDonationUpdateTime = InfoManager::Now().AddSeconds(-RefreshClanDonationDelaySeconds);
}

// ---- fetches ----

void ClanState::RefreshPlayerClan(std::function<void(bool)> end, bool isRefreshMember, bool isForce) {
    // An empty end is replaced once here, so every path below can call it without a test.
    if (!end) end = [](bool) {};
    // True also means that nothing had to be asked: clans are not usable yet, or the clan is known
    // and the call is not forced.
    if (!IsUsableClan() || (PlayerClan && !isForce)) return end(true);
    Ask(
        RequestClanGetMine(),
        [=](const ResponseClanGetMine& answer) {
            // The end action is handed on to the member fetch, so it runs once, after the members.
            // That fetch reads PlayerClan and not this answer; without one it ends with true and
            // asks nothing.
            if (isRefreshMember && answer.Clan && MyPlayer())
                MyPlayer()->RefreshPlayerClanMemberList(end, true);
            else
                end(true);
        },
        [=](ResultCode) {
            TellLostClan();
            end(false);
        });
}

void ClanState::RefreshPlayerClanMemberList(std::function<void(bool)> end, bool isIgnoreLastTime) {
    if (!end) end = [](bool) {};
    bool isDue = isIgnoreLastTime || IsDue(_lastClanMemberListUpdateTime, RefreshClanMemberListDelaySeconds);
    if (!PlayerClan || !IsUsableClan() || !isDue) return end(true);
    // Noted before asking, so calls within the next 10 seconds do not ask again unless they ignore
    // the time.
    _lastClanMemberListUpdateTime = InfoManager::Now();
    WebRequestClanGetMemberList order;
    order.ClanId = PlayerClan->ClanId;
    // Shared by a refused request and an empty member list. The popup that restarts the game
    // appears only if ClanRules has not dealt with the error itself.
    auto fail = [=](int32_t error) {
        if (!ClanRules::IsForceClanWebErrorProcessing(error)) TellLostClan();
        end(false);
    };
    Ask(
        order,
        [=](const WebResponseClanGetMemberList& answer) {
            // A clan has at least one member, unless it is gone.
            if (answer.MemberList.empty()) return fail(static_cast<int32_t>(WebPacketResult::ClanRemoved));
            // The player may be gone by the time the answer comes; the end action runs all the
            // same.
            if (ClientPlayerInstance* player = MyPlayer()) {
                player->SetClanMemberList(answer.MemberList);
                // Needs the list set just before, as GetClanMember looks there. If the player is
                // not in it, the earlier member record stays.
                if (auto mine = player->GetClanMember(player->Id)) player->SetPlayerClanMemberMine(mine);
            }
            end(true);
        },
        fail);
}

// While the running buffs last, they are asked for only now and then.
bool ClanState::IsClanBuffDue(BuffType type) const {
    // The clan's and the player's own buffs have separate times, so fetching one kind does not
    // delay the other.
    DateTime last = type == BuffType::ClanBuff ? _lastClanBuffUpdateTime : _lastClanMemberBuffUpdateTime;
    return InfoManager::Now() >= _clanBuffSlotRefreshTime || IsDue(last, RefreshClanBuffDelaySeconds);
}

void ClanState::NoteClanBuffs(BuffType type) {
    (type == BuffType::ClanBuff ? _lastClanBuffUpdateTime : _lastClanMemberBuffUpdateTime) =
        InfoManager::Now();
}

void ClanState::RefreshClanBuffGetMine(BuffType type, Action end, ErrorAction error, bool isIgnoreLastTime) {
    if (!end) end = [] {};
    if (!PlayerClan || !IsUsableClan() || !(isIgnoreLastTime || IsClanBuffDue(type))) return end();
    RequestClanBuffGetMine order;
    order.MyClanId = PlayerClan->ClanId;
    order.ClanBuffType = type;
    // On failure a given error action runs alone, without end. Only when there is none does
    // ShowRefusal get the code together with end.
    Ask(
        order,
        [=](const ResponseClanBuffGetMine&) {
            // Noted when the answer comes, not when asking, so after a failure the buffs are still
            // due.
            if (MyPlayer()) MyPlayer()->NoteClanBuffs(type);
            end();
        },
        [=](ResultCode code) { error ? error(code) : ShowRefusal(code, end); });
}

}  // namespace vyr
