/*
 * Runs the training match behind the lobby through the hooks of BattleBase. SetLocalPlayDetail
 * fills it from the AutoTraining deck and remembers that line-up, which IsOfCurrentSquad later
 * compares with the player's present one. The notice hooks then keep the score, the coach's signs
 * and the looks of the figures up to date. The match can go on with no home screen attached, so
 * _manager is tested before use, and SetManager shows whatever score has been reached by then.
 */
#include "lobby/home/LobbyHomeBattle.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/DeckInstance.h"
#include "data/records/UnitInstance.h"
#include "engine/Scene.h"
#include "engine/world/Renderer.h"
#include "lobby/home/HomeCourt.h"
#include "lobby/home/LobbyHomeManager.h"
#include "lobby/home/LobbyHomeTraining.h"
#include "lobby/home/idle/LobbyHomeCoolTimeReward.h"
#include "lobby/home/idle/LobbyHomeCoolTimeRewardModel.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleGround.h"
#include "match/court/BattleUnit.h"
#include "ui/effect/VyrEffectManager.h"
#include "ui/figure/TeamColors.h"
#include "ui/figure/UnitAnimator.h"

COMPONENT(vyr::LobbyHomeBattle)

namespace vyr {

LobbyHomeBattle* LobbyHomeBattle::MakeNew() {
    LobbyHomeBattle* battle = MakeInstance(GetTemplate<LobbyHomeBattle>(), nullptr);
    // Without this the match would go with the scene in which it was made.
    battle->GetObject()->KeepAcrossScenes();
    return battle;
}

void LobbyHomeBattle::SetManager(LobbyHomeManager* manager) {
    _manager = manager;
    RefreshScore();
}

void LobbyHomeBattle::RefreshScore() {
    if (_manager) _manager->training->ShowScore({_setScoreA, _setScoreB}, {_setResultA, _setResultB});
}

// ---- the match ----

bool LobbyHomeBattle::IsOfCurrentSquad() const {
    const auto* deck = MyPlayer()->DeckList.Find(DeckType::AutoTraining);
    // False also when there is no such deck. A change of shirts alone is enough to make the
    // running match outdated.
    return deck && (*deck)->UnitIds == _unitIds && _school == TeamColors::MySchool();
}

void LobbyHomeBattle::SetLocalPlayDetail(VyrBattlePlay& battlePlay) {
    const ClientPlayerInstance& player = *MyPlayer();
    // A copy, so that setting the school below leaves the player's own deck as it is.
    DeckInstance deck = *player.DeckList.At(DeckType::AutoTraining);
    deck.School = _school = TeamColors::MySchool();
    // Kept together with _school for IsOfCurrentSquad; both must be what the match was really
    // started with.
    _unitIds = deck.UnitIds;
    battlePlay.SetTrainingMatch(
        {.Player = player, .Units = player.UnitList, .Coaches = player.CoachList, .Deck = deck},
        InfoManager::Now());
}

void LobbyHomeBattle::InitDetail() {
    IsHeard = UseShow = UseVoice = false;
    BattleGround::SetLobbyData();
}

void LobbyHomeBattle::ObjOffDetail() { VyrEffectManager::DestroySelf(); }

// Who walks off between sets or for a substitute leaves the room: nobody is seen outside of it.
void LobbyHomeBattle::OnLateStep() {
    BattleBase::OnLateStep();
    constexpr float Front = -6, Threshold = 0.7f;
    for (const auto& [id, unit] : Units()) {
        // How far the unit is past z = -6. At -6 it is opaque, at -6.35 the alpha is 1 - 0.35 /
        // 0.7 = 0.5, and from -6.7 on it is invisible. The clamp keeps units inside the room at 1.
        float outside = Front - unit->ScenePosition().z;
        UnitAnimator* figure = unit->GetObject()->GetComponentInChildren<UnitAnimator>(true);
        if (figure) figure->SetMaterialFloat("_Alpha", std::clamp(1 - outside / Threshold, 0.0f, 1.0f));
    }
}

// There is no referee here: the coach beside the court gives the signs.
void LobbyHomeBattle::PlayReferee(BattleReferee::RefereeType type, RefereeAniType aniType) {
    // Signs of other referees are dropped, since one coach stands in for the main one only.
    // Without a home screen there is no coach to give them.
    if (type != BattleReferee::RefereeType::Main || !_manager) return;
    if (LobbyHomeCoolTimeRewardModelCoach* coach = _manager->coolTimeReward->CoachModel)
        coach->PlayAni(aniType);
}

// ---- its notices ----

std::optional<glm::vec3> LobbyHomeBattle::GetPresentationPlace(const BattleUnit& unit, int32_t) const {
    return unit.ScenePosition();
}

Routine LobbyHomeBattle::NoticeActionInitUnitDetail(const VyrBattleActionResultInitUnit*) {
    RefreshBattleUnitPosition();
    for (const auto& [id, unit] : Units())
        unit->GetObject()->GetComponentInChildren<UnitAnimator>(true)->GetObject()->SetLocalScale(
            glm::vec3(HomeFigureSize));
    // Needs the units in place, as it goes by their team and rotation position.
    MarkStrongest();
    constexpr float BallSize = 1.5f;
    Ball()->meshRenderer->GetObject()->SetLocalScale(glm::vec3(BallSize));
    return {};
}

// Gives a golden rim to the player's unit with the highest overall value among those in positions
// 1 to 6 of team 1. On a tie the first one met keeps it, because a later one must be strictly
// better.
void LobbyHomeBattle::MarkStrongest() {
    constexpr float RimSize = 14;
    int32_t most = 0;
    Ref<UnitAnimator> strongest;
    for (const auto& [id, unit] : Units()) {
        bool isOnCourt = unit->RotatePosition >= 1 && unit->RotatePosition <= 6;
        // Stays null for opponents and for units off the court, which the next line then skips.
        auto own = unit->Team == 1 && isOnCourt ? MyPlayer()->GetUnitByClassId(unit->ClassId()) : nullptr;
        if (!own || own->GetOverall() <= most) continue;
        most = own->GetOverall();
        strongest = unit->UnitAnimator();
    }
    if (strongest) strongest->SetRim(UnitAnimator::Gold, RimSize);
}

Routine LobbyHomeBattle::NoticeActionReadyServeDetailPrevResetPosition(VyrBattleActionResultReadyServe data) {
    const BattleUnit* server = GetUnit(data.ServerId);
    // An unknown server counts as the other side's and gets ReadyServe_1.
    bool isOwn = server && server->Team == 1;
    PlayReferee(BattleReferee::RefereeType::Main,
                isOwn ? RefereeAniType::ReadyServe_2 : RefereeAniType::ReadyServe_1);
    return {};
}

Routine LobbyHomeBattle::NoticeActionScoreDetailPrevMoveBall(VyrBattleActionResultScore data) {
    _setScoreA = data.ScoreA;
    _setScoreB = data.ScoreB;
    RefreshScore();
    return {};
}

Routine LobbyHomeBattle::NoticeActionSetResultDetail(VyrBattleActionResultSetResult data) {
    _setResultA = data.SetScoreA;
    _setResultB = data.SetScoreB;
    _setScoreA = _setScoreB = 0;
    // The sides change after each set: at 1:0 the sum is odd and the court is reversed, at 1:1 it
    // is even and the court is as at the start.
    IsReverseCourt = (data.SetScoreA + data.SetScoreB) % 2 == 1;
    RefreshScore();
    return {};
}

Routine LobbyHomeBattle::NoticeActionEndGameDetail(const VyrBattleActionResultEndGame*) {
    // Points and sets are cleared before the reset, so the next match counts from 0:0.
    _setScoreA = _setScoreB = _setResultA = _setResultB = 0;
    ResetGame();
    return {};
}

}  // namespace vyr
