/*
 * Lays the reward steps out as a row of marks, shows how far the player's current and best beauty
 * points reach along it, and asks the server for rewards that are due. InitDetail makes the marks,
 * and Refresh hands them the player's numbers. The take button, the best-point marker and the
 * finger are then worked out from the marks' state, so the marks must be refreshed first. A
 * request comes from a mark or from the button, and its answer leads back to Refresh.
 */
#include "lobby/myroom/popups/PopupMyRoomBeautyPointReward.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/Gains.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/records/MyRoomInstances.h"
#include "engine/Scene.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/ScrollView.h"
#include "lobby/myroom/popups/PopupMyRoomBeautyPointRewardObj.h"
#include "net/packets/MyRoomPackets.h"
#include "ui/effect/CommonEffect.h"
#include "ui/effect/RewardFinger.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::PopupMyRoomBeautyPointReward)

namespace vyr {

void PopupMyRoomBeautyPointReward::InitDetail() {
    int32_t before = 0;
    // Runs one past the number of steps, because mark 0 is the start and mark i stands for step i
    // - 1. Needs of 100 and 300 give three marks, at 0, 100 and 300, and the bars of the last run
    // from 100 to 300.
    for (size_t i = 0; i <= InfoManager::MyRoomInfo().BeautyRewardSteps.size(); i++) {
        PopupMyRoomBeautyPointRewardObj* mark = MakeInstance(objPattern.Get(), objGrid->GetObject());
        mark->Init(int32_t(i), before,
                   Bound(this, &PopupMyRoomBeautyPointReward::RequestMyRoomTakeBeautyReward));
        before = mark->NeedPoint();
        _objList.push_back(mark);
    }
    objGrid->Reposition();
}

void PopupMyRoomBeautyPointReward::ShowDetail() {
    Refresh();
    StartRoutine(CoDelayMoveScroll());
}

void PopupMyRoomBeautyPointReward::ShowCompleteDetail() {
    // Refresh has already run in ShowDetail, but the finger was held back until now.
    _isOpen = true;
    RefreshEffect();
}

void PopupMyRoomBeautyPointReward::CloseDetail() { _isOpen = false; }

// ---- what it shows ----

void PopupMyRoomBeautyPointReward::Refresh() {
    const ClientPlayerInstance& player = *MyPlayer();
    int32_t current = player.GetMyRoomTotalBeautyPoint();
    int32_t best = player.MyRoomProperty ? player.MyRoomProperty->BestBeautyPoint : 0;
    int32_t taken = player.MyRoomProperty ? player.MyRoomProperty->BeautyRewardStep : 0;
    currentPointLabel->SetText(FormatText("{0:n0}/{1:n0}", current, player.GetMyRoomTotalBeautyPointMax()));
    LayOutAgain(*currentPointObj);
    for (const auto& mark : _objList) mark->Refresh(current, best, taken);
    takeButton->SetActive(LastTakeRewardIndex() != 0);
    ShowBestPoint(best);
    RefreshEffect();
}

// It hangs below the end of the bar.
void PopupMyRoomBeautyPointReward::ShowBestPoint(int32_t best) {
    constexpr float Below = 114;
    auto reached =
        std::ranges::find_if(_objList, [best](const auto& mark) { return mark->NeedPoint() > best; });
    // When best has passed every need, the last mark is used. The start mark is there even without
    // steps, so the list is not empty.
    if (reached == _objList.end()) --reached;
    const ProgressBar& bar = *(*reached)->bestPointProgressBar;
    bestPointObj->SetParent(bar.GetObject());
    // Reads the value that the mark's Refresh has just set. With needs of 100 and 300, a best of
    // 150 fills the bar to 0.25, so x is minus a quarter of its width.
    bestPointObj->SetLocalPosition({(bar.Value() - 0.5f) * bar.Width(), -Below, 0});
    bestPointLabel->SetText(FormatText("{0:n0}", best));
}

int PopupMyRoomBeautyPointReward::NextRewardIndex() const {
    auto next = std::ranges::find_if(_objList, [](const auto& mark) { return mark->IsGetAble(); });
    return next != _objList.end() ? int(next - _objList.begin()) : 0;
}

int PopupMyRoomBeautyPointReward::LastTakeRewardIndex() const {
    for (int i = int(_objList.size()) - 1; i > 0; i--) {
        if (_objList[size_t(i)]->IsGetAble()) return i;
    }
    return 0;
}

void PopupMyRoomBeautyPointReward::RefreshEffect() {
    constexpr glm::vec3 Place(10, 100, 0);
    // Hidden before the early return, so that no finger stays on a mark whose reward is gone.
    if (_fingerEffect) _fingerEffect->Hide();
    int next = NextRewardIndex();
    if (!_isOpen || next == 0) return;
    PopupMyRoomBeautyPointRewardObj& mark = *_objList[size_t(next)];
    PointFinger(_fingerEffect, mark.GetObject(), Place);
    _fingerEffect->SetQueueBeside(*mark.nextSprite);
}

// To the next reward, or to where the player is.
Routine PopupMyRoomBeautyPointReward::CoDelayMoveScroll() {
    co_await NextFrame();
    scrollView->ResetPosition();
    co_await NextFrame();
    int target = NextRewardIndex();
    int last = int(_objList.size()) - 1;
    while (target == 0 || (target < last && _objList[size_t(target)]->IsTaken())) target++;
    // Targets up to 3 need no shift; target 5 moves the row left by two cells.
    scrollView->MoveBy({-objGrid->CellWidth * float(std::max(0, target - 3)), 0, 0});
    co_await NextFrame();
    scrollView->Restrict(true);
}

// ---- taking ----

// All rewards up to that step.
void PopupMyRoomBeautyPointReward::RequestMyRoomTakeBeautyReward(int32_t step) {
    if (step == 0) return;
    // The qualified name is needed, as the method of the same name hides the packet type here.
    vyr::RequestMyRoomTakeBeautyReward order;
    order.NextMyRoomReward = step;
    Ask(this, order, &PopupMyRoomBeautyPointReward::ResultMyRoomTakeBeautyReward);
}

void PopupMyRoomBeautyPointReward::ResultMyRoomTakeBeautyReward(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains);
    Refresh();
}

}  // namespace vyr
