// What the match scene shows around the plays of a rally: the server, the point with its scorer, set points,
// and the ends of sets and of the match.
#include <cmath>
#include <glm/geometric.hpp>
#include <limits>
#include <optional>

#include "app/GameManager.h"
#include "app/SignManager.h"
#include "core/common/Log.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/tables/BattleMapInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Clock.h"
#include "engine/world/Renderer.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleGround.h"
#include "match/court/BattleHitShow.h"
#include "match/court/BattleReferees.h"
#include "match/court/BattleUnit.h"
#include "match/court/camera/BattleCamera.h"
#include "match/court/place/BattleNet.h"
#include "match/court/place/CourtFloor.h"
#include "match/court/place/CourtStands.h"
#include "match/hud/BattleClearStarChecker.h"
#include "match/hud/BattleDeuceAlarm.h"
#include "match/hud/BattleRealPvPWait.h"
#include "match/hud/BattleScoreBoard.h"
#include "match/hud/BattleScoreShow.h"
#include "match/hud/BattleSkillCardShow.h"
#include "match/play/BattleClearReport.h"
#include "match/play/BattleCrowd.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleManager.h"
#include "match/play/BattleSkillTurns.h"
#include "match/play/BattleStars.h"
#include "net/NetworkManager.h"
#include "ui/SoundManager.h"
#include "ui/figure/UnitAnimator.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiQuestProgress.h"
#include "ui/popup/PopupManager.h"

namespace vyr {

// ---- Before the serve ----

// Both teams stand in a row before the hall until the first serve of a set.
std::optional<glm::vec3> BattleManager::GetPresentationPlace(const BattleUnit& unit, int32_t place) const {
    constexpr float fromNet = 1.3f, gap = 1.15f;
    // Places count from 1 at the net outwards: the first stands 1.3 from it, the third 1.3 + 2 *
    // 1.15 = 3.6. The left court has negative x. There is a place for whatever unit is asked, and
    // CoWalkToOtherEnd relies on that.
    float x = fromNet + gap * static_cast<float>(place - 1);
    return glm::vec3(GetCurrentCourtType(unit.Team) == CourtType::Left ? -x : x, 0, -2.4f);
}

// Only a real rotation stops substitutions: not the first one of a team that did not serve first.
Routine BattleManager::NoticeActionPrevRotateDetail(const VyrBattleActionResultRotate*) {
    uint8_t team = GetScoreTeam();
    if (team != Match.MyTeam) co_return;
    const StageInfo* stage = Stage();
    // A stage may begin in the middle of a set, so the first point is counted from its starting
    // score.
    int32_t begin = !stage ? 0 : team == 1 ? stage->StartScoreA : stage->StartScoreB;
    std::span<BattleUnit* const> units = GetTeamUnits(team);
    bool isLiberoFirst = units.size() >= 7 && units[0]->Position() == Position::Li;
    // With a start at 20 the team that did not serve first passes over its point to 21 and goes on
    // from 22. A libero at the head of seven or more units lifts this exception.
    if (team != Match.SetFirstServeTeam && Match.Scores[team - 1u] <= begin + 1 && !isLiberoFirst) co_return;
    // It holds until everybody stands ready for the serve, in
    // NoticeActionReadyServeDetailAfterResetPosition.
    _isRotating = true;
    if (!PopupManager::IsShowPopup(PopupType::BattleMemberChange)) co_return;
    FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::BattleUnitChangeDuringRotate));
    PopupManager::CloseTop();
}

// There is no wait in here, so it is a plain function: all is done during the call and the routine
// it returns is empty. The server must be a unit of this match.
Routine BattleManager::NoticeActionReadyServeDetailPrevResetPosition(VyrBattleActionResultReadyServe data) {
    const BattleUnit& server = *GetUnit(data.ServerId);
    if (IsMyUnit(server)) Match.IsMyTeamServe = true;
    // Zero means that nobody has served in this set yet. Later servers leave the value alone, as
    // NoticeActionPrevRotateDetail compares with it.
    if (Match.SetFirstServeTeam == 0) Match.SetFirstServeTeam = server.Team;
    scoreBoard->SetServeTeam(server.Team);
    _shownSkills.clear();
    // Attacks are counted for one rally, and IsGreatPoint takes a high count for a long one.
    _attackCount = 0;
    SeatBench();
    crowd->Begin(Place());
    crowd->SetTense(CanEndSet(1) || CanEndSet(2));
    PlayMusic();
    constexpr int lastPoints = 4;
    // The crowd claps when the higher score is at most four points from the final one: with 25,
    // from 21 on.
    crowd->Clap(std::ranges::max(Match.Scores) + lastPoints >= Match.FinalScore);
    battleCamera->Follow(server.UnitAnimator()->PelvisTran(), true);
    referees->Follow(nullptr);
    hitShow->EndTrail();
    // The flight still under way is stopped first, so that it can't move the ball against the
    // throw to the server.
    Ball()->StopCoPlay();
    Ball()->ThrowTo(server);
    battleCamera->KeepInSight(Ball()->meshRenderer->GetObject());
    bool isRight = GetCurrentCourtType(server.Team) == CourtType::Right;
    PlayReferee(BattleReferee::RefereeType::Main,
                isRight ? RefereeAniType::ReadyServe_1 : RefereeAniType::ReadyServe_2);
    return {};
}

