/*
 * Keeps the clans in the account store and the link each member's account has to its clan. A
 * request finds its clan through At, Of or Check, which throw a Refusal instead of returning
 * nothing. Enter and Leave change the clan's member list and the account's ClanId together, then
 * call Refresh. Refresh copies the members' current data into the clan and starts its new day or
 * week, so the counters are only up to date after it has run.
 */
#include "server/Clans.h"

#include "core/common/CommonDataTypeExtension.h"
#include "server/Grant.h"

namespace vyr {

namespace {

constexpr size_t MostMemos = 100;

DateTime MondayOf(DateTime date) {
    // A day numbered 1 goes back (1 + 6) % 7 = 0 days and one numbered 0 goes back 6, so the day
    // numbered 0 closes a week.
    return date.Date().AddDays(-((static_cast<int32_t>(date.DayOfWeek()) + 6) % 7));
}

}  // namespace

ClanRecord& Clans::Found(const ClanInstance& wanted, PlayerAccount& founder) {
    if (founder.Clan->ClanId != 0) throw Refusal{ResultCode::ClanAlreadyJoined};
    for (const auto& [id, clan] : _accounts.Clans()) {
        if (clan->Info->Name.OrEmpty() == wanted.Name.OrEmpty())
            throw Refusal{ResultCode::ClanNameDuplicated};
    }
    auto clan = std::make_shared<ClanRecord>();
    clan->Info = std::make_shared<ClanInstance>(wanted);
    clan->Info->ClanId = _accounts.NextSeq();
    // Levels start at 1 whatever the wanted instance says; that instance itself is only copied.
    clan->Info->ClanLevel = clan->Info->BuffManageLevel = clan->Info->WeekLevel = 1;
    // Must be set before Enter: its Refresh compares this day with now and would otherwise begin a
    // new day for the clan.
    clan->Day = _now;
    ClanRecord& placed = *_accounts.Clans().Add(clan->Info->ClanId, clan);
    Enter(placed, founder, ClanMember::Master);
    return placed;
}

ClanRecord& Clans::At(uint32_t clanId) const {
    const auto* clan = _accounts.Clans().Find(int64_t{clanId});
    if (!clan) throw Refusal{ResultCode::ClanNotFound};
    return **clan;
}

ClanRecord& Clans::Of(const PlayerAccount& account) const {
    if (account.Clan->ClanId == 0) throw Refusal{ResultCode::ClanNotMember};
    return At(account.Clan->ClanId);
}

ClanMemberInstance& Clans::MemberOf(const PlayerAccount& account) const {
    const auto* member = Of(account).Members.Find(int64_t{account.Player->Id});
    if (!member) throw Refusal{ResultCode::ClanNotMember};
    return **member;
}

ClanRecord& Clans::Check(const PlayerAccount& account, uint32_t clanId, ClanPermission permission) const {
    // With id 0 from a player without a clan this passes, but MemberOf below then refuses.
    if (account.Clan->ClanId != clanId) throw Refusal{ResultCode::ClanMismatch};
    if (!ClanInstance::HasPermission(MemberOf(account).MemberType, permission))
        throw Refusal{ResultCode::ClanHasNoPermission};
    return Of(account);
}

void Clans::Enter(ClanRecord& clan, PlayerAccount& account, ClanMember rank) {
    if (account.Clan->ClanId != 0) throw Refusal{ResultCode::ClanAlreadyJoined};
    // A level without data sets no limit. With a limit of 30, the 30th member gets in and the next
    // is refused.
    const ClanInfo::LevelData* level = InfoManager::ClanInfo().GetClanLevelData(clan.Info->ClanLevel);
    if (level && clan.Members.size() >= static_cast<size_t>(level->MaxMemberCount))
        throw Refusal{ResultCode::ClanMemberFull};
    auto member = std::make_shared<ClanMemberInstance>();
    member->PlayerId = account.Player->Id;
    member->MemberType = rank;
    member->BuffManageLevel = 1;
    member->UpdateDate = _now;
    clan.Members.Set(account.Player->Id, member);
    account.Clan->ClanId = clan.Info->ClanId;
    account.Clan->Invitations.clear();
    // Only this clan's applications are searched. One left at another clan meets the first check
    // here if it is accepted later.
    std::erase_if(clan.Applications.Make(),
                  [&](const ClanApplication& one) { return one.PlayerId == account.Player->Id; });
    Refresh(clan);
    Note(clan, account.Player->Id, ClanMemoInstance::MemoType::Join);
}

void Clans::Leave(ClanRecord& clan, uint32_t playerId) {
    const auto* member = clan.Members.Find(int64_t{playerId});
    if (!member) throw Refusal{ResultCode::ClanNotMember};
    // Read before Remove, because member points into the dictionary.
    bool isMaster = (*member)->MemberType == ClanMember::Master;
    clan.Members.Remove(playerId);
    // Without an account only the membership goes.
    if (auto account = _accounts.Get(playerId, _now)) account->Clan->ClanId = 0;
    if (clan.Members.empty()) {
        _accounts.Clans().Remove(int64_t{clan.Info->ClanId});
        // The record may be gone with its entry, so clan must not be touched from here on, nor by
        // the caller.
        return;
    }
    if (isMaster) {  // the next in rank leads
        // The list can't be empty here. Among equals in the highest rank the first one found is
        // taken.
        auto next = std::ranges::max(clan.Members.Values(), {},
                                     [](const auto& one) { return one->MemberType.Get(); });
        next->MemberType = ClanMember::Master;
    }
    Refresh(clan);
}

void Clans::Refresh(ClanRecord& clan) const {
    for (const auto& [id, member] : clan.Members) {
        auto account = _accounts.Get(member->PlayerId, _now);
        // Members whose account isn't found keep what was last copied, and so do the deck values
        // of those without that deck.
        if (!account) continue;
        const PlayerInstance& player = *account->Player;
        member->PlayerName = player.Name;
        member->TotalExp = player.TotalExp;
        member->LeaderUnitClassId = player.LeaderUnitClassId;
        member->Outline = player.PlayerTitle->Outline;
        member->ChatBox = player.PlayerTitle->ChatBox;
        member->LatestLogin = player.DailyProperty->LoginDate;
        member->IsMyRoomOpen = account->Home->Property != nullptr;
        if (!account->FindDeck(DeckType::Normal_1)) continue;
        DailyStageInstance::BattlePower power = account->GetPower(DeckType::Normal_1);
        member->DeckAtk = power.Atk;
        member->DeckDef = power.Def;
    }
    clan.Info->MemberCount = static_cast<uint8_t>(clan.Members.size());
    if (CommonDataTypeExtension::IsSameDay(clan.Day, _now)) return;
    clan.Donations.clear();
    clan.DonationVersion++;
    // Worked out before Day moves on. From Friday to Saturday the Mondays are the same; from
    // Sunday to Monday, or after weeks without a call, they differ.
    bool isNewWeek = MondayOf(clan.Day) != MondayOf(_now);
    clan.Day = _now;
    for (const auto& [id, member] : clan.Members) {
        member->HelpMemberCnt = member->HelpClanCnt = 0;
        if (isNewWeek) member->WeekExp = member->WeekRewardStep = 0;
    }
    if (!isNewWeek) return;
    clan.Info->WeekExp = 0;
    // WeekLevel holds the level at the week's start, so a rise during the week counts from the
    // next one.
    clan.Info->WeekLevel = clan.Info->ClanLevel;
}

void Clans::Note(ClanRecord& clan, uint32_t playerId, ClanMemoInstance::MemoType type,
                 const std::string& text) {
    ClanMemo memo;
    memo.Id = _accounts.NextSeq();
    memo.PlayerId = playerId;
    memo.Type = type;
    // The name is copied into the memo, and stays empty when the id has none.
    if (const std::string* name = _accounts.FindName(playerId)) memo.PlayerName = *name;
    memo.Text = text;
    memo.Date = _now;
    clan.Memos.push_back(memo);
    // One goes for each that comes: the 101st memo pushes out the oldest.
    if (clan.Memos.size() > MostMemos) clan.Memos.erase(clan.Memos.begin());
}

void Clans::PayGold(ClanRecord& clan, int32_t count) const {
    // Spending exactly what is there is allowed: 500 from 500 leaves 0.
    if (clan.Info->ClanGold < count) throw Refusal{ResultCode::ClanNotEnoughClanGold};
    clan.Info->ClanGold -= count;
    clan.Info->SumUseGold += static_cast<uint64_t>(count);
}

}  // namespace vyr
