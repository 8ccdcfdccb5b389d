/*
 * Lays out a track of level rewards and lets the player take the goods on it. The rows are made
 * once from the reward table; after that RefreshReward brings everything up to date from MyPlayer:
 * the progress of each row, the next goods, the button, the finger, the experience bubble and the
 * scroll position. Taking goods sends a request, and its answer leads back to RefreshReward. Two
 * values of the player matter throughout: Level, which is how far the team has come, and
 * RewardLevel, up to which goods have been taken.
 */
#include "lobby/level/LobbyLevelRewardManager.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PlayerExpRewardInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Scene.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/level/LobbyLevelRewardObj.h"
#include "net/packets/PlayerPackets.h"
#include "net/web/RankMessages.h"
#include "ui/ResourceManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/effect/RewardBtnGlow.h"
#include "ui/effect/RewardFinger.h"
#include "ui/figure/TeamColors.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyLevelRewardManager)

namespace vyr {

using StepRewardType = PlayerExpRewardInfo::StepRewardType;

// The width of one row on the track, used to turn a row number into a scroll distance.
constexpr float RowWidth = 462;

std::string LobbyLevelRewardManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::TeamLevel);
}

void LobbyLevelRewardManager::InitDetail() {
    constexpr float ArrowWay = 15, ArrowSeconds = 0.5f;
    int32_t mostStamina =
        InfoManager::PlayerExpRewardInfo().GetMaxStamina(ConstantInfo::Player.PlayerMaxLevel);
    explanationLabel->SetText(LanguageManager::GetText(LanguageKey::LevelRewardExplanation, mostStamina));
    ShowLeader();
    PlayerNews::Listen(this, {PlayerPart::Titles}, &LobbyLevelRewardManager::ShowLeader);
    MakeRows();
    // The arrows swing outwards from where they stand, the left one by -15 and the right one by
    // 15, and back without end.
    for (auto [arrow, way] : {std::pair(leftArrow.Get(), -ArrowWay), {rightArrow.Get(), ArrowWay}}) {
        Object* object = arrow->GetObject();
        TweenX(object, object->LocalPosition().x + way, ArrowSeconds)
            .Ease(EaseType::easeInQuint)
            .ThereAndBack(Tween::Forever);
    }
    NewAlarmManager::GetInstance().Watch(AlarmType::PlayerTitle, *profileButton);
}

void LobbyLevelRewardManager::ShowLeader() {
    // Without a player or a known leader the picture stays as it is.
    const UnitInfo* leader =
        MyPlayer() ? InfoManager::UnitInfos().Find(MyPlayer()->LeaderUnitClassId) : nullptr;
    if (leader)
        ResourceManager::SetUnitIconTexture(*leaderTexture, *leader, TeamColors::MyShirt(leader->ClassId));
}

// Of several rewards at one level only one shows: contents before goods, goods before squads.
void LobbyLevelRewardManager::MakeRows() {
    std::vector<LobbyLevelRewardObj::StepReward> rewards;
    for (StepRewardType type : {StepRewardType::Content, StepRewardType::Good, StepRewardType::Deck}) {
        for (const auto& reward : InfoManager::PlayerExpRewardInfo().StepRewards) {
            // If level 10 brings both goods and a squad, the goods are added in their turn and the
            // squad then finds its level told. The same holds within one type, where the first in
            // the table wins.
            bool isTold = std::ranges::any_of(
                rewards, [&](const auto& other) { return other->Level == reward->Level; });
            if (reward->Type() == type && !isTold) rewards.push_back(reward);
        }
    }
    // FindNextGood and RefreshProgress both walk the rows expecting rising levels.
    std::ranges::stable_sort(rewards, {}, [](const auto& reward) { return reward->Level; });
    const auto& open = MyPlayer()->ContentOpen;
    bool hasRealPvp = open && open->IsOpenContent(SystemContent::RealPvp);
    for (const auto& reward : rewards) {
        auto* content = dynamic_cast<const PlayerExpRewardInfo::StepRewardContent*>(reward.get());
        // Goods and squads give a null content here and pass.
        if (content && content->OpenType == OpenContentType::RealPvp && !hasRealPvp) continue;
        _levelRewardObjList.push_back(MakeInstance(objPref.Get(), rowGrid->GetObject()));
        _levelRewardObjList.back()->Init(reward, Bound(this, &LobbyLevelRewardManager::ClickReward));
    }
    rowGrid->Reposition();
}

void LobbyLevelRewardManager::SetBaseDetail() { RefreshReward(); }

void LobbyLevelRewardManager::TimeLineEndAction() {
    // RefreshReward leaves the finger out while the opening timeline runs; this makes up for it.
    if (IsGetReward()) ShowFinger();
}

// ---- what it shows ----

void LobbyLevelRewardManager::RefreshReward() {
    if (_levelRewardObjList.empty()) return;
    playerLevelLabel->SetText(std::to_string(MyPlayer()->Level()));
    // Goes first: it sets every row, which also takes the mark for taking off each of them. The
    // mark for the next goods and the bubble, which reads a bar's value, have to follow.
    int current = RefreshProgress();
    _currentGoodTypeRewardStep = FindNextGood();
    if (_fingerEffect) _fingerEffect->Hide();
    // Reads _currentGoodTypeRewardStep, so the next goods must have been found by now.
    bool isReady = IsGetReward();
    getAllButton->SetActive(isReady);
    if (isReady) {
        RewardBtnGlow::PlayGlowEffect(*getAllButton->GetComponent<Sprite>());
        _levelRewardObjList[size_t(_currentGoodTypeRewardStep)]->SetLockDetailView(true);
        if (IsTimelineEnd()) ShowFinger();
    }
    ShowExp(current);
    // A move that still waits for its frames would otherwise shift the track a second time.
    _coMoveScroll.Stop();
    // Goes to the goods that can be taken, or else to the row before the one in progress.
    StartRoutine(_coMoveScroll, CoMoveScroll(isReady ? _currentGoodTypeRewardStep : std::max(0, current - 1)));
}