Routine BattleManager::NoticeActionReadyServeDetailAfterResetPosition(VyrBattleActionResultReadyServe data) {
    const BattleEntry& entry = BattleEntry::Now();
    uint8_t team = GetUnit(data.ServerId)->Team;
    if (entry.IsReplayMode && entry.BattleType == BattleType::OnAir) {
        // The index already stands past the notice being played, hence the one before it. The
        // serve is held until the replay reaches the recorded time, however soon the units were in
        // place.
        float begin = _replayNoticeTimeList.at(_currentNoticeIndex - 1);
        while (GetCurrentReplaySeconds() < begin) co_await NextFrame();
    } else {
        turns->UpdateAssistSkillButtons();
    }
    SetTeamShadowDir(team);
    // The view from behind is for a player who chooses the serve himself. NoticeActionServeDetail
    // takes it back.
    if (IsMyUnit(*GetUnit(data.ServerId)) && !IsAuto())
        LookFromBehind(team);
    else
        battleCamera->PlayZoom(0.85f);
    // Everybody has reached the new place, so substitutions are open again.
    _isRotating = false;
    referees->Follow(Ball()->meshRenderer->GetObject());
    // The serve waits for a running alarm and a short pause after it. Without an alarm there is no
    // pause either.
    if (!deuceAlarm->IsPlaying()) co_return;
    while (deuceAlarm->IsPlaying()) co_await NextFrame();
    co_await Seconds(0.3f);
}

// Whether one more point would end the set for this team. With 25 to win and deuce, 24:23 and
// 25:24 count for the leader, 24:24 for nobody. Without deuce 24:24 counts for both. Teams are 1
// and 2, so 2 - team is the index of the other; for team 0 at() throws.
bool BattleManager::CanEndSet(uint8_t team) const {
    int own = Match.Scores.at(team - 1u), other = Match.Scores.at(2u - team);
    return own + 1 >= Match.FinalScore && (!IsUseDeuce() || own > other);
}

// With 25 to win and deuce, 25:24 goes on and 26:24 is over. Without deuce 25:24 is enough. The
// winners' cheers and the camera go by this until the scores are set back to zero.
bool BattleManager::IsSetOver() const {
    auto [lower, higher] = std::ranges::minmax(Match.Scores);
    return higher >= Match.FinalScore && (!IsUseDeuce() || higher > lower + 1);
}

// The same piece in three moods: it gets tenser towards the end of a set and in the last one, most at match
// points.
void BattleManager::PlayMusic() {
    constexpr int32_t calm = 1, tense = 2, matchPoint = 3;
    const BattleMapInfo* map = InfoManager::BattleMapInfos().Find(MapId);
    // The stage's music goes before that of the map. With neither, what is playing stays.
    int32_t music = Stage() ? Stage()->BgmId : map ? map->BgmId : 0;
    if (music <= 0) return;
    // Other pieces have no moods and are played as they are.
    if (music == calm) {
        constexpr int nearEnd = 2;
        // The sets a team has when one more wins the match. With a FinalSetResult of 3 it is 2,
        // and the last set begins at 2:2. With 1 it is 0, and the check above zero keeps a match
        // of one set from being tense from its first point.
        int setsToWin = Match.FinalSetResult - 1;
        bool isLastSet = setsToWin > 0 && std::ranges::min(Match.SetResults) >= setsToWin;
        if (isLastSet || std::ranges::max(Match.Scores) + nearEnd >= Match.FinalScore) music = tense;
        // This comes last because a match point outdoes the tense mood. At 24:23 of 25 the leader
        // needs setsToWin sets as well; otherwise it stays tense.
        for (uint8_t team : {1, 2}) {
            if (CanEndSet(team) && Match.SetResults.at(team - 1u) >= setsToWin) music = matchPoint;
        }
    }
    SoundManager::PlayBattleBgm(music);
}

