#include "lobby/dailymatch/LobbyGameDailyReward.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientRankContents.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/PlayerDailyInstance.h"
#include "data/records/SeasonInstances.h"
#include "data/tables/DailyMatchInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "net/packets/PvpPackets.h"
#include "ui/effect/CommonEffect.h"
#include "ui/effect/RewardFinger.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::LobbyGameDailyReward)
COMPONENT(vyr::LobbyGameDailyRewardObj)

namespace vyr {

static const PlayerDailyInstance& DayOfPlayer() { return *MyPlayer()->DailyProperty; }

void LobbyGameDailyReward::Refresh() {
    constexpr float PointBelow = 48;
    const auto& steps = InfoManager::DailyMatchInfo().RewardSteps;
    int32_t point = DayOfPlayer().DailyMatchPoint;
    float most = steps.empty() ? 1 : float(std::max(1, steps.back().NeedPoint));
    Rect bar = pointProgressBar->Area();
    auto placeOf = [&](int32_t points) {
        return glm::vec3(bar.x + std::clamp(float(points) / most, 0.0f, 1.0f) * bar.width,
                         bar.y + bar.height / 2, 0);
    };
    if (_fingerEffect) _fingerEffect->Hide();
    _coFinger.Stop();
    startingSprite->GetObject()->SetLocalPosition(placeOf(0));
    _objList.Show(*rewardPattern, static_cast<int>(steps.size()), [&](int i, LobbyGameDailyRewardObj& obj) {
        const PvpInfo::RewardStep& step = steps[static_cast<size_t>(i)];
        obj.Set(i, step, Bound(this, &LobbyGameDailyReward::ClickReward));
        obj.GetObject()->SetLocalPosition(placeOf(step.NeedPoint));
        if (obj.IsGetAble()) StartRoutine(_coFinger, CoShowFinger(i));
    });
    currentPointObj->SetLocalPosition(placeOf(point) - glm::vec3(0, PointBelow, 0));
    currentPointLabel->SetText(FormatText("{0:n0}", point));
    pointProgressBar->SetValue(float(point) / most);
}

Routine LobbyGameDailyReward::CoShowFinger(int index) {
    constexpr float Entrance = 0.5f;
    constexpr glm::vec3 Place(15, 165, 0);
    co_await Seconds(Entrance);
    co_await Until([this] { return _playFingerEffect; });
    PointFinger(_fingerEffect, _objList[index].GetObject(), Place);
}

void LobbyGameDailyReward::ClickReward() {
    RequestPvpTakeDailyReward order;
    order.ContentType = RankContentType::DailyMatch;
    order.SeasonId = MyPlayer()->DailyMatch->GetSeason()->SeasonId;
    order.NextPvpReward = DayOfPlayer().DailyMatchReward;
    Ask(this, order, &LobbyGameDailyReward::ResultTakeStepReward);
}

void LobbyGameDailyReward::ResultTakeStepReward(const Gains& gains) {
    _playFingerEffect = false;
    FrontUiManager::ShowCommonReward(gains, Bound(this, &LobbyGameDailyReward::PlayFingerEffect));
    Refresh();
}

// ---- a step ----

void LobbyGameDailyRewardObj::Set(int index, const PvpInfo::RewardStep& step, std::function<void()> clickAction) {
    constexpr float IconScale = 0.42f;
    _clickAction = std::move(clickAction);
    if (!_icon) {
        std::function<bool()> take = [this] { return _isGetAble && (_clickAction(), true); };
        _icon = MakeIcon<CommonItemIcon>(iconObj, 10, IconScale, take, false);
    }
    bool isReached = DayOfPlayer().DailyMatchPoint >= step.NeedPoint;
    bool isTaken = isReached && index < DayOfPlayer().DailyMatchReward;
    _isGetAble = isReached && index == DayOfPlayer().DailyMatchReward;
    pointSprite->SetName(isReached ? "kit/disc:sun" : "kit/disc:grey");
    needPointLabel->SetText(FormatText("{0:n0}", step.NeedPoint));
    _icon->Set(step.Reward);
    _icon->SetAlpha(isTaken ? 0.6f : 1);
    checkSprite->SetActive(isTaken);
}

}  // namespace vyr
