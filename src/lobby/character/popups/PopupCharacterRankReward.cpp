/*
 * Shows the rewards for the summed rank of all units and coaches, and requests them. SetDetail
 * takes the sum and builds the steps with their bars; RefreshRewardObj needs both and gives each
 * step its state from the sum and the squad's progress. It also finds the last step that can be
 * taken, which drives the button, the finger and the glow. A reply to a request runs the refresh
 * again, so the states follow the progress.
 */
#include "lobby/character/popups/PopupCharacterRankReward.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/Gains.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/ItemInstances.h"
#include "data/records/UnitInstance.h"
#include "engine/Clock.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "net/packets/SquadPackets.h"
#include "ui/effect/CommonEffect.h"
#include "ui/effect/RewardBtnGlow.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::PopupCharacterRankReward)
COMPONENT(vyr::PopupCharacterRankRewardObj)

namespace vyr {

using Obj = PopupCharacterRankRewardObj;

static const auto& RankRewards() { return InfoManager::SquadInfo().RewardDatas; }

void PopupCharacterRankReward::SetDetail(const Values&) {
    _totalRank = SquadInfo::GetSumStar(MyPlayer()->UnitList.Values(), MyPlayer()->CoachList.Values());
    totalRankLabel->SetText(FormatText("{0:n0}", _totalRank));
    auto reward = [](int i) -> const SquadInfo::RewardData& { return RankRewards()[static_cast<size_t>(i)]; };
    _objList.Show(
        *objPattern, static_cast<int>(RankRewards().size()),
        [&](int i, Obj& obj) { obj.Init(reward(i), [this, i] { ClickRewardObj(i); }); },
        [&](int i, Obj& obj) {
            // Each bar covers only the way from the step before. With needs of 10 and 30 and a sum
            // of 15, the first is full and the second stands at (15 - 10) / 20 = 0.25. The minimum
            // of 1 avoids dividing by zero when two steps need the same.
            int32_t before = i > 0 ? reward(i - 1).NeedStar : 0, way = std::max(1, reward(i).NeedStar - before);
            obj.SetProgress(std::clamp(float(_totalRank - before) / float(way), 0.0f, 1.0f));
        });
}

void PopupCharacterRankReward::CloseDetail() { _coPlayGetAbleObjGlow.Stop(); }

void PopupCharacterRankReward::RefreshRewardObj() {
    // The progress is the index of the next step to take; without a squad it starts at 0.
    int next = MyPlayer()->Squad ? MyPlayer()->Squad->RewardProgress : 0;
    _lastGetAbleIndex = -1;
    for (int i = 0; i < _objList.Count(); i++) {
        bool isReached = _totalRank >= RankRewards()[static_cast<size_t>(i)].NeedStar;
        // Reach is tested first. With progress 2 and steps 0 to 3 reached, 0 and 1 are Taken, 2 is
        // Next, 3 is Waiting and the rest are Far.
        _objList[i].SetState(!isReached  ? Obj::State::Far
                             : i < next  ? Obj::State::Taken
                             : i == next ? Obj::State::Next
                                         : Obj::State::Waiting);
        // The list is walked upwards, so the last match stays; -1 means there is nothing to take.
        if (_objList[i].IsGetAble()) _lastGetAbleIndex = i;
    }
    bool isReady = _lastGetAbleIndex >= 0;
    getAllRewardButton->GetComponent<Sprite>()->SetGrey(!isReady);
    RewardBtnGlow::Show(*getAllRewardButton, isReady);
    MoveToNext(next);
    // Hidden first, so the finger does not linger on a step when nothing is left to take.
    if (_selectAbleEffect) _selectAbleEffect->Hide();
    if (isReady) ShowFinger(next);
    // The old routine is stopped before a new one starts, or two would set the same alphas at
    // different times.
    _coPlayGetAbleObjGlow.Stop();
    StartRoutine(_coPlayGetAbleObjGlow, CoPlayGetAbleObjGlow());
}

// With the last one that was taken at its left.
void PopupCharacterRankReward::MoveToNext(int next) {
    scrollView->ResetPosition();
    // Counted from the reset position: with progress 4 the row moves by three cells, which puts
    // step 3 at the left. Progress 0 and 1 both leave it at the start.
    scrollView->MoveBy({-objGrid->CellWidth * float(std::max(0, next - 1)), 0, 0});
    scrollView->Restrict();
}

void PopupCharacterRankReward::ShowFinger(int next) {
    constexpr glm::vec3 Place(96, 12, 0);
    constexpr float Scale = 0.6f, Turn = 130;
    Object* parent = _objList[next].GetObject();
    if (!_selectAbleEffect) _selectAbleEffect = CommonEffect::Make(parent, UIEffect::UiLobbySquadPickFinger);
    Object* finger = _selectAbleEffect->GetObject();
    // There is one finger for the whole list. It moves under the next step, and its place, size
    // and turn are then set relative to that parent.
    finger->SetParent(parent);
    finger->SetLocalPosition(Place);
    finger->SetLocalScale({Scale, Scale, 1});
    finger->SetLocalAngles({0, 0, Turn});
    _selectAbleEffect->Play();
}

// Bright and dark again in two seconds, as long as something waits.
Routine PopupCharacterRankReward::CoPlayGetAbleObjGlow() {
    // Ends by itself once a refresh finds nothing to take, as it checks the index again each
    // frame.
    for (float time = 0; _lastGetAbleIndex >= 0; time += Clock::RealDelta()) {
        float part = std::fmod(time, 2.0f);
        for (int i = 0; i < _objList.Count(); i++) {
            // Rises in the first second and falls in the next: 0.5 gives 0.5, 1 gives 1, and 1.5
            // gives 0.5 again.
            if (_objList[i].IsGetAble()) _objList[i].getAbleSprite->SetAlpha(part < 1 ? part : 2 - part);
        }
        co_await NextFrame();
    }
}

// ---- taking them ----

void PopupCharacterRankReward::ClickRewardObj(int index) {
    RequestSquadTakeReward order;
    // Sends the progress to arrive at, not the step's index: step 4 asks for 5. It travels as a
    // byte, so progress has to stay within 255.
    order.NextRewardProgress = static_cast<uint8_t>(index + 1);
    Ask(this, order, &PopupCharacterRankReward::ResultSquadTakeReward);
}

void PopupCharacterRankReward::ClickGetAllRewardBtn() {
    if (_lastGetAbleIndex < 0) return FrontUiManager::ShowToast(LanguageKey::NotExistGetReward);
    // Asks for the progress after the last step that can be taken, in a single request.
    ClickRewardObj(_lastGetAbleIndex);
}

void PopupCharacterRankReward::ResultSquadTakeReward(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains);
    NewAlarmManager::GetInstance().RefreshAlarmType(AlarmType::SquadTeamMaker);
    // Only the progress is read anew; the sum stays as SetDetail took it.
    RefreshRewardObj();
}