// ---- The rally: a replay knows the next play already, and waits for the ball ----

static Routine CoWaitInReplay(Ref<BattleBall> ball) {
    while (BattleEntry::Now().IsReplayMode && ball && ball->IsPlaying()) co_await NextFrame();
}

// So one sees where the serve is to go: perhaps to somebody at the back. A line judge would stand among the cards.
void BattleManager::LookFromBehind(uint8_t team) {
    bool isRight = GetCurrentCourtType(team) == CourtType::Right;
    battleCamera->LookFromBehind(isRight);
    // The ends of floor and net, the hidden line judges and the aim last until the serve is
    // played. Whatever is added here must be undone in NoticeActionServeDetail.
    floor->SetEnd(isRight ? -1 : 1);
    _battleNet->SetEnd(isRight ? -1 : 1);
    referees->ShowLineJudges(false);
    hitShow->AwaitServe(*Ball()->meshRenderer->GetObject());
}

// Takes back what LookFromBehind has set, at once during the call. The returned routine holds up a
// replay until the ball has landed; in a live match it ends without waiting.
Routine BattleManager::NoticeActionServeDetail(VyrBattleActionResultServe) {
    battleCamera->Follow(Ball()->flyTran, true);
    battleCamera->LookFromSide();
    floor->SetEnd(0);
    _battleNet->SetEnd(0);
    referees->ShowLineJudges(true);
    hitShow->EndAim();
    battleCamera->ResetZoom();
    Match.IsMyTeamServe = false;
    return CoWaitInReplay(Ball());
}
Routine BattleManager::NoticeActionReceiveDetail(VyrBattleActionResultReceive) {
    return CoWaitInReplay(Ball());
}
Routine BattleManager::NoticeActionTossDetail(VyrBattleActionResultToss) { return CoWaitInReplay(Ball()); }
Routine BattleManager::NoticeActionAttackDetail(VyrBattleActionResultAttack) {
    _attackCount++;
    return CoWaitInReplay(Ball());
}

// ---- A point ----

bool BattleManager::IsAtStart() const {
    const StageInfo* stage = Stage();
    std::array<uint8_t, 2> scores{}, sets{};
    // Without a stage, the start is 0:0 in points and in sets.
    if (stage) scores = {stage->StartScoreA, stage->StartScoreB}, sets = {stage->StartSetA, stage->StartSetB};
    return Match.Scores == scores && Match.SetResults == sets;
}

Routine BattleManager::NoticeActionScoreDetailPrevMoveBall(VyrBattleActionResultScore data) {
    realPvPWait->Hide();
    // The notice brings the new scores and not who scored, so this must be read before they are
    // stored: 10:9 becoming 11:9 is a point for team 1. IsGreatPoint counts from the old scores
    // too.
    const uint8_t team = data.ScoreA > Match.Scores[0] ? 1 : 2;
    const bool isGreat = IsGreatPoint(team);
    Match.Scores = {data.ScoreA, data.ScoreB};
    if (IsSetOver()) deuceAlarm->Hide();
    Match.IsShowStart = Match.IsShowStart || IsAtStart();
    // The scorer may not be known here. Then just the board is brought up to date, and the mark of
    // the failed receive is cleared, as CoShowScorer would have done.
    Ref<BattleUnit> scorer = GetUnit(LastScoreData.UnitId);
    if (!scorer) {
        scoreBoard->SetScore(data.ScoreA, data.ScoreB);
        SetFailedReceive(false);
        co_return;
    }
    if (_isFailedReceive) co_await Seconds(0.4f);

    // If the two disagree, the team from the notice is used for all that follows.
    if (team != GetScoreTeam() && GameManager::IsDebug())
        Log::Error("the point is for team " + std::to_string(team) + ", the court saw one for team " +
                   std::to_string(GetScoreTeam()));
    scoreBoard->AddScore(team, false, LastScoreData.Type);
    skillCardShow->Leave();
    ShowPoint(team, *scorer, isGreat);
    floor->stands->Cheer(GetCurrentCourtType(team) == CourtType::Right ? 1 : 0);
    crowd->React(IsOwnTeam(team));
    // Stays empty for an ordinary point. CoShowScorer takes a value both as the place of the
    // celebration and as the sign that the point is great.
    std::optional<glm::vec3> together;
    isGreat ? void(together = Celebrate(team, scorer)) : CheerInPlace(team, *scorer);
    co_await NextFrame();
    co_await CoShowScorer(scorer, scorer->Team == team, together);
}

