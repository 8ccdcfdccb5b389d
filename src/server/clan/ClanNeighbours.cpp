#include "server/clan/ClanNeighbours.h"

#include "core/common/XmlDataExtension.h"
#include "data/tables/ConstantInfo.h"
#include "server/account/Grant.h"
#include "server/clan/Neighbours.h"

namespace vyr {

namespace {

using Entry = ClanInstance::ClanState;

constexpr double MinutesBetweenLooks = 30, MinutesOfADay = 24 * 60;
constexpr int32_t AskersOfADay = 3;
constexpr int32_t DaysBetweenMemos = 3, DaysToStay = 40;  // of one neighbour, on the average

std::vector<std::string> ReadLines(const char* kind) {
    std::vector<std::string> lines;
    XCategory document = InfoManager::GetServerXmlCategory("clan");
    for (XElement line : document.Elements(kind)) lines.push_back(GetString(line, "Text"));
    return lines;
}

}  // namespace

bool ClanNeighbours::IsNeighbour(uint32_t playerId) const { return Neighbours::IsOne(_accounts, playerId); }

bool ClanNeighbours::HasPlayers(const ClanRecord& clan) const {
    return std::ranges::any_of(clan.Members,
                               [&](const auto& member) { return !IsNeighbour(member.second->PlayerId); });
}

bool ClanNeighbours::IsLedByNeighbour(const ClanRecord& clan) const {
    return std::ranges::any_of(clan.Members, [&](const auto& member) {
        return member.second->MemberType == ClanMember::Master && IsNeighbour(member.second->PlayerId);
    });
}

// Players who may accept others have a day for it.
double ClanNeighbours::MinutesToAnswer(const ClanRecord& clan) const {
    bool isPlayersMatter = std::ranges::any_of(clan.Members, [&](const auto& member) {
        return !IsNeighbour(member.second->PlayerId) &&
               ClanInstance::HasPermission(member.second->MemberType, ClanPermission::AcceptJoin);
    });
    return isPlayersMatter ? MinutesOfADay : MinutesBetweenLooks;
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
    auto day = static_cast<uint32_t>((clan.Day.Date() - DateTime(2024, 1, 1)).Days());
    return static_cast<int32_t>((day * 7919 + playerId * 104729) % 1000003);
}

// ---- letters ----

void ClanNeighbours::AnswerLetters(ClanRecord& clan) {
    _clans.BeginDay(clan);
    if (IsLedByNeighbour(clan)) {
        double minutes = MinutesToAnswer(clan);
        std::vector<ClanApplication> letters(clan.Applications.begin(), clan.Applications.end());
        std::erase_if(letters, [&](const ClanApplication& letter) { return !HasRead(letter, minutes); });
        for (const ClanApplication& letter : letters) {
            std::erase_if(clan.Applications.Make(),
                          [&](const ClanApplication& one) { return one.Seq == letter.Seq; });
            auto account = _accounts.Get(letter.PlayerId, _now);
            if (account && IsOpenFor(clan, *account)) _clans.Enter(clan, *account);
        }
    }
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
    if (IsLedByNeighbour(clan)) Raise(clan);
    LeaveSometimes(clan);
    for (int32_t i = 0; i < std::min(days, DaysBetweenMemos) * AskersOfADay; i++) AskToJoin(clan);
    Write(clan);
}

std::shared_ptr<PlayerAccount> ClanNeighbours::FindFree() {
    for (uint32_t id : Neighbours::Ids(_accounts)) {
        auto account = _accounts.Get(id, _now);
        bool isWaiting = std::ranges::any_of(_accounts.Clans(), [&](const auto& clan) {
            return std::ranges::count(clan.second->Applications, id, &ClanApplication::PlayerId) > 0;
        });
        if (account->Clan->ClanId == 0 && !isWaiting) return account;
    }
    uint32_t id = Neighbours::SettleOneMore(_accounts, _now);
    return id ? _accounts.Get(id, _now) : nullptr;
}

void ClanNeighbours::AskToJoin(ClanRecord& clan) {
    bool isAsked = clan.Info->State == Entry::Public || clan.Info->State == Entry::Private;
    if (!isAsked || _clans.IsFull(clan) ||
        clan.Applications.size() >= static_cast<size_t>(ConstantInfo::Clan.MaxJoinRequestCount))
        return;
    std::shared_ptr<PlayerAccount> account = FindFree();
    if (!account || !IsOpenFor(clan, *account)) return;
    if (clan.Info->State == Entry::Public) return _clans.Enter(clan, *account);
    std::vector<std::string> greetings = ReadLines("Greeting");
    auto chance = static_cast<size_t>(Chance(clan, account->Player->Id));
    clan.Applications.push_back(_clans.WriteLetter(
        account->Player->Id, greetings.empty() ? "" : greetings[chance % greetings.size()]));
}

void ClanNeighbours::Write(ClanRecord& clan) {
    std::vector<std::string> memos = ReadLines("Memo");
    for (const auto& member : clan.Members.Values()) {
        int32_t chance = Chance(clan, member->PlayerId);
        if (IsNeighbour(member->PlayerId) && chance % DaysBetweenMemos == 0 && !memos.empty())
            _clans.Note(clan, member->PlayerId, ClanMemoInstance::MemoType::Normal,
                        memos[static_cast<size_t>(chance) % memos.size()]);
    }
}

void ClanNeighbours::Raise(ClanRecord& clan) {
    try {
        _clans.Raise(clan);
    } catch (const Refusal&) {
        // another day
    }
}

// Those who lead stay.
void ClanNeighbours::LeaveSometimes(ClanRecord& clan) {
    for (const auto& member : clan.Members.Values()) {
        if (!IsNeighbour(member->PlayerId) || member->MemberType >= ClanMember::SubMaster ||
            Chance(clan, member->PlayerId) % DaysToStay != 0)
            continue;
        _clans.Note(clan, member->PlayerId, ClanMemoInstance::MemoType::Left);
        _clans.Leave(clan, member->PlayerId);
    }
}

}  // namespace vyr
