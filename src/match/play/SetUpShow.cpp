// What the match scene does when it hears who plays, and where: the place with its people, the boards, and
// all that has to be loaded.
#include "app/GameManager.h"
#include "app/SignManager.h"
#include "core/client/ToGlm.h"
#include "core/common/QzRandom.h"
#include "data/load/InfoManager.h"
#include "data/tables/BattleMapInfo.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/StageInfo.h"
#include "engine/world/Animator.h"
#include "match/court/BattleGround.h"
#include "match/court/BattleReferees.h"
#include "match/court/BattleUnit.h"
#include "match/court/camera/BattleCamera.h"
#include "match/court/place/CourtBench.h"
#include "match/court/place/CourtFloor.h"
#include "match/court/place/CourtStands.h"
#include "match/hud/BattleClearStarChecker.h"
#include "match/hud/BattleDeuceAlarm.h"
#include "match/hud/BattleEmoticon.h"
#include "match/hud/BattleHudManager.h"
#include "match/hud/BattleMemberChange.h"
#include "match/hud/BattleScoreBoard.h"
#include "match/hud/BattleScoreShow.h"
#include "match/hud/BattleUnitChangeBoard.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleKickOff.h"
#include "match/play/BattleManager.h"
#include "match/play/BattleOptions.h"
#include "ui/effect/VyrEffectManager.h"
#include "ui/figure/ExtraUnitAnimator.h"