// Who only watches is glad with both.
bool BattleManager::IsOwnTeam(uint8_t team) const {
    return team == Match.MyTeam || IsMeWatching() || BattleEntry::Now().BattleType == BattleType::OnAir;
}

// On the viewer's side: who has made the point, or lost it. One that the others gave away belongs to the
// whole team.
void BattleManager::ShowPoint(uint8_t team, const BattleUnit& scorer, bool isGreat) {
    // Let the viewer's team be 1. When team 2 scores, its scorer is shown as a point lost. When
    // team 2 errs, it is a gift: a player of team 1 stands under the team's name. For who is glad
    // with both, the viewer follows the scorer, so there are no gifts.
    uint8_t viewer = IsOwnTeam(scorer.Team) ? scorer.Team : Match.MyTeam;
    bool isFault = scorer.Team != team, isGift = isFault && viewer == team;
    scoreShows[GetCurrentCourtType(viewer) == CourtType::Right].Show(
        {.IsWon = viewer == team,
         .Shown = isGift ? GetMiddleUnit(team) : scorer,
         .Name =
             isGift ? scoreBoard->GetTeamName(team)
                    : LanguageManager::GetTypeText(LanguageManager::LanguageType::UnitName, scorer.ClassId()),
         .AtFault = isFault ? scoreBoard->GetTeamName(scorer.Team) : "",
         .How = LastScoreData.Type,
         .IsGreat = isGreat});
}

// Before it counts: an ace, a block, one of the best skills, the end of a long rally or of a set.
bool BattleManager::IsGreatPoint(uint8_t team) const {
    constexpr int32_t bestSkills = 4, longRally = 4;
    const SkillInfo* skill = InfoManager::SkillInfos().Find(LastScoreData.UseSkillClassId);
    // The rarity of a skill counts just when its user has earned the point, not when he has given
    // it away.
    bool isEarned = BattleScoreData::IsAddScoreType(LastScoreData.Type);
    return LastScoreData.Type == BattleScoreType::ServiceAce || LastScoreData.Type == BattleScoreType::AttackBlock ||
           (isEarned && skill && skill->Rarity >= bestSkills) || _attackCount >= longRally || CanEndSet(team);
}

void BattleManager::CheerInPlace(uint8_t team, const BattleUnit& scorer) {
    glm::vec3 middle = (scorer.Team == team ? scorer : GetMiddleUnit(team)).ScenePosition();
    int32_t number = 0;
    for (BattleUnit* unit : GetCourtTeamUnits(team)) {
        // The scorer is left out because CoShowScorer moves him. If he has lost the point, he
        // isn't in this team and all of it cheers. The handles are kept so that LeaveTeam can stop
        // them.
        if (unit != &scorer) _cheers.push_back(StartRoutine(CoCheer(unit, middle, number++)));
    }
}

// The team runs together, the other one can't believe it.
glm::vec3 BattleManager::Celebrate(uint8_t team, const Ref<BattleUnit>& scorer) {
    // Paper falls for a point that was earned, not for one given away.
    if (scorer->Team == team) hitShow->RainPaper(scorer->ScenePosition());
    glm::vec3 together = RunTogether(team, *scorer);
    int32_t number = 0;
    for (BattleUnit* unit : GetCourtTeamUnits(static_cast<uint8_t>(3 - team))) {
        // Who is still in an action isn't interrupted, and a scorer who lost the point is left to
        // CoShowScorer.
        if (unit == scorer.Get() || !unit->UnitAnimator()->IsWaiting()) continue;
        unit->Move().SetWaitTime(2.5f);
        // Every second one cries. The counter has already moved on, so with five of them the
        // values are 0.28, 0.54 and 0.28.
        if (number++ % 2 == 0)
            unit->PlayAni(UnitAniType::EmoteCry, 0.15f + 0.13f * static_cast<float>(number % 4));
    }
    return together;
}

