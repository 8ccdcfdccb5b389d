/*
 * Works out the state of one mark from the player's points and the last step taken, and shows it.
 * Init fixes its place and need, Refresh derives reached, taken and next, and a click passes on
 * the index only while the mark is next.
 */
#include "lobby/myroom/popups/PopupMyRoomBeautyPointRewardObj.h"

#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::PopupMyRoomBeautyPointRewardObj)

namespace vyr {

void PopupMyRoomBeautyPointRewardObj::Init(int32_t index, int32_t pointBefore,
                                           std::function<void(int32_t)> clickAction) {
    _index = index;
    _pointBefore = pointBefore;
    _clickAction = std::move(clickAction);
    // The start has neither reward nor bars, and its need stays 0.
    rewardObj->SetActive(index > 0);
    bestPointProgressBar->SetActive(index > 0);
    currentPointProgressBar->SetActive(index > 0);
    if (index > 0) {
        const auto& step = InfoManager::MyRoomInfo().BeautyRewardSteps[size_t(index - 1)];
        _needPoint = step.NeedBestBeauty;
        _itemIcon = MakeIcon<CommonItemIcon>(
            iconObj, 10, 0.7f, [this] { return ClickSelf(); }, true);
        _itemIcon->Set(step.Reward);
        nameLabel->SetText(GameTexts::GetGoodName(step.Reward));
    }
    pointLabel->SetText(FormatText("{0:n0}", _needPoint));
}

void PopupMyRoomBeautyPointRewardObj::Refresh(int32_t current, int32_t best, int32_t taken) {
    _isReached = _index > 0 && best >= _needPoint;
    _isTaken = taken >= _index;
    // Uses the two flags set just above. With 1 taken and marks 2 and 3 both reached, both can be
    // got, but only mark 2 is next.
    _isNext = IsGetAble() && _index == taken + 1;
    checkSprite->SetActive(_isTaken);
    nextSprite->SetActive(_isNext);
    if (_itemIcon) _itemIcon->SetGrey(_isTaken);
    pointSprite->SetName(best >= _needPoint ? "orange_point" : "yellow_point");
    SetBar(*bestPointProgressBar, best);
    SetBar(*currentPointProgressBar, current);
}

void PopupMyRoomBeautyPointRewardObj::SetBar(ProgressBar& bar, int32_t point) const {
    int32_t way = _needPoint - _pointBefore;
    // Measures from the mark before: 150 points between 100 and 300 give 50 / 200 = 0.25. A
    // section without length counts as full, which avoids dividing by zero.
    bar.SetValue(way > 0 ? float(point - _pointBefore) / float(way) : 1);
}

// Others only show what they are.
bool PopupMyRoomBeautyPointRewardObj::ClickSelf() {
    if (_isNext) _clickAction(_index);
    return _isNext;
}

}  // namespace vyr
