/*
 * Keeps the list of rewards and the panel for the chosen one in step. Init sorts the rewards once,
 * Show builds the rows and selects one, and each selection goes on to recyclePoint. After a
 * recycling the panel calls RefreshRewardList back, so the rows show the new points.
 */
#include "lobby/store/goodsmake/recycle/LobbyGoodMakeRecycle.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/StoreInstances.h"
#include "data/tables/PieceRecycleInfo.h"
#include "engine/Bound.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "lobby/store/goodsmake/recycle/LobbyGoodMakeRecyclePoint.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::LobbyGoodMakeRecycle)
COMPONENT(vyr::LobbyGoodMakeRecycleRewardObj)

namespace vyr {

void LobbyGoodMakeRecycle::Init() {
    // Appends without clearing, so Init is meant to run once; a second run would list each reward
    // twice.
    for (const auto& [classId, info] : InfoManager::PieceRecycleInfos()) _pieceRecycleList.push_back(info);
    // Lowest Priority first; equal ones keep the order in which the table gave them.
    std::ranges::stable_sort(_pieceRecycleList, {}, &PieceRecycleInfo::Priority);
    recyclePoint->Init(Bound(this, &LobbyGoodMakeRecycle::RefreshRewardList));
}

// The rows are built first, because ClickRewardObj marks one of them. Without isEntered the former
// choice stays.
void LobbyGoodMakeRecycle::Show(bool isEntered) {
    RefreshRewardList();
    if (_pieceRecycleList.empty()) return;
    if (isEntered || !_currentRecycle) _currentRecycle = _pieceRecycleList[0];
    if (isEntered) rewardScrollView->ResetPosition();
    ClickRewardObj(*_currentRecycle);
}

void LobbyGoodMakeRecycle::RefreshRewardList() {
    _rewardObjList.Show(*rewardPattern, int(_pieceRecycleList.size()),
                        [this](int i, LobbyGoodMakeRecycleRewardObj& obj) {
                            obj.Init([this](const PieceRecycleInfo& info) { ClickRewardObj(info); });
                            obj.Set(*_pieceRecycleList[size_t(i)]);
                        });
    LayOutAgain(*rewardScrollView->GetObject());
}

void LobbyGoodMakeRecycle::ClickRewardObj(const PieceRecycleInfo& info) {
    _currentRecycle = &info;
    // Row i shows entry i of _pieceRecycleList, so comparing addresses finds the chosen row.
    for (int i = 0; i < _rewardObjList.Count(); i++)
        _rewardObjList[i].SetSelected(_pieceRecycleList[size_t(i)] == &info);
    // Set starts afresh, so even a tap on the reward already chosen drops the pieces picked for
    // it.
    recyclePoint->Set(info);
}

// ---- a reward ----

int32_t LobbyGoodMakeRecycleRewardObj::PointsFor(const PieceRecycleInfo& info) {
    // A reward without a record has simply collected 0 points so far.
    const auto* record = MyPlayer()->PieceRecycleList.Find(info.ClassId);
    return record ? (*record)->Point : 0;
}

void LobbyGoodMakeRecycleRewardObj::Set(const PieceRecycleInfo& info) {
    _info = &info;
    if (!_icon) _icon = MakeIcon<CommonItemIcon>(iconObj.Get(), 10, 0.55f, nullptr, true);
    _icon->Set(info.Reward);
    _icon->SetTouchable(false);  // the whole row is the button
    nameLabel->SetText(GameTexts::GetGoodName(info.Reward));
    int32_t points = PointsFor(info);
    pointLabel->SetText(FormatText("{0:n0}/{1:n0}", points, info.NeedPoint));
    // The divisor is at least 1, so a need of 0 can't divide by zero; 30 of 120 gives 0.25.
    pointProgress->SetValue(float(points) / float(std::max<int32_t>(info.NeedPoint, 1)));
}

void LobbyGoodMakeRecycleRewardObj::SetSelected(bool isSelected) {
    constexpr float Growth = 1.04f, Seconds = 0.5f;
    Object* frame = selectSprite->GetObject();
    Tween::CancelAll(frame);
    // A pulse cut short leaves the frame somewhere between 1 and 1.04, so the next one starts from
    // 1 again.
    frame->SetLocalScale({1, 1, 1});
    selectSprite->SetActive(isSelected);
    LayOutAgain(*GetObject());  // what is hidden has no place
    if (isSelected) TweenScale(frame, {Growth, Growth, 1}, Seconds).ThereAndBack(Tween::Forever);
}

}  // namespace vyr