// Of all orders the one in which they have the shortest ways, squared.
static std::vector<glm::vec3> ShareOut(std::vector<glm::vec3> places, std::span<BattleUnit* const> units) {
    // There must be a unit for each place. No places give an empty list.
    std::vector<glm::vec3> best = places;
    float least = std::numeric_limits<float>::max();
    // The permutations start from the sorted order, or some would be left out. They compare by x
    // alone, so two places with the same x would count as one and their exchange would not be
    // tried.
    std::ranges::sort(places, {}, &glm::vec3::x);
    do {
        float sum = 0;
        for (size_t i = 0; i < places.size(); i++) {
            glm::vec3 way = places[i] - units[i]->ScenePosition();
            sum += glm::dot(way, way);
        }
        // With five places 120 orders are compared. Of equal sums the first stays.
        if (sum < least) least = sum, best = places;
    } while (std::ranges::next_permutation(places, {}, &glm::vec3::x).found);
    return best;
}

// As for a photograph, clear of the net, with who has scored in front.
glm::vec3 BattleManager::RunTogether(uint8_t team, BattleUnit& scorer) {
    // Offsets from the middle: x towards the net, y away from the viewer. No two share an x, which
    // ShareOut needs.
    constexpr glm::vec2 behind[] = {
        {-1.5f, 0.5f}, {1.5f, 0.6f}, {-0.75f, 2.4f}, {0.75f, 2.3f}, {-2.25f, 1.9f}};
    const float side = GetCurrentCourtType(team) == CourtType::Right ? 1 : -1;
    const bool isEarned = scorer.Team == team;
    BattleUnit& first = isEarned ? scorer : GetMiddleUnit(team);
    Vec2 half = BattleGround::GetGround(team, IsReverseCourt).center();
    // The middle is kept 2.6 to 5.2 from the net: a scorer at x = 1 on the right gathers them at
    // 2.6, one at -7 on the left at -5.2. The foremost offset of 1.5 then still leaves 1.1 to the
    // net.
    glm::vec3 from = isEarned ? scorer.ScenePosition() : GetBattlePosToWorldPos(half),
              middle(side * std::clamp(side * from.x, 2.6f, 5.2f), 0, std::clamp(from.z, -1.6f, 1.0f));
    std::vector<BattleUnit*> others;
    std::vector<glm::vec3> places;
    for (BattleUnit* unit : GetCourtTeamUnits(team)) {
        // There are five places behind the first. More units than that stay where they are.
        if (unit == &first || others.size() == std::size(behind)) continue;
        glm::vec2 place = behind[others.size()];
        others.push_back(unit);
        places.push_back(middle + glm::vec3(-side * place.x, 0, place.y));
    }
    // The ways are measured from where the units stand now, so this comes before the first run is
    // started.
    places = ShareOut(std::move(places), others);
    int32_t number = 1;
    _cheers.push_back(StartRoutine(CoRunToCheer(&first, middle, middle, number)));
    for (size_t i = 0; i < others.size(); i++)
        _cheers.push_back(StartRoutine(CoRunToCheer(others[i], places[i], middle, ++number)));
    return middle;
}

// Waits for the current action to end, or for a move to begin. It also returns when the unit is
// gone, so callers must check the unit again.
static Routine CoLand(Ref<BattleUnit> unit) {
    while (unit && !unit->UnitAnimator()->IsWaiting() && !unit->Move().IsMoving()) co_await NextFrame();
}

Routine BattleManager::CoRunToCheer(Ref<BattleUnit> unit, glm::vec3 place, glm::vec3 middle, int32_t number) {
    constexpr float longestRun = 0.9f, haste = 2.2f, there = 0.2f;
    constexpr int mostRuns = 3;  // an action that ends may stop him on the way
    // Nobody starts in the same moment as his neighbour: numbers 1, 2, 3 and 4 wait 0.08, 0.16,
    // 0.24 and 0 seconds.
    co_await Seconds(0.08f * static_cast<float>(number % 4));
    co_await CoLand(unit);
    // Within 0.2 of the place he has arrived. After three runs he cheers wherever he stands.
    for (int run = 0; run < mostRuns && unit && GetDistance(unit->ScenePosition(), place) > there; run++) {
        unit->SetLockRotation();
        unit->LookAt(place);
        unit->ForceMoveLimitTime(place, false, longestRun, haste, true);
        while (unit && unit->Move().IsMoving()) co_await NextFrame();
        co_await CoLand(unit);
    }
    co_await CoCheer(unit, middle, number);
}