// ---- a step ----

void Obj::Init(const SquadInfo::RewardData& reward, std::function<void()> takeAction) {
    _takeAction = std::move(takeAction);
    // The icon passes its tap on to the step, which decides by its state whether to act.
    _itemIcon = MakeIcon<CommonItemIcon>(iconObj, 10, 0.65f, [this] { return ClickSelf(); }, true);
    _itemIcon->Set(reward.FixedReward);
    needRankLabel->SetText(FormatText("{0:n0}", reward.NeedStar));
    LayOutAgain(*GetObject());
}

void Obj::SetProgress(float part) { progressBar->SetValue(part); }

void Obj::SetState(State state) {
    constexpr float Faded = 0.6f;
    _state = state;
    pointSprite->SetName(state == State::Far ? "reward_point_got" : "reward_point");
    checkSprite->SetActive(state == State::Taken);
    getAbleSprite->SetActive(IsGetAble());
    // Uses the icon made in Init, so no state can be set before that.
    _itemIcon->SetAlpha(state == State::Taken ? Faded : 1);
}

bool Obj::ClickSelf() {
    // Steps are taken in order: a Waiting one is reached but does not react, and false reports
    // that nothing was done.
    if (_state != State::Next) return false;
    _takeAction();
    return true;
}

}  // namespace vyr