namespace vyr {

namespace {

// School ids from 100 up are replaced below by the id of another school, so 99 is the last one
// that is used as it stands.
constexpr int32_t usualMap = 2, firstMixedSchool = 100;

// For spectators of teams that belong to no school.
std::array<int32_t, 2> DrawTwoSchools() {
    std::vector<int32_t> schools;
    for (const auto& [id, school] : InfoManager::SchoolInfos()) {
        if (school->IsUsable) schools.push_back(id);
    }
    // Both places start as school 1, so the caller gets two ids whatever the table holds. With 7
    // as the one usable school the result is {7, 1}.
    std::array<int32_t, 2> drawn{1, 1};
    for (int32_t& school : drawn) {
        if (schools.empty()) break;
        auto place = schools.begin() + QzRandom::Next(static_cast<int32_t>(schools.size()));
        school = *place;
        // The drawn entry is taken out so that the second draw can't pick it again.
        schools.erase(place);
    }
    return drawn;
}

}  // namespace

// The data pointer is read only before the first co_await, so nothing here needs it once the
// routine has been suspended. Keep it that way when adding steps further down.
Routine BattleManager::NoticeActionInitGameDetail(const VyrBattleActionResultInitGame* data) {
    Match.StartDate = InfoManager::ToSteady(data->StartDate);
    Match.FinalSetResult = data->FinalSetScore;
    Match.FinalScore = data->FinalScore;
    // This stays for someone who only watches. No player matches then, each one takes the else
    // branch, and the last in the list decides the enemy team and its school.
    Match.MyTeam = 1;
    for (const VyrBattlePlayerArg& player : Players()) {
        if (player.DbId == GameManager::MyPlayerId()) {
            Match.MyTeam = player.Team;
        } else {
            Match.EnemyTeam = player.Team;
            Match.EnemyTeamSchoolId = player.SchoolId;
        }
    }
    memberChange->MemberChangeAbleCheck(IsFullAutoMode);
    MapId = data->MapId < 1 ? usualMap : data->MapId;
    kickOff->SetProgress(0.2f);

    const BattleEntry& entry = BattleEntry::Now();
    // Two players must be known by now. The first gives the school of side 0 and the second that
    // of side 1.
    const VyrBattlePlayerArg player1 = Players().at(0), player2 = Players().at(1);
    // Only the second player's id is tested. With schools 3 and 120 both sides appear as 3, while
    // an OnAir battle keeps 3 and 120.
    bool isMixed = player2.SchoolId >= firstMixedSchool && entry.BattleType != BattleType::OnAir;
    std::array<int32_t, 2> schools{player1.SchoolId, isMixed ? player1.SchoolId : player2.SchoolId};
    clearStarChecker->SetClearStarChecker(IsUseDeuce());  // first: the board shows it the points to reach
    scoreBoard->Init(*this, schools[0], schools[1], player1.Name.OrEmpty(), player2.Name.OrEmpty(),
                     Match.FinalScore);
    deuceAlarm->SetSchool(schools[0], schools[1]);
    unitChangeBoard->Init(schools);
    for (int side = 0; side < scoreShows.Count(); side++) scoreShows[side].Init(side, schools);

    ShowPlace(*floor, *battleCamera);
    floor->stands->Fill(schools);

    const BattleMapInfo* map = InfoManager::BattleMapInfos().Find(MapId);
    // A map id that isn't in the table leaves out referees, spectators and effects, but the music
    // and the next step of the kick-off still follow.
    if (map) {
        referees->Make(*map);
        // Waiting here puts the effects, the music and NextStep after the last spectator has been
        // made.
        co_await CoMakeSpectators(map);
        for (int32_t effectId : map->BgEffectIds) VyrEffectManager::PlayEffect(effectId, {});
    }
    PlayMusic();

    // Watching counts only in a FriendPvp battle. The chat is also shown for OnAir, but there the
    // emoticons are not hidden.
    bool isWatching = entry.BattleType == BattleType::FriendPvp && IsMeWatching();
    if (isWatching) emoticon->Hide();
    options->SetChatShown(isWatching || entry.BattleType == BattleType::OnAir);
    kickOff->NextStep();
    co_await NextFrame();
}

// One a frame, in the colours of the team that they came for.
Routine BattleManager::CoMakeSpectators(const BattleMapInfo* map) {
    // Drawn once for the whole crowd, so that all who came for the same team without a school wear
    // the same replacement colours.
    std::array<int32_t, 2> drawn = DrawTwoSchools();
    float done = 0;
    for (const BattleMapInfo::ExtraUnit& entry : map->ExtraUnits) {
        // A spectator whose team has no player wears the colours of school 1.
        auto player = std::ranges::find(Players(), entry.Team, &VyrBattlePlayerArg::Team);
        int32_t school = player == Players().end() ? 1 : player->SchoolId;
        // Teams count from 1 and the array from 0, so team 2 takes drawn[1]. at() throws if the
        // team is neither 1 nor 2.
        if (school >= firstMixedSchool) school = drawn.at(entry.Team - 1u);
        Object& object = *ExtraUnitAnimator::MakeNew(entry.ExtraUnitId, school, false)->GetObject();
        object.SetParentAtOrigin(obj);
        object.SetLocalScale(glm::vec3(BattleGround::PersonScale()));
        object.SetPosition(ToGlm(entry.Position));
        object.SetLocalAngles(ToGlm(entry.Rotation));
        _coaches.emplace_back(&object, entry.Position.x);
        object.SetLayerOfAll(GameManager::GetLayer(CameraLayer::BattleMap));
        // The first 0.2 was set before the spectators began, and they share the other 0.8. With
        // four of them the bar shows 0.4, 0.6, 0.8 and 1.
        kickOff->SetProgress(0.2f + 0.8f * ++done / static_cast<float>(map->ExtraUnits.size()));
        co_await NextFrame();
    }
}

// Runs once for each page of units, and only the last page goes on to the bench, the huds and the
// preloading. The data is read again after the frames waited for in the loop, so it must live
// until the routine has ended.
Routine BattleManager::NoticeActionInitUnitDetail(const VyrBattleActionResultInitUnit* data) {
    const StageInfo* stage = Stage();
    // Pages count from 0 and TotalPage is the number of the last one. With TotalPage 2 the
    // progress goes 1/3, 2/3, 1.
    float pages = static_cast<float>(data->TotalPage + 1);
    for (const VyrBattleUnitArg& arg : data->Units) {
        const UnitSkillInfo::UnitSkill* skills = GetUnit(arg.Id)->ClassSkills;
        // The skills of every page are gathered in kickOff before PreloadResources is called once
        // at the end, so a skill added after that call would come too late for it.
        for (const auto* skill : skills->Skills) kickOff->AddSkillResource(arg.ClassId, skill->SkillClassId);
        BattleUnit& unit = *GetUnit(arg.Id);
        if (stage && stage->EnemyTeam && !IsMyUnit(unit)) {
            // The row is found by class id, so several enemy units of one class all get the stats
            // of the first row with that class.
            auto row = std::ranges::find(stage->EnemyTeam->Units, arg.ClassId,
                                         &StageInfo::EnemyUnitData::UnitClassId);
            if (row != stage->EnemyTeam->Units.end() && row->CustomStat)
                unit.SetCustomStat(&*row->CustomStat);
        }
        co_await NextFrame();
    }
    kickOff->SetProgress(static_cast<float>(data->Page + 1) / pages);
    if (data->Page < data->TotalPage) co_return;
    kickOff->NextStep();
    SetTeamShadowDir(1);
    SetTeamShadowDir(2);
    SeatBench();
    ShowUnitHuds();
    co_await kickOff->PreloadResources();
    if (!SignManager::IsLoginComplete()) co_await NextFrame();
}

// Relies on the team's list having the units on court at its front, and on their count not being
// above the length of the list. With 12 units and 6 on court, six are left and the first four of
// them get a seat.
void BattleManager::SeatBench() {
    constexpr size_t seats = 4;
    for (uint8_t team : {1, 2}) {
        auto others = GetTeamUnits(team).subspan(static_cast<size_t>(GetCourtTeamUnitCount(team)));
        floor->bench->Seat(team - 1, others.first(std::min(others.size(), seats)));
    }
}

// Called after the last page, and again when a tutorial has replaced the units, because hudManager
// must then be given the new ones in place of those destroyed.
void BattleManager::ShowUnitHuds() {
    std::vector<BattleUnit*> units;
    for (const auto& [id, unit] : Units()) {
        units.push_back(unit);
        unit->SetBattleHudHideAction([this] { hudManager->Hide(); });
    }
    hudManager->SetUnits(units);
    hudManager->Hide();
}

// The direction goes by the place in the rotation, so it is right only for the places held at the
// time of the call.
void BattleManager::SetTeamShadowDir(uint8_t team) {
    for (BattleUnit* unit : GetCourtTeamUnits(team))
        unit->SetShadowDir(BackgroundData.ShadowDirs.at(unit->RotatePosition));
}

}  // namespace vyr