// Turned half to who has scored, half to the viewer. The winners of a set go on until they leave.
Routine BattleManager::CoCheer(Ref<BattleUnit> unit, glm::vec3 middle, int32_t number) {
    constexpr UnitAniType glad[] = {UnitAniType::EmoteGreat, UnitAniType::EmoteNice,
                                    UnitAniType::EmoteFighting};
    co_await CoLand(unit);
    if (!unit) co_return;
    constexpr float toViewer = 0.8f, leastToViewer = 0.3f;
    glm::vec3 place = unit->ScenePosition();
    float way = middle.x - place.x;
    unit->SetLockRotation();
    // Negative z is towards the viewer. Someone 2 to the side of the middle looks 1.6 that way.
    // Who stands in the middle has no way to the side, and the least value still gives him a
    // direction.
    unit->LookAt(place + glm::vec3(way, 0, -std::max(toViewer * std::abs(way), leastToViewer)));
    // One cheer for an ordinary point, and one after the other while the set is over, through the
    // three motions in turn. The frame in between must stay: if CoLand returned at once, the loop
    // would never give way.
    do {
        unit->Move().SetWaitTime(2.5f);
        unit->PlayAni(glad[number++ % 3]);
        co_await NextFrame();
        co_await CoLand(unit);
    } while (unit && IsSetOver());
}

// The one nearest to the middle of his team's half. The result is dereferenced unchecked, so the
// team must have somebody on the court.
BattleUnit& BattleManager::GetMiddleUnit(uint8_t team) const {
    Vec2 middle = BattleGround::GetGround(team, IsReverseCourt).center();
    return **std::ranges::min_element(GetCourtTeamUnits(team), {}, [&](const BattleUnit* unit) {
        return GetDistance(unit->ScenePosition(), GetBattlePosToWorldPos(middle));
    });
}

// One sees first where the ball has landed, then it comes back to who has won it.
Routine BattleManager::CoShowScorer(Ref<BattleUnit> scorer, bool isScore, std::optional<glm::vec3> team) {
    // A scorer who celebrates is already moved by CoRunToCheer, and two routines would pull at
    // him. One who has lost a great point is still handled here.
    const bool isGreat = team.has_value(), isCelebrating = isGreat && isScore;  // then he does so by himself
    // A great point takes 1.8 seconds in pauses, an ordinary one 0.65.
    const std::array<float, 4> pauses =
        isGreat ? std::array{0.2f, 0.3f, 0.5f, 0.8f} : std::array{0.1f, 0.1f, 0.35f, 0.1f};
    if (!isCelebrating) {
        scorer->Stop(false);
        scorer->Move().SetWaitTime(1.5f);
        scorer->SetLockRotation();
        scorer->SetLookRotation(isScore ? 150 : 130);
    }
    isScore ? battleCamera->Follow(scorer->GetObject(), true) : battleCamera->StopFollow();
    co_await Seconds(pauses[0]);
    // For an ordinary point the value is empty, which is also how LeaveTeam ends the view of the
    // team.
    battleCamera->ShowTeam(team);
    // The distance along the court sets the zoom of an ordinary point: 13 gives 1, 5 is raised to
    // 0.8, and beyond 13.65 it stays at 1.05.
    float toBall = std::abs(Ball()->CurrentBallPos().x - scorer->ScenePosition().x);
    if (isGreat)
        battleCamera->PlayZoom(0.7f, IsSetOver() ? 0 : 1.6f);
    else
        battleCamera->PlayZoom(std::clamp(toBall / 13, 0.8f, 1.05f), 1.2f);  // both are to be seen
    co_await Seconds(pauses[1]);
    if (!isCelebrating) scorer->PlayAni(isScore ? UnitAniType::EmoteNice : UnitAniType::EmoteCry);
    co_await Seconds(pauses[2]);
    // Who has joined a match may see the point before the ball has landed.
    if (!Ball()->IsPlaying())
        Ball()->ThrowTo(isScore ? *scorer : GetMiddleUnit(static_cast<uint8_t>(3 - scorer->Team)));
    co_await Seconds(pauses[3]);
    // The lock was set above under the same condition. A celebrating scorer keeps the one from his
    // own routine.
    if (!isCelebrating) scorer->ReleaseRotation();
    while (isGreat && scoreBoard->IsPlaying()) co_await NextFrame();
    SetFailedReceive(false);
}

