#include "lobby/pvp/LobbySquadPvPDailyReward.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/Gains.h"
#include "client/MyPlayer.h"
#include "client/records/ClientRankContents.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/records/SeasonInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "net/packets/PvpPackets.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/pieces/Countdown.h"

COMPONENT(vyr::LobbySquadPvPDailyRewardObj)
COMPONENT(vyr::LobbySquadPvPDailyReward)

namespace vyr {

void LobbySquadPvPDailyReward::Refresh() {
    const SeasonPvpInstance& season = *MyPlayer()->PvP->Season();
    const PvpInfo* info = InfoManager::PvpInfos().Find(SeasonBasicInstance::GetPvpClassId(season.SeasonId));
    const PvpInfo::TierData* tier = info ? info->GetTierData(season.TierIndex) : nullptr;
    _steps = tier ? tier->DailyReward.RewardSteps : std::vector<PvpInfo::RewardStep>();
    const PlayerDailyInstance& day = *MyPlayer()->DailyProperty;
    int32_t last = _steps.empty() ? 0 : _steps.back().NeedPoint;
    dailyRewardPointLabel->SetText(FormatText("{0:n0}", std::min(day.PvpRewardPoint, last)));
    dailyRewardProgress->SetValue(last > 0 ? float(day.PvpRewardPoint) / float(last) : 0);

    using enum LobbySquadPvPDailyRewardObj::State;
    _rewards.Show(*rewardPattern, int(_steps.size()), [&](int i, LobbySquadPvPDailyRewardObj& obj) {
        const PvpInfo::RewardStep& step = _steps[size_t(i)];
        bool isReached = day.PvpRewardPoint >= step.NeedPoint;
        obj.Set(step, !isReached ? Ahead : i < day.PvpReward ? Taken : GetAble,
                [this] { ClickDailyReward(); });
        Rect bar = dailyRewardProgress->Area();
        float part = float(step.NeedPoint) / float(std::max(last, 1));
        obj.GetObject()->SetLocalPosition({bar.x + bar.width * part, bar.y + bar.height / 2, 0});
    });

    // Only the first tier is one of beginners.
    LanguageKey text = season.TierIndex <= 1 ? LanguageKey::PvPDailyRewardRemainTime1
                                             : LanguageKey::PvPDailyRewardRemainTime2;
    dailyRewardRemainTime->Write = [text](TimeSpan left) {
        return left > TimeSpan() ? LanguageManager::GetText(text, TimeTexts::GetTimeString(left)) : "";
    };
    dailyRewardRemainTime->Start(TimeTexts::GetNextDay(InfoManager::Now()));
}

void LobbySquadPvPDailyReward::ClickDailyReward() {
    int32_t points = MyPlayer()->DailyProperty->PvpRewardPoint;
    auto reached = std::ranges::count_if(
        _steps, [points](const PvpInfo::RewardStep& step) { return points >= step.NeedPoint; });
    RequestPvpTakeDailyReward order;
    order.ContentType = RankContentType::Pvp;
    order.SeasonId = MyPlayer()->PvP->GetSeason()->SeasonId;
    order.NextPvpReward = uint8_t(reached);
    Ask(this, order, &LobbySquadPvPDailyReward::ResultPvpTakeDailyReward);
}

void LobbySquadPvPDailyReward::ResultPvpTakeDailyReward(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains);
    Refresh();
}

// --- one step

void LobbySquadPvPDailyRewardObj::Set(const PvpInfo::RewardStep& step, State state,
                                      std::function<void()> clicked) {
    if (!_icon) _icon = MakeIcon<CommonItemIcon>(iconObj, 31, 0.4f, nullptr, false);
    _icon->Set(step.Reward);
    _icon->SetAlpha(state == State::Taken ? 0.6f : 1);
    _icon->SetClickAction([state, clicked = std::move(clicked)] {
        if (state == State::GetAble) clicked();
        return state == State::GetAble;
    });
    checkSprite->SetActive(state == State::Taken);
    pointSprite->SetName(state == State::Ahead ? "point_white" : "point_blue");
    needPointLabel->SetText(FormatText("{0:n0}", step.NeedPoint));

    if (_fingerEffect) _fingerEffect->Hide();
    if (state != State::GetAble) return;
    if (!_fingerEffect) {
        _fingerEffect = CommonEffect::Make(iconObj, UIEffect::UiLobbySquadPickFinger);
        Object& finger = *_fingerEffect->GetObject();
        finger.SetLocalPosition({30, -24, 0});
        finger.SetLocalScale({0.45f, 0.45f, 0.45f});
        finger.SetLocalAngles({0, 0, 135});
    }
    _fingerEffect->SetQueueBeside(*_icon->countLabel);
    _fingerEffect->Play();
}

}  // namespace vyr