// Rows up to the player's level are full and those beyond the first open one are empty. That one
// shows the share of experience between the row before and itself: with 100 needed before, 300 for
// this row and 150 gained, it is 50 / 200 = 0.25.
int LobbyLevelRewardManager::RefreshProgress() {
    int32_t before = 0, exp = MyPlayer()->TotalExp;
    int current = -1;
    for (size_t i = 0; i < _levelRewardObjList.size(); i++) {
        LobbyLevelRewardObj& row = *_levelRewardObjList[i];
        int32_t needed = PlayerInstance::ExpTable().LevelToTotalExp(row.Level());
        bool isReached = row.Level() <= MyPlayer()->Level();
        float progress = isReached ? 1 : 0;
        if (!isReached && current < 0) {
            current = static_cast<int>(i);
            // The lower limit of 1 prevents a division by zero when two rows need the same
            // experience.
            progress = static_cast<float>(exp - before) / static_cast<float>(std::max(1, needed - before));
        }
        row.Set(std::max(0.0f, progress));
        before = needed;
    }
    // With every row reached, the last one stands for the current row.
    return current < 0 ? static_cast<int>(_levelRewardObjList.size()) - 1 : current;
}

// The first goods above the level that was taken last, or the last row.
int LobbyLevelRewardManager::FindNextGood() const {
    auto found = std::ranges::find_if(_levelRewardObjList, [](const auto& row) {
        return row->Good() && row->Level() > MyPlayer()->RewardLevel;
    });
    // Stepping back from the end needs at least one row, which RefreshReward has checked. The last
    // row may not be goods, so IsGetReward asks again.
    if (found == _levelRewardObjList.end()) --found;
    return static_cast<int>(found - _levelRewardObjList.begin());
}

bool LobbyLevelRewardManager::IsGetReward() const {
    const LobbyLevelRewardObj& next = *_levelRewardObjList.at(size_t(_currentGoodTypeRewardStep));
    // With Level 12 and RewardLevel 5, goods at level 10 can be taken. At Level 9 they still wait,
    // and once RewardLevel is 10 they are done.
    return next.Good() && MyPlayer()->Level() >= next.Level() && MyPlayer()->RewardLevel < next.Level();
}

void LobbyLevelRewardManager::ShowFinger() {
    constexpr glm::vec3 Place(115, 245, 0);
    PointFinger(_fingerEffect, _levelRewardObjList[size_t(_currentGoodTypeRewardStep)]->GetObject(), Place);
}

// The bubble stands below the end of the way so far.
void LobbyLevelRewardManager::ShowExp(int row) {
    constexpr float Below = 87;
    int32_t level = MyPlayer()->Level();
    expBubble->SetActive(level < ConstantInfo::Player.PlayerMaxLevel);
    const ProgressBar& bar = *_levelRewardObjList[size_t(row)]->progressBar;
    // The bubble becomes a child of the bar, so its place counts from there. At a value of 0.25
    // and a width of 400 it stands 100 left of the middle, at a value of 1 at the right end.
    expBubble->SetParent(bar.GetObject());
    expBubble->SetLocalPosition({(bar.Value() - 0.5f) * bar.Width(), -Below, 0});
    expLevelLabel->SetText(FormatText("LV{0} EXP", level));
    expLabel->SetText(FormatText("{0:n0}/{1:n0}",
                                 PlayerInstance::ExpTable().GetCurrentStepExp(MyPlayer()->TotalExp),
                                 PlayerInstance::ExpTable().GetStepNeedExp(level)));
}

// The row before it shows too.
Routine LobbyLevelRewardManager::CoMoveScroll(int row) {
    constexpr float Start = 100;
    co_await NextFrame();
    co_await NextFrame();
    scrollView->ResetPosition();
    // Row 5 moves the track by 100 - 462 * 4 = -1748, which leaves row 4 in view before it. Rows 0
    // and 1 both give 100, the start.
    scrollView->MoveBy({Start - RowWidth * static_cast<float>(std::max(0, row - 1)), 0, 0});
    co_await NextFrame();
    scrollView->Restrict(false);
}

// ---- taking ----

// Level 0 asks for all that wait.
void LobbyLevelRewardManager::ClickReward(uint8_t level) {
    // A row sends its own level, the button for all sends 0.
    RequestPlayerTakeLevelReward order;
    order.NextRewardLevel = level;
    Ask(this, order, &LobbyLevelRewardManager::ResultTakeReward);
}

void LobbyLevelRewardManager::ResultTakeReward(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains);
    // Progress and the next goods come from MyPlayer and not from the gains.
    RefreshReward();
}

// ---- the profile ----

void LobbyLevelRewardManager::ClickProfile() {
    // The request for the profile is handed to the title check as its next step; the answer then
    // opens the popup.
    MyPlayer()->ProfileTitleRemoveCheck(Bound(this, &LobbyLevelRewardManager::RequestProfile));
}

void LobbyLevelRewardManager::RequestProfile() {
    WebRequestProfileGetPlayer order;
    order.PlayerId = MyPlayer()->Id;
    Ask(this, order, &LobbyLevelRewardManager::ResultProfile);
}

void LobbyLevelRewardManager::ResultProfile(const WebResponseProfileGetPlayer& answer) {
    PopupManager::Show(PopupType::PlayerProfile, answer);
}

}  // namespace vyr