// Stops the cheers wherever they are and gives the camera back. It is called after each point that
// doesn't end the set, and otherwise at the set's result, so that the winners can go on until
// then.
void BattleManager::LeaveTeam() {
    for (RoutineHandle& cheer : _cheers) cheer.Stop();
    _cheers.clear();
    battleCamera->ShowTeam({});
    battleCamera->StopFollow();
}

Routine BattleManager::NoticeActionScoreDetailAfterMoveBall(VyrBattleActionResultScore) {
    if (!IsSetOver()) LeaveTeam();
    RefreshFeverAlarm();
    stars->Check();
    if (IsUseDeuce())
        ShowDeuceAlarm();
    else
        ShowLastPointAlarm();
    // Cleared after the alarms, because both ways to them read it: just the first point after
    // joining is treated differently.
    _isBattleLoginDeuceAlarmCheck = false;
    return {};
}

// Who joins a running match sees the alarm that stands, without its effect.
void BattleManager::ShowAlarm(UIEffect effect, bool isForA, bool isForB, bool isKeepPrevAlarm) {
    if (!_isBattleLoginDeuceAlarmCheck) return deuceAlarm->Show(effect, isForA, isForB, isKeepPrevAlarm);
    deuceAlarm->On();
    deuceAlarm->SetAlarm(effect, isForA, isForB, isKeepPrevAlarm);
}

// With two points of lead to win: deuce, and set or match points of who leads, on the point that he makes.
void BattleManager::ShowDeuceAlarm() {
    int a = Match.Scores[0], b = Match.Scores[1];
    // With 25 to win nothing is shown below 24. Once the set is over there is no alarm to give.
    if (std::max(a, b) < Match.FinalScore - 1 || IsSetOver()) return;
    if (a == b) {
        ShowAlarm(UIEffect::UIBattleDuece, true, true, false);
        // From a tie the set takes two more points in a row: at 24:24 the checker gets 26.
        return clearStarChecker->SetFinalScore(a + 2);
    }
    uint8_t leader = a > b ? 1 : 2;
    // At 22:24 becoming 23:24 the leader's alarm was given a point earlier, so it isn't repeated.
    // Who has just joined gets it whoever scored.
    if (!_isBattleLoginDeuceAlarmCheck && GetScoreTeam() != leader) return;
    // The leader lacks one set, so this point would win the match and not just the set.
    bool isMatchPoint = Match.FinalSetResult - 1 == Match.SetResults[leader - 1u];
    bool isOwn = IsOwnTeam(leader);
    UIEffect effect = isMatchPoint ? (isOwn ? UIEffect::UIBattleDueceMatch1 : UIEffect::UIBattleDueceMatch2)
                                   : (isOwn ? UIEffect::UIBattleDueceSet1 : UIEffect::UIBattleDueceSet2);
    ShowAlarm(effect, leader == 1, leader == 2, false);
}

void BattleManager::ShowLastPointAlarm() {
    if (Stage() && Stage()->IsTutoStage) return;
    uint8_t scorer = GetScoreTeam();
    // The scoring team may be neither, and the score is looked up by it below.
    if (scorer != 1 && scorer != 2) return;
    // Reaching the last point gives the alarm once for each team. At 24:24 the second one asks to
    // keep the first, by the last argument.
    if (Match.Scores[scorer - 1u] != Match.FinalScore - 1) return;
    ShowAlarm(scorer == 1 ? UIEffect::UIBattleDueceMatch1 : UIEffect::UIBattleDueceMatch2, scorer == 1,
              scorer == 2, true);
}

// Who has joined a running match has nothing to be ready for at first.
Routine BattleManager::ScoreWaitForSelecting() {
    // The first call after joining returns at once and marks the start as done; later calls wait
    // as usual. In a match that wasn't joined the mark is left untouched.
    if (_isBattleLogin && !std::exchange(_isBattleLoginInitComplete, true)) return {};
    return BattleBase::ScoreWaitForSelecting();
}

// ---- Sets, and the end ----

