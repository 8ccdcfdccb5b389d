/*
 * Keeps one clan's help board: studies in progress are put on it, others shorten them, and
 * finished ones are struck off. Ask posts a request, Help lets a player answer it, and
 * LetNeighboursHelp does the same for those the computer plays; both kinds of help end in Count,
 * which moves the study's start back. The object is only a view for the moment _now, while the
 * board itself stays with the account store. Each change of the board raises its Version, by which
 * a reader can tell that his copy is old.
 */
#include "server/clan/ClanHelps.h"

#include "server/account/Grant.h"
#include "server/clan/Neighbours.h"

namespace vyr {

namespace {

using BuffType = ClanBuffInfo::ClanBuffType;

// The neighbour at index i helps no sooner than 15 * (i + 1) minutes after the request: the first
// after 15 minutes, the fourth after 60.
constexpr double MinutesBetweenNeighbours = 15;

// Serves both kinds of request, the clan's and a member's. LevelUpStart is a copy of the start at
// the time of asking; later helps move only the study's own.
template <class Request>
void Begin(Request& request, const ClanBuffInstance& study, DateTime now) {
    request.BuffClassId = study.ClanBuffClassId;
    request.BuffLevel = study.Level;
    request.RequestDate = now;
    request.HelpCount = 0;
    request.LevelUpStart = study.LevelUpStart;
}

}  // namespace

ClanHelps::ClanHelps(AccountStore& accounts, ClanRecord& clan, DateTime now)
    : _accounts(accounts), _clan(clan), _board(accounts.ClanHelpsOf(clan.Info->ClanId)), _now(now) {}

std::shared_ptr<ClanMemberHelpInstance> ClanHelps::FindOf(uint32_t playerId) const {
    const auto* request = _board.Members.Find(int64_t{playerId});
    return request ? *request : nullptr;
}

// Null as long as nobody has asked. A finished study leaves its request here with BuffClassId 0,
// so a result alone does not mean that help is wanted.
std::shared_ptr<ClanHelpInstance> ClanHelps::Find(uint32_t targetId) const {
    if (targetId == 0) return _board.Clan;
    return FindOf(targetId);
}

// Target 0 reads the clan's buffs, others those of the player's account. Only a study still
// running at _now is found; an unknown player, an unknown buff and a study whose time is over all
// give null.
ClanBuffInstance* ClanHelps::FindStudy(uint32_t targetId, int32_t buffClassId) const {
    std::shared_ptr<PlayerAccount> owner = targetId ? _accounts.FindOther(targetId, _now) : nullptr;
    if (targetId && !owner) return nullptr;
    const auto* buff = (owner ? owner->Clan->Buffs : _clan.Buffs).Find(buffClassId);
    return buff && (*buff)->IsPlayingLevelUp(_now) ? buff->get() : nullptr;
}

// The study must run at exactly the level named, and the wait after the last request must be over,
// whichever buff that one was for. Everything is checked before the board changes.
void ClanHelps::Ask(PlayerAccount& account, BuffType type, int32_t buffClassId, uint8_t buffLevel) {
    bool isClans = type == BuffType::ClanBuff;
    uint32_t targetId = isClans ? 0 : account.Player->Id;
    const ClanBuffInstance* study = FindStudy(targetId, buffClassId);
    if (!study)
        throw Refusal{isClans ? ResultCode::ClanBuffIsNotPlayingLevelUp
                              : ResultCode::ClanMemberBuffIsNotPlayingLevelUp};
    if (study->Level != buffLevel) throw Refusal{ResultCode::ClanBuffLevelError};
    std::shared_ptr<ClanHelpInstance> last = Find(targetId);
    if (last && last->GetLeftTimeForNewHelpRequest(_now) > 0)
        throw Refusal{ResultCode::ClanCanNotRequestHelpYet};
    // The clan has one place on the board and each member one under his player id. A new request
    // replaces the old one as a whole, so its count of helps begins at 0.
    if (isClans) {
        _board.Clan = std::make_shared<ClanHelpInstance>();
        Begin(*_board.Clan, *study, _now);
    } else {
        auto request = std::make_shared<ClanMemberHelpInstance>();
        request->PlayerId = targetId;
        Begin(*request, *study, _now);
        _board.Members.Set(int64_t{targetId}, request);
    }
    _board.Version++;
}

// A help for level 4 does not bar one for level 5, but it bars another for level 4 until
// SameBuffHelpCoolTime hours have passed.
bool ClanHelps::HasHelped(uint32_t giverId, uint32_t targetId, const ClanHelpInstance& request) const {
    return std::ranges::any_of(_board.Given, [&](const ClanHelpGiven& one) {
        // The clan is recorded under its ClanId and not under 0, so Count and this test must both
        // go through NameOf.
        return one.GiverId == giverId && one.TargetId == NameOf(targetId) &&
               one.BuffClassId == request.BuffClassId && one.BuffLevel >= request.BuffLevel &&
               _now < one.Date.AddHours(request.GetInfoData().SameBuffHelpCoolTime);
    });
}

void ClanHelps::Help(const PlayerAccount& giver, uint32_t targetId, int32_t buffClassId) {
    uint32_t giverId = giver.Player->Id;
    std::shared_ptr<ClanHelpInstance> request = Find(targetId);
    // Open means the same buff, still being studied, not the giver's own, and within the time in
    // which no new request may be made. The test for null must stay first.
    bool isOpen = request && request->BuffClassId == buffClassId && FindStudy(targetId, buffClassId) &&
                  targetId != giverId && request->GetLeftTimeForNewHelpRequest(_now) > 0;
    if (!isOpen) throw Refusal{ResultCode::ClanDataNotSame};
    const ClanInfo::HelpBuffData& rules = request->GetInfoData();
    if (request->HelpCount >= rules.MaxReceiveHelpInOneRequest)
        throw Refusal{targetId ? ResultCode::ClanMemberBuffAlreadyReceiveMaxHelp
                               : ResultCode::ClanBuffAlreadyReceiveMaxHelp};
    if (HasHelped(giverId, targetId, *request)) throw Refusal{ResultCode::ClanBuffAlreadyHelp};
    ClanMemberInstance& member = *_clan.Members.At(int64_t{giverId});
    // A reference, so that today++ counts in the member's entry. Helps for members and for the
    // clan have separate daily counts.
    uint8_t& today = targetId ? member.HelpMemberCnt : member.HelpClanCnt;
    if (today >= rules.MaxPlayHelpInOneDay)
        throw Refusal{targetId ? ResultCode::ClanMemberBuffAlreadyMaxHelp
                               : ResultCode::ClanBuffAlreadyMaxHelp};
    today++;
    Count(giverId, targetId, *request);
}

void ClanHelps::Count(uint32_t giverId, uint32_t targetId, ClanHelpInstance& request) {
    // HasHelped looks only into this list, so a SameBuffHelpCoolTime above 24 hours would end
    // early.
    constexpr double longest = 24;  // hours for which a help is remembered
    std::erase_if(_board.Given.Make(),
                  [&](const ClanHelpGiven& one) { return one.Date.AddHours(longest) < _now; });
    ClanHelpGiven given;
    given.GiverId = giverId;
    given.TargetId = NameOf(targetId);
    given.BuffClassId = request.BuffClassId;
    given.BuffLevel = request.BuffLevel;
    given.Date = _now;
    _board.Given.push_back(given);
    _board.Version++;
    request.HelpCount++;
    // Checks nothing itself: both callers have found the study running before they come here. An
    // earlier start means an earlier end: with a bonus of 10 minutes, 12:00 becomes 11:50.
    ClanBuffInstance& study = *FindStudy(targetId, request.BuffClassId);
    study.LevelUpStart = study.LevelUpStart.AddMinutes(-request.GetInfoData().BonusMinutesForOneHelp);
}

// Looks at both requests, the clan's and the player's, because the id does not say whose study it
// was. The request is closed but not removed, so it still counts in the wait before the next Ask.
void ClanHelps::NoteFinished(uint32_t playerId, int32_t buffClassId) {
    for (const std::shared_ptr<ClanHelpInstance>& request : {Find(0), Find(playerId)}) {
        if (!request || request->BuffClassId != buffClassId) continue;
        request->BuffClassId = 0;
        _board.Version++;
    }
}

// ---- whom the computer plays ----

void ClanHelps::KeepStudying(PlayerAccount& neighbour, size_t number) {
    uint32_t id = neighbour.Player->Id;
    if (std::shared_ptr<ClanHelpInstance> last = Find(id);
        last && last->GetLeftTimeForNewHelpRequest(_now) > 0)
        return;
    std::vector<const ClanBuffInfo*> studies;
    for (const auto& [classId, info] : InfoManager::ClanBuffInfos()) {
        if (info->ClanBuff == BuffType::ClanMemberBuff && info->IsActivate) studies.push_back(info);
    }
    // The neighbour's place in the list picks the buff, which spreads them over the active ones:
    // with 5 buffs, number 7 takes the one at index 2.
    const ClanBuffInfo& info = *studies[number % studies.size()];
    auto& study = neighbour.Clan->Buffs.GetOrAdd(info.ClassId);
    if (!study) study = std::make_shared<ClanBuffInstance>();
    study->ClanBuffClassId = info.ClassId;
    if (study->Level == 0) study->Level = static_cast<uint8_t>(info.MaxLevel / 2);  // the next takes hours
    // The level goes round and stays below the highest, so that there is a next one to study: with
    // MaxLevel 10, 8 becomes 9 and 9 becomes 1.
    if (study->IsStartedLevelUp() && !study->IsPlayingLevelUp(_now))
        study->FinishLevelUp(static_cast<uint8_t>(study->Level % (info.MaxLevel - 1) + 1));
    // Ask refuses a study that does not run, so it has to be started by now.
    if (!study->IsStartedLevelUp()) study->StartLevelUp(_now);
    Ask(neighbour, BuffType::ClanMemberBuff, info.ClassId, study->Level);
}

// One after the other, each once. They have something to ask for, too.
void ClanHelps::LetNeighboursHelp() {
    std::vector<uint32_t> neighbours;
    for (const auto& [id, member] : _clan.Members) {
        if (Neighbours::IsOne(_accounts, member->PlayerId) && _accounts.IsReadable(member->PlayerId))
            neighbours.push_back(member->PlayerId);
    }
    for (size_t i = 0; i < neighbours.size(); i++) {
        KeepStudying(*_accounts.Get(neighbours[i], _now), i);
        auto help = [&](uint32_t targetId, const std::shared_ptr<ClanHelpInstance>& request) {
            if (!request || Neighbours::IsOne(_accounts, targetId) ||
                !FindStudy(targetId, request->BuffClassId))
                return;
            double minutes = MinutesBetweenNeighbours * static_cast<double>(i + 1);
            // Helps that fell due since the last call are made up at once while the request is
            // open: after 50 minutes the first three neighbours count.
            bool isTime = request->IsPlayRequesting(_now) && request->RequestDate.AddMinutes(minutes) <= _now;
            if (isTime && !HasHelped(neighbours[i], targetId, *request))
                Count(neighbours[i], targetId, *request);
        };
        help(0, _board.Clan);
        // Count changes the list of given helps and the request, but not Members, which is being
        // walked here.
        for (const auto& [id, request] : _board.Members) help(request->PlayerId, request);
    }
}

}  // namespace vyr
