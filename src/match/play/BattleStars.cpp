/*
 * Works out which stars of a stage are held or earned so far and how near each condition is, then
 * hands the numbers to the clear-star checker. Check starts from the stars of the earlier clear,
 * adds those whose conditions the running battle reports as met, and refills the progress list,
 * one number for each condition of the stage. Init has to run first, because Check and
 * CoFirstCheck read the manager it stores.
 */
#include "match/play/BattleStars.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/tables/StageInfo.h"
#include "match/hud/BattleClearStarChecker.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleManager.h"

COMPONENT(vyr::BattleStars)

namespace vyr {

using Type = StageClearStarInfo::ClearStarType;

namespace {

constexpr float bannerSeconds = 3.2f;

// Only the end of the match decides these.
bool IsForTheEnd(Type type) {
    // GetCurrent gives no star for these while the match runs, yet GetProgress still returns a
    // number for the score gap and the lost points.
    constexpr Type types[] = {Type::Always,
                              Type::SetWin,
                              Type::FinalScore,
                              Type::WinWithScoreGap,
                              Type::WinWithLostPoint,
                              Type::ClearWithAutoPlay,
                              Type::ClearWithFastMode,
                              Type::ClearWithCameraIndex};
    return std::ranges::count(types, type) > 0;
}

// The act event is tested first, then the event stage, then the normal list. The player must
// exist, which Init tests before it calls. Null means there is no such list or no clear of this
// stage in it.
const StageClearInstance* FindClear(const BattleEntry& entry) {
    const ClientPlayerInstance& player = *MyPlayer();
    const StageClears::Clears* clears = &player.StageClearList;
    if (entry.ActEventId != 0)
        clears = player.GetActEventStageClearList(entry.ActEventId);
    else if (entry.EventStageId != 0)
        clears = player.GetEventStageClearList(entry.EventStageId);
    const auto* clear = clears ? clears->Find(entry.StageClassId) : nullptr;
    return clear ? clear->get() : nullptr;
}

}  // namespace

void BattleStars::Init(BattleManager& manager) {
    _manager = &manager;
    const StageClearInstance* clear = MyPlayer() ? FindClear(BattleEntry::Now()) : nullptr;
    if (clear) _current = clear->ClearStar;
}

void BattleStars::Check(Exceptions exceptions) {
    const StageInfo* stage = _manager->Stage();
    if (!stage) return;
    _current = GetCurrent();
    // Entries beyond the old size have no number yet, so they are worked out even for an excepted
    // type. On the first call known is 0 and the exceptions hold nothing back; later they keep
    // their old numbers.
    size_t known = _progress.size();
    _progress.resize(stage->ClearStars.size());
    for (size_t i = 0; i < _progress.size(); i++) {
        const StageClearStarInfo& condition = *InfoManager::StageClearStarInfos().At(stage->ClearStars[i]);
        if (i >= known || !std::ranges::count(exceptions, condition.Type))
            _progress[i] = GetProgress(condition);
    }
    _manager->clearStarChecker->Check(_progress, exceptions);
}

Routine BattleStars::CoFirstCheck() {
    _manager->clearStarChecker->SetLock(false);
    // With the start shown, the first check comes 3.2 seconds later; otherwise it runs at once.
    if (_manager->Match.IsShowStart) co_await Seconds(bannerSeconds);
    Check();
}

BattleStars::Star BattleStars::Held() const {
    const StageClearInstance* clear = FindClear(BattleEntry::Now());
    return clear ? static_cast<Star>(clear->ClearStar.Get()) : Star::None;
}

BattleStars::Star BattleStars::GetCurrent() const {
    // Stars are bits: held ones stay and new ones are added with OR, so a star is never lost here.
    // If the held bits were 1 and the next star's bit 2, meeting its condition would give 3.
    int32_t stars = static_cast<int32_t>(Held());
    const VyrBattlePlay* battle = _manager->LocalBattlePlay();
    const auto& conditions = _manager->Stage()->ClearStars;
    for (size_t i = 0; i < std::min(conditions.size(), StageClearInstance::Stars.size()); i++) {
        const StageClearStarInfo& condition = *InfoManager::StageClearStarInfos().At(conditions[i]);
        int32_t star = static_cast<int32_t>(StageClearInstance::Stars[i]);
        if (stars & star || IsForTheEnd(condition.Type)) continue;
        // Without a local battle the result is just the held stars.
        if (battle && battle->IsClearStar(condition)) stars |= star;
    }
    return static_cast<Star>(stars);
}

int32_t BattleStars::GetProgress(const StageClearStarInfo& condition) const {
    using Record = VyrBattleUnitRecordTeam;
    const VyrBattlePlay* battle = _manager->LocalBattlePlay();
    if (!battle) return 0;
    const Record& team = battle->TeamRecords()[0];
    // Adds up the counters of the ids the condition names; an id without a counter adds 0. The
    // total is an int32_t, so several uint8_t counts can pass 255 together.
    auto sum = [&](const Dict<int32_t, uint8_t>& counters) {
        int32_t total = 0;
        for (int32_t id : condition.GetCustomTypeValue()) {
            const uint8_t* count = counters.Find(id);
            total += count ? *count : 0;
        }
        return total;
    };
    switch (condition.Type) {
        // A team that is behind shows 0, not a negative gap: 21 to 18 gives 3, 18 to 21 gives 0.
        case Type::WinWithScoreGap: return std::max(0, battle->TotalScores()[0] - battle->TotalScores()[1]);
        case Type::WinWithLostPoint: return battle->TotalScores()[1];
        case Type::OverServiceAce: return battle->GetTeamRecord(1, BattleRecordDataType::ScoreService);
        case Type::OverBlockSuccess: return battle->GetTeamRecord(1, BattleRecordDataType::ScoreBlock);
        case Type::OverReceiveSuccess: return battle->GetTeamRecord(1, BattleRecordDataType::Receive);
        case Type::OverAssist: return battle->GetTeamRecord(1, BattleRecordDataType::AssistToss);
        case Type::OverContinualScore: return battle->GetBestContinualScore(1);
        case Type::OverScoreUseSkillGoodTarget: return sum(team.ScoreSkillGoodTargets);
        case Type::OverUseSkillGoodTarget: return sum(team.UseSkillGoodTargets);
        case Type::OverUseSkillGroup: return sum(team.UseSkillGroups);
        case Type::OverChangeUnit: return team.GetCount(Record::TeamDataType::ChangeUnit);
        default: return 0;
    }
}

}  // namespace vyr