Routine BattleManager::NoticeActionSetResultDetail(VyrBattleActionResultSetResult data) {
    // Found by comparing with the old sets, so it must come before they are overwritten. It is 0
    // when neither count has risen, and then nobody is applauded.
    uint8_t winner = data.SetScoreA > Match.SetResults[0] ? 1 : data.SetScoreB > Match.SetResults[1] ? 2 : 0;
    Match.SetResults = {data.SetScoreA, data.SetScoreB};
    crowd->SetTense(false);
    if (winner != 0) crowd->Applaud();
    if (!data.IsEndGame) {
        if (winner != 0) {
            // The winners of the set have been cheering since its last point. They are stopped
            // here, before the courts change.
            LeaveTeam();
            battleCamera->ResetZoom();
            SoundManager::PlayBgmOnce(IsOwnTeam(winner) ? "Point_Won" : "Point_Lost");
        }
        SetReverseCourt(data.SetScoreA + data.SetScoreB);
        scoreBoard->RefreshReverse();
        scoreBoard->SetSet(data.SetScoreA, data.SetScoreB);
        scoreBoard->SetScore(0, 0);
        deuceAlarm->Hide();
        // From here on IsSetOver is false again. After the last set the scores stay, so the
        // winners of the match go on cheering.
        Match.Scores = {};
        co_return;
    }
    FrontUiManager::GetInstance()->questProgress->SetShowLock(true);
    while (scoreBoard->IsPlaying()) co_await NextFrame();
    if (winner != 0 && IsOwnTeam(winner)) hitShow->RainPaper(GetMiddleUnit(winner).ScenePosition());
}

// Before their bench: on the way of other courts they would pass close to the viewer and hide the match.
glm::vec3 BattleManager::GetEntryPlace(const BattleUnit& unit, bool isReverseCourt) const {
    constexpr float bench = 6.9f, beforeBench = 6.1f, gap = 0.7f;
    constexpr int32_t places = 6;
    // Positions 0 to 5 are spread from -1.75 to 1.75 around the bench, and position 6 falls on 0.
    // On the left it stands at -6.9 - 1.75 = -8.65.
    float aside = gap * (static_cast<float>(unit.RotatePosition % places) - 2.5f);
    return {(BattleGround::GetCourtIndex(unit.Team, isReverseCourt) == 0 ? -bench : bench) + aside, 0, beforeBench};
}

// Returns as soon as the walk is started. Its handle isn't among the cheers, so LeaveTeam doesn't
// stop it.
bool BattleManager::WalkToOtherEnd(BattleUnit& unit, int32_t place) {
    StartRoutine(CoWalkToOtherEnd(&unit, place));
    return true;
}

// Around the post that is nearer to the viewer, the teams past each other, each in a file: first who goes
// farthest.
Routine BattleManager::CoWalkToOtherEnd(Ref<BattleUnit> unit, int32_t place) {
    constexpr float seconds = 1.9f, outside = -5.3f, gap = 1, lastAtPost = 1.3f, apart = 0.12f;
    // Team 2 goes round 1 farther out than team 1, so the files don't run into each other. The end
    // is taken from the court that is the team's at this moment, so the sides must have been
    // exchanged before.
    glm::vec3 post(0, 0, outside - (unit->Team == 1 ? 0 : gap)), end = *GetPresentationPlace(*unit, place);
    // Place 1 takes 1.3 seconds to the post and 0.6 from there, place 6 takes 0.7 and 1.2. So they
    // pass the post one by one and all arrive after 1.9. The time stays above zero up to place 11.
    float toPost = lastAtPost - apart * static_cast<float>(place - 1);
    for (auto [goal, time] : {std::pair{post, toPost}, {end, seconds - toPost}}) {
        unit->SetLockRotation();
        unit->LookAt(goal);
        unit->Move().ForceMoveTime(goal, time);
        unit->PlayAni(UnitAniType::Run);
        while (unit && unit->Move().IsMoving()) co_await NextFrame();
        if (!unit) co_return;
    }
    unit->ReleaseRotation();
    unit->SetLookRotation(180);
}

// The winners go on celebrating.
bool BattleManager::IsStayingAfterMatch(const BattleUnit& unit) const { return unit.Team == GetScoreTeam(); }

// The data must be there; it is read before the first wait and not afterwards.
Routine BattleManager::NoticeActionEndGameDetail(const VyrBattleActionResultEndGame* data) {
    Match.WinTeam = data->WinTeam;
    Match.MvpUnitId = data->MvpUnitId;
    Match.UnitRecords.assign(data->UnitRecords.begin(), data->UnitRecords.end());
    FrontUiManager::CloseLoading();
    Match.IsPlaying = false;
    if (NetworkManager* net = NetworkManager::GetInstance()) net->LastReceivePacketDiconnectCheck();
    while (SignManager::IsSigningIn()) co_await NextFrame();
    // The report comes last, when the result is stored in Match and no sign-in is running any
    // more.
    clearReport->Report();
}

}  // namespace vyr
