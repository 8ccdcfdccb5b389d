/*
 * Plays a match between two randomly drawn schools without a player and keeps a score line up to
 * date. OnWake starts the set-up; after that the notices of the simulation drive everything, each
 * storing its numbers before RefreshScore rebuilds the text. When the game ends, Finish resets it
 * for another match or, in the single-match scene, prints the score and quits.
 */
#include "match/play/LeagueMatch.h"

#include "app/GameManager.h"
#include "core/common/FormatText.h"
#include "core/common/QzRandom.h"
#include "data/load/InfoManager.h"
#include "data/tables/BattleMapInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/VyrLeagueInfo.h"
#include "engine/Engine.h"
#include "engine/Scene.h"
#include "engine/widgets/Label.h"
#include "engine/world/Camera.h"
#include "engine/world/Renderer.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleGround.h"
#include "match/court/BattleReferees.h"
#include "match/court/camera/BattleCamera.h"
#include "match/court/place/CourtFloor.h"
#include "match/court/place/CourtStands.h"

namespace vyr {

namespace {

constexpr float secondsAfterMatch = 5;

}  // namespace

class OneLeagueMatch : public LeagueMatch {
  protected:
    void Finish() override {
        std::printf("%s\n", GetScoreText().c_str());
        Engine::GetInstance()->Quit();
    }
};

}  // namespace vyr

COMPONENT(vyr::LeagueMatch)
COMPONENT(vyr::OneLeagueMatch)

namespace vyr {

void LeagueMatch::DefineScenes() {
    Scenes::Define<LeagueMatch>("match");
    Scenes::Define<OneLeagueMatch>("one match");
}

void LeagueMatch::OnWake() { Init(); }

void LeagueMatch::InitDetail() {
    BattleGround::SetBattleData();
    courtCamera->Init(BackgroundData, BattleCameraData());
    floor->GetObject()->SetLayerOfAll(GameManager::GetLayer(CameraLayer::BattleMap));

    interfaceCamera->IsOrthographic = true;
    interfaceCamera->Size = 360;
    interfaceCamera->Depth = 1;
    // Layers is a bit mask, so the layer number becomes a bit: layer 5 would give 32. The label is
    // put on the same layer below, or this camera wouldn't draw it.
    interfaceCamera->Layers = 1u << GameManager::GetLayer(CameraLayer::UI);
    scoreLabel->GetObject()->SetLayer(GameManager::GetLayer(CameraLayer::UI));
    scoreLabel->GetObject()->SetLocalPosition({0, 320, 0});
    scoreLabel->SetSize(1200, 50);
    scoreLabel->SetFontSize(32);
    UseShow = true;
}

void LeagueMatch::SetLocalPlayDetail(VyrBattlePlay& battlePlay) {
    const auto& schools = InfoManager::VyrLeagueInfos().At(VyrLeagueInfo::LeagueClassId)->SchoolDatas;
    int32_t count = static_cast<int32_t>(schools.size());
    int32_t first = QzRandom::Next(count);
    // The step from the first school is 1 to count - 1, so the two always differ if Next(n) gives
    // 0 to n - 1. With 8 schools, first 6 and a draw of 3, the second is (6 + 1 + 3) % 8 = 2. The
    // league needs at least two schools.
    int32_t second = (first + 1 + QzRandom::Next(count - 1)) % count;
    battlePlay.SetRandomMatch(schools[static_cast<size_t>(first)], schools[static_cast<size_t>(second)],
                              InfoManager::Now());
    battlePlay.IsWatched = true;
}

void LeagueMatch::PlayReferee(BattleReferee::RefereeType type, RefereeAniType aniType) {
    referees->PlayReferee(type, aniType);
}

Routine LeagueMatch::NoticeActionInitGameDetail(const VyrBattleActionResultInitGame* data) {
    MapId = data->MapId;
    ShowPlace(*floor, *courtCamera);
    // NoticeActionInitGame has filled the player list before it awaits this, and both entries are
    // needed here.
    floor->stands->Fill({Players().at(0).SchoolId, Players().at(1).SchoolId});
    // Without a row for the map no referees are made, but the match goes on.
    if (const BattleMapInfo* map = InfoManager::BattleMapInfos().Find(MapId)) referees->Make(*map);
    referees->Follow(Ball()->meshRenderer->GetObject());
    _scores = _setScores = {};
    RefreshScore();
    co_return;
}

Routine LeagueMatch::NoticeActionScoreDetailAfterMoveBall(VyrBattleActionResultScore data) {
    _scores = {data.ScoreA, data.ScoreB};
    RefreshScore();
    co_return;
}

Routine LeagueMatch::NoticeActionSetResultDetail(VyrBattleActionResultSetResult data) {
    _setScores = {data.SetScoreA, data.SetScoreB};
    // After the last set the points stay, so that the final line still shows them. Otherwise they
    // start again at 0, and the teams stand reversed after an odd number of sets: 1 : 0 is
    // reversed, 1 : 1 is not.
    if (!data.IsEndGame) {
        _scores = {};
        IsReverseCourt = (data.SetScoreA + data.SetScoreB) % 2 == 1;
    }
    RefreshScore();
    co_return;
}

Routine LeagueMatch::NoticeActionEndGameDetail(const VyrBattleActionResultEndGame*) {
    // Leaves the final score in view before Finish resets or quits.
    co_await Seconds(secondsAfterMatch);
    Finish();
}

std::string LeagueMatch::GetScoreText() const {
    // Before the players are known there are no names to look up, so the text is empty.
    if (_playerList.size() < 2) return {};
    auto name = [this](size_t team) {
        return LanguageManager::GetTypeText(LanguageManager::LanguageType::SchoolName,
                                            _playerList[team].SchoolId);
    };
    // Scores are stored by team and only the display is swapped. With reversed ends, scores of 25
    // and 19 read 19 : 25, the second school's name first.
    size_t left = IsReverseCourt ? 1 : 0, right = 1 - left;  // as the teams stand
    return FormatText("{0} {1} : {2} {3} (sets {4} : {5})", name(left), _scores[left], _scores[right],
                      name(right), _setScores[left], _setScores[right]);
}

void LeagueMatch::RefreshScore() { scoreLabel->SetText(GetScoreText()); }

}  // namespace vyr
