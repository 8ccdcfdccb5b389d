/*
 * Turns what a player did into progress of missions, and decides which missions the account holds.
 * Deeds noted on the account are summed into its totals and handed to the missions that count
 * them, while missions about a state are compared with what the account has now. Both ways end in
 * Advance, which moves a mission from Playing to Finish and may note a new deed. Open makes the
 * guide's record and reads the pass, so it has to run before the first ResetDay and again after a
 * new pass is set.
 */
#include "server/account/Missions.h"

#include "core/common/CommonDataTypeExtension.h"
#include "data/tables/ActInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/GuideQuestInfo.h"
#include "data/tables/QuestMissionEventInfo.h"
#include "data/tables/RecommendSquadInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/VyrPassInfo.h"
#include "server/account/Grant.h"

namespace vyr {

namespace {

using Category = QuestInfo::QuestCategory;
using Type = QuestInfo::QuestType;

// Each mission of the account needs an entry in the table; PlayerAccount::ForgetUnknown removes
// those that have none.
const QuestInfo& InfoOf(int32_t classId) { return *InfoManager::QuestInfos().At(classId); }

// What clearing a mission of that kind counts for.
Type DeedOfClearing(Category category) {
    switch (category) {
        case Category::Daily: return Type::DailyQuestClear;
        case Category::Weekly: return Type::WeeklyQuestClear;
        case Category::ClanQuest: return Type::ClanQuestClear;
        // None tells Advance that clearing such a mission is no deed.
        default: return Type::None;
    }
}

// The deed whose total a mission asks for.
Type DeedOfTotal(Type type) {
    // A type named here takes its progress from the account's totals, so deeds from before the
    // mission was opened count as well.
    switch (type) {
        case Type::UnitLevelUpState: return Type::UnitLevelUp;
        case Type::UnitRankUpState: return Type::UnitRankUp;
        case Type::UnitTierUpState: return Type::UnitTierUp;
        case Type::UnitSkillUpState: return Type::UnitSkillUp;
        case Type::CoachLevelUpState: return Type::CoachLevelUp;
        case Type::CoachRankUpState: return Type::CoachRankUp;
        case Type::PvpWinState: return Type::WinPvp;
        case Type::TotalLoginDayState: return Type::TryDailyLogin;
        // It is its own deed. Being listed here makes Reached answer for it, so Count sets its
        // progress to the total and doesn't add the deeds one by one.
        case Type::ContinueDailyLogin: return type;
        default: return Type::None;
    }
}

}  // namespace

// ---- which there are ----

std::shared_ptr<QuestInstance> Missions::Add(int32_t classId) {
    // The reference is the slot in Quests itself, so filling it puts the mission there. One that
    // exists is returned with its progress untouched, which lets Open run again and again.
    std::shared_ptr<QuestInstance>& quest = _account.Quests.GetOrAdd(classId);
    if (quest) return quest;
    quest = std::make_shared<QuestInstance>();
    quest->Id = static_cast<uint64_t>(classId);  // each is there once
    quest->ClassId = classId;
    quest->Reset();
    return quest;
}

bool Missions::IsGuideDayOpen(const QuestInfo& quest) const {
    const auto& days = InfoManager::GuideQuestInfo().DayDatas;
    for (size_t day = 0; day < days.size(); day++) {
        bool isHere =
            std::ranges::count(days[day].QuestDatas, quest.ClassId, &GuideQuestInfo::QuestData::QuestClassId);
        // DayProgress counts from 1 and the index from 0: with DayProgress 3 the days 0, 1 and 2
        // are open. The first day that lists the mission decides.
        if (isHere) return day < _account.GuideQuest->DayProgress;
    }
    return false;
}

void Missions::Open() {
    if (!_account.GuideQuest) {
        _account.GuideQuest = std::make_shared<GuideQuestInstance>();
        _account.GuideQuest->DayProgress = 1;
        _account.GuideQuest->SelectIndex = -1;
    }
    // Pass missions are chosen by the pass that the account has at this moment, so a new season
    // must set its pass before it calls this.
    const VyrPassInfo& pass = *InfoManager::VyrPassInfos().At(_account.Pass->ClassId);
    for (const auto& [classId, quest] : InfoManager::QuestInfos()) {
        switch (quest->Category) {
            case Category::Daily:
            case Category::Weekly:
            case Category::TitleQuest: Add(classId); break;
            case Category::PassDaily:
            case Category::PassSeason:
                if (pass.IsContainQuestClassId(classId)) Add(classId);
                break;
            case Category::GuideQuest:
                if (IsGuideDayOpen(*quest)) Add(classId);
                break;
            // Other normal missions come through Start, those of clans through SetClans and those
            // of events through JoinEvent.
            default: break;
        }
    }
    for (const QuestInfo* quest : QuestInfo::FirstNormalQuests()) Add(quest->ClassId);
}

// Resets the missions where they are. They stay in Quests as the same objects, so pointers handed
// out before see the reset.
void Missions::Renew(Category category) {
    for (const auto& [classId, quest] : _account.Quests) {
        if (InfoOf(classId).Category == category) quest->Reset();
    }
}

void Missions::ResetDay(bool isWeekly) {
    Renew(Category::Daily);
    Renew(Category::PassDaily);
    if (isWeekly) {
        Renew(Category::Weekly);
        Renew(Category::ClanQuest);
        // Missions put aside for a former clan carry last week's progress. If they stayed,
        // SetClans would bring that back in the new week.
        _account.RestingClanQuests.Clear();
    }
    size_t days = InfoManager::GuideQuestInfo().DayDatas.size();
    GuideQuestInstance& guide = *_account.GuideQuest;
    // Goes up to one past the last day: with 7 days it rises from 7 to 8 and stays there. It has
    // to come before Open, which adds the missions of the day that this step opens.
    if (!guide.IsFinish() && guide.DayProgress <= days) guide.DayProgress++;
    Open();
}

// Every check throws before anything is changed, so a refused start leaves the account as it was.
std::shared_ptr<QuestInstance> Missions::Start(int32_t classId) {
    const QuestInfo* info = InfoManager::QuestInfos().Find(classId);
    if (!info) throw Refusal{ResultCode::NotFoundQuest};
    if (info->Category != Category::Normal) throw Refusal{ResultCode::QuestNotNormal};
    if (_account.Quests.Contains(classId)) throw Refusal{ResultCode::QuestAlreadyOpened};
    auto isCleared = [&](int32_t questId) {
        const auto* quest = _account.Quests.Find(questId);
        // States after Finish count too, so the mission before it stays cleared when it moves on
        // from there.
        return quest && (*quest)->State >= QuestState::Finish;
    };
    // A need of 0 asks for nothing; all three conditions must hold together.
    bool isOpen = _account.Player->Level() >= info->NeedPlayerLevel &&
                  (info->NeedQuestClear == 0 || isCleared(info->NeedQuestClear)) &&
                  (info->NeedStageClear == 0 || _account.StageClears.Contains(info->NeedStageClear));
    if (!isOpen) throw Refusal{ResultCode::QuestNotOpenCondition};
    return Add(classId);
}

std::shared_ptr<QuestInstance> Missions::Find(uint64_t questId) const {
    auto one =
        std::ranges::find_if(_account.Quests, [=](const auto& quest) { return quest.second->Id == questId; });
    return one == _account.Quests.end() ? nullptr : one->second;
}

// The list is separate from Quests, so JoinEvent and SetClans can remove missions while they go
// through it.
std::vector<std::shared_ptr<QuestInstance>> Missions::Get(Category category) const {
    std::vector<std::shared_ptr<QuestInstance>> quests;
    for (const auto& [classId, quest] : _account.Quests) {
        if (InfoOf(classId).Category == category) quests.push_back(quest);
    }
    return quests;
}

// A mission that counts days does so from the first one, on whichever day it is shown.
void Missions::CountLogins(int32_t classId) {
    if (InfoOf(classId).Type != Type::TryDailyLogin || _account.Quests.Contains(classId)) return;
    // The bool becomes the progress: 1 if the player's day has already begun today, else 0, and
    // the login is left to be counted when that day begins.
    bool isTodayCounted = CommonDataTypeExtension::IsSameDay(_account.Player->ResetDate, _now);
    Advance(*Add(classId), isTodayCounted);
}

void Missions::JoinEvent(const QuestMissionEventScheduleInstance& schedule) {
    std::shared_ptr<QuestMissionEventInstance>& event = _account.MissionEvent;
    if (!event || event->EventId != schedule.ScheduleId) {
        // The old event's missions go before new ones are added. Two events may share a mission,
        // and Add would otherwise return it with its old progress.
        for (const auto& quest : Get(Category::EventQuest)) _account.Quests.Remove(quest->ClassId);
        event = std::make_shared<QuestMissionEventInstance>();
        event->EventId = schedule.ScheduleId;
    }
    if (event->IsFinish()) return;
    const auto& days = InfoManager::QuestMissionEventInfos().At(schedule.EventIndex)->DayDatas;
    // Login missions of all days are added at once, even those whose day is still closed, so that
    // they count from the start of the event.
    for (const auto& day : days) {
        for (const auto& quest : day.QuestDatas) CountLogins(quest.QuestClassId);
    }
    // Both times are cut to their dates, so a day ends at midnight: begun on the 10th at 18:00,
    // the event is at 1 on the 11th at 01:00. The schedule must have begun, as the difference goes
    // into an unsigned number.
    auto today = static_cast<size_t>((_now.Date() - schedule.StartDate.Date()).TotalDays());
    // Counts from 1 and ends one past the last day: with 7 days the first gives 1, the seventh 7,
    // and each later one 8.
    event->DayProgress = static_cast<uint8_t>(std::min(today, days.size()) + 1);
    for (size_t day = 0; day < std::min(today + 1, days.size()); day++) {
        for (const auto& quest : days[day].QuestDatas) Add(quest.QuestClassId);
    }
}

// What was done this week is not done again for the next clan.
void Missions::SetClans(const Array<int32_t>& classIds) {
    auto& resting = _account.RestingClanQuests;
    for (const auto& quest : Get(Category::ClanQuest)) {
        // A mission that the new clan has as well simply goes on.
        if (classIds.Contains(quest->ClassId)) continue;
        resting.Set(quest->ClassId, quest);
        _account.Quests.Remove(quest->ClassId);
    }
    for (int32_t classId : classIds) {
        // A mission put aside comes back with its progress, and Add below then finds it and
        // changes nothing. Only one that was not resting is made new. The pointer leads into
        // resting, so it is used before the entry is removed.
        if (const auto* quest = resting.Find(classId)) _account.Quests.Set(classId, *quest);
        resting.Remove(classId);
        Add(classId);
    }
}

bool Missions::BeginSeason() {
    // This copy keeps the old pass alive after the account has got its new one; its gold is read
    // from it below.
    std::shared_ptr<VyrPassInstance> pass = _account.Pass;
    if (!pass->IsEndSeason(_now)) return false;
    Grant points(_account, _now);
    // Rewards not yet taken are given first. SendLeftRewards reads the step of the pass, so
    // whatever they add to it has to be there by then.
    for (const auto& quest : Get(Category::PassSeason)) {
        if (quest->CanTakeReward())
            points.GiveAll(InfoOf(quest->ClassId).GetRewards(_account.Player->Level()));
    }
    SendLeftRewards(*pass);
    const auto& seasons = ConstantInfo::Player.VyrPassClassIds;
    auto next = std::ranges::find(seasons, pass->ClassId);
    // The seasons go round: of 1, 2 and 3, season 2 leads to 3 and season 3 to 1. A pass that is
    // not in the list is also followed by the first.
    if (next != seasons.end()) ++next;
    int32_t classId = next == seasons.end() ? seasons.front() : *next;
    _account.Pass = std::make_shared<VyrPassInstance>();
    // Gold kept from earlier seasons and the gold for extra points of this one go along into the
    // new pass.
    _account.Pass->SetNewPass(classId, _now, pass->ExSeasonGold + pass->GetExtraPointToGold());
    Renew(Category::PassDaily);
    Renew(Category::PassSeason);
    // Adds the missions that only the new pass has; those it shares with the old one were reset
    // just before.
    Open();
    return true;
}

void Missions::SendLeftRewards(const VyrPassInstance& pass) {
    const VyrPassInfo& info = *InfoManager::VyrPassInfos().At(pass.ClassId);
    auto send = [&](const auto& steps, int8_t taken) {
        // Begins at the index in taken and includes the current step: with taken 3 and current
        // step 5, the rewards at 3, 4 and 5 are mailed. If taken is past the current step, nothing
        // is sent.
        for (int32_t step = taken; step <= pass.GetCurrentStep(); step++)
            _account.AddMail(LogActionType::VyrPassSeasonEnd, steps[static_cast<size_t>(step)], _now);
    };
    send(info.FreeSteps, pass.FreeStep);
    if (pass.IsPaidPass()) send(info.PaidSteps, pass.PaidStep);
}

// ---- how far they are ----

bool Missions::Advance(QuestInstance& quest, int32_t progress) {
    const QuestInfo& info = InfoOf(quest.ClassId);
    progress = std::min(progress, info.Count);
    // A mission at its full count passes even if the number is the same, so one that is still
    // Playing with 5 of 5 gets finished. Progress may also fall, since a state can be lost again.
    if (quest.State != QuestState::Playing || (progress == quest.Progress && progress < info.Count))
        return false;
    quest.Progress = progress;
    if (progress < info.Count) return true;
    quest.State = QuestState::Finish;
    // A mission that itself counts such clearings notes none. A daily one for clearing daily ones
    // would otherwise count itself.
    if (Type cleared = DeedOfClearing(info.Category); cleared != Type::None && info.Type != cleared)
        _account.Note(cleared);
    return true;
}

bool Missions::Clear(QuestInstance& quest) { return Advance(quest, InfoOf(quest.ClassId).Count); }

// Does nothing if the account doesn't have the mission.
void Missions::AddOne(int32_t classId) {
    if (const auto* quest = _account.Quests.Find(classId)) Advance(**quest, (*quest)->Progress + 1);
}

std::vector<std::shared_ptr<QuestInstance>> Missions::Count() {
    // What is done after midnight, in a match for example, belongs to the day that the game has yet to begin.
    if (!CommonDataTypeExtension::IsSameDay(_account.Player->ResetDate, _now)) _account.KeepForNewDay(_now);
    std::vector<std::shared_ptr<QuestInstance>> changed;
    auto advance = [&](const auto& quest, int32_t progress) {
        // Several deeds can move the same mission, but the caller gets it once.
        if (Advance(*quest, progress) && !std::ranges::count(changed, quest)) changed.push_back(quest);
    };
    // What clears a mission may be a deed again.
    for (size_t i = 0; i < _account.Deeds.size(); i++) {
        // A copy, and a loop by index, because Advance can note another deed, and a growing list
        // may move its elements.
        const Deed deed = _account.Deeds[i];
        // Summed even if no mission waits for it, so that one opened later finds the whole total.
        _account.Totals.GetOrAdd(static_cast<int32_t>(deed.Type)) += deed.Count;
        for (const auto& [classId, quest] : _account.Quests) {
            const QuestInfo& info = InfoOf(classId);
            // A TypeValue of 0 or less takes the deed with whatever value it has.
            bool isMeant = info.Type == deed.Type && (info.TypeValue <= 0 || info.TypeValue == deed.Value);
            // Missions that Reached answers for are left to the loop below; adding the deed here
            // too would count it twice.
            if (isMeant && !Reached(info)) advance(quest, quest->Progress + deed.Count);
        }
    }
    _account.Deeds.clear();
    // Comes after the deeds, because Reached reads the totals that they have just raised.
    for (const auto& [classId, quest] : _account.Quests) {
        if (quest->State != QuestState::Playing) continue;
        if (std::optional<int32_t> reached = Reached(InfoOf(classId))) advance(quest, *reached);
    }
    return changed;
}

std::optional<int32_t> Missions::Reached(const QuestInfo& quest) const {
    const PlayerInstance& player = *_account.Player;
    auto isThere = [&](int32_t value) { return value >= quest.TypeValue2; };
    if (Type deed = DeedOfTotal(quest.Type); deed != Type::None) {
        const int32_t* total = _account.Totals.Find(static_cast<int32_t>(deed));
        // No total yet means 0, not "none": otherwise Count would treat the mission as one whose
        // deeds are added up.
        return total ? *total : 0;
    }
    switch (quest.Type) {
        case Type::StageState:
            if (quest.TypeValue <= 0) return static_cast<int32_t>(_account.StageClears.Count());
            return StageClearInstance::IsClearedStage(_account.StageClears, quest.TypeValue);
        case Type::StageStarState: return StageClearInstance::GetAllStageStarCount(_account.StageClears);
        case Type::SeasonClearState:
            return IsSeasonCleared(quest.TypeValue, static_cast<Difficulty>(quest.TypeValue2));
        // The level is the progress itself, so the mission's Count is the level that it asks for.
        case Type::PlayerLevelState: return player.Level();
        case Type::UnitLevelState:
            // True counts as 1, so the sum is the number of units that have reached TypeValue2.
            return CountUnits(quest, [&](const auto& unit) { return isThere(unit.Level()); });
        case Type::UnitRankState:
            return CountUnits(quest, [&](const auto& unit) { return isThere(unit.Rank()); });
        case Type::UnitTierState:
            return CountUnits(quest, [&](const auto& unit) { return isThere(unit.Tier()); });
        case Type::UnitSkillState:
            return CountUnits(
                quest, [&](const auto& unit) { return unit.GetSkillCountOverLevel(quest.TypeValue2); });
        case Type::CoachRankState: return CountCoaches(quest);
        case Type::RecommendSquadState: return CountSquads(quest.TypeValue);
        case Type::TotalFanState:
            return CountUnits(quest, [](const auto& unit) {
                // The cap comes before the cast, so a large 64-bit total can't turn into a wrong
                // number, and the sum of up to 2,147 units still fits.
                return static_cast<int32_t>(std::min<uint64_t>(unit.FanTotal, 1'000'000));
            });
        case Type::SocialLinkState: {
            const SocialLink& links = *_account.Links;
            return !links.GoogleId.IsNullOrEmpty() || !links.FacebookId.IsNullOrEmpty() ||
                   !links.AppleId.IsNullOrEmpty() ||
                   _account.Totals.Contains(static_cast<int32_t>(quest.Type));  // another platform
        }
        case Type::TimeConnectionState: {  // between two times of a day; the second may lie on the next one
            int32_t minutes = static_cast<int32_t>((_now - _now.Date()).TotalMinutes());
            auto isWithin = [&](int32_t time) { return time >= quest.TypeValue && time < quest.TypeValue2; };
            // For 22:00 to 01:00 the values are 1320 and 1500. At 00:30 the minutes are 30, which
            // is outside, but 30 + 1440 = 1470 is inside.
            return isWithin(minutes) || isWithin(minutes + 24 * 60);
        }
        case Type::SquadRewardStep: return player.Squad->RewardProgress;
        case Type::ExSeasonRealPvpRank: return HasRankedLastSeason(quest);
        default: return std::nullopt;
    }
}

// With TypeValue 1 it must be just that rank.
bool Missions::HasRankedLastSeason(const QuestInfo& quest) const {
    const auto* season = _account.Contests->EndedSeasons.Find(uint8_t(RankContentType::RealPvp));
    // 0 stands for no rank, and the test below keeps it from passing as better than the first.
    int32_t rank = season ? (*season)->Ranking : 0;
    return rank > 0 && (quest.TypeValue == 1 ? rank == quest.TypeValue2 : rank <= quest.TypeValue2);
}

int32_t Missions::CountUnits(const QuestInfo& quest,
                             const std::function<int32_t(const UnitInstance&)>& count) const {
    int32_t sum = 0;
    for (const auto& [id, unit] : _account.Units) {
        // A TypeValue of 0 or less means units of every class. Units also holds some that the
        // player doesn't own, see PlayerAccount::MakeStranger, so ownership is tested as well.
        bool isMeant = quest.TypeValue <= 0 || quest.TypeValue == unit->ClassId();
        if (unit->IsKnown() && unit->IsBorned() && isMeant) sum += count(*unit);
    }
    return sum;
}

int32_t Missions::CountCoaches(const QuestInfo& quest) const {
    return static_cast<int32_t>(std::ranges::count_if(_account.Coaches, [&](const auto& one) {
        const CoachInstance& coach = *one.second;
        bool isMeant = quest.TypeValue <= 0 || quest.TypeValue == coach.ClassId();
        return coach.IsBorned() && isMeant && coach.Rank() >= quest.TypeValue2;
    }));
}

// Complete ones: every unit of it, or one of its group, belongs to the player.
int32_t Missions::CountSquads(int32_t recommendedId) const {
    auto isOwned = [&](const RecommendSquadInfo::UnitData& wanted) {
        return std::ranges::any_of(_account.Units, [&](const auto& one) {
            const UnitInstance& unit = *one.second;
            // Tested first, since Info is read below and units without an entry in the table stay
            // in the account.
            if (!unit.IsKnown() || !unit.IsBorned()) return false;
            bool isGroup = wanted.Type == RecommendUnitType::Group;
            return wanted.Id == (isGroup ? unit.Info->GroupId : unit.ClassId());
        });
    };
    int32_t count = 0;
    for (const auto& [classId, info] : InfoManager::RecommendSquadInfos()) {
        if (recommendedId > 0 && recommendedId != classId) continue;
        // An entry can hold several squads, and each complete one adds 1. With a recommendedId of
        // 0 or less all entries are looked through.
        for (const auto& [type, squad] : info->SquadDict) count += std::ranges::all_of(squad.Units, isOwned);
    }
    return count;
}

bool Missions::IsSeasonCleared(int32_t season, Difficulty difficulty) const {
    // Without it a season that has no acts of this difficulty would count as cleared, because no
    // act fails the test.
    bool hasActs = false;
    for (const auto& [classId, act] : InfoManager::ActInfos()) {
        if (act->GetSeasonId() != season ||
            (difficulty != Difficulty::None && act->GetDifficulty() != difficulty))
            continue;
        hasActs = true;
        // The last stage stands for the whole act. With Difficulty::None the acts of every
        // difficulty must be cleared.
        if (!StageClearInstance::IsClearedStage(_account.StageClears, act->GetLastStage().StageClassId))
            return false;
    }
    return hasActs;
}

}  // namespace vyr
