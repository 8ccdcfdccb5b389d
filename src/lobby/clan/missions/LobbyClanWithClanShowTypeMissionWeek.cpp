/*
 * Draws the clan's experience of the week as a bar with a reward at each step, and takes the
 * rewards. Refresh finds the steps by the clan's WeekLevel, fills the bar and places one step
 * object per reward, each with GetReward as its action. A step works out its own state from the
 * player's WeekRewardStep and the clan's WeekExp, and its click depends on that state. Refresh
 * needs the player to be in a clan, with his membership loaded.
 */
#include "lobby/clan/missions/LobbyClanWithClanShowTypeMissionWeek.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/ClanRules.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ClanInstances.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "net/packets/ClanPackets.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::LobbyClanWithClanShowTypeMissionWeek)
COMPONENT(vyr::LobbyClanWithClanShowTypeMissionWeekObj)

namespace vyr {

namespace {

// Each step takes an equal part of the bar, whatever it asks for.
float FilledPart(const std::vector<ClanInfo::WeekRewardData>& steps, int32_t weekExp) {
    // Expects the steps in ascending order. With steps at 100, 300, 600 and 1000 and 400 earned,
    // two are reached; the way to the third is (400 - 300) / (600 - 300) = 0.33, so the bar is
    // filled to (2 + 0.33) / 4 = 0.58.
    size_t reached = 0;
    while (reached < steps.size() && steps[reached].NeedWeekExp <= weekExp) reached++;
    // Also covers an empty list, which would otherwise lead to reading a missing step and dividing
    // by zero.
    if (reached == steps.size()) return 1;
    int32_t last = reached == 0 ? 0 : steps[reached - 1].NeedWeekExp;
    float way = static_cast<float>(weekExp - last) / static_cast<float>(steps[reached].NeedWeekExp - last);
    return (static_cast<float>(reached) + way) / static_cast<float>(steps.size());
}

}  // namespace

void LobbyClanWithClanShowTypeMissionWeek::Refresh() {
    const ClanInstance& clan = *MyPlayer()->PlayerClan;
    weekClanExpLabel->SetText(FormatText("{0:n0}", clan.WeekExp));
    const ClanInfo::LevelData* level = InfoManager::ClanInfo().GetClanLevelData(clan.WeekLevel);
    // rewards is a reference, so a level without data needs an empty list that outlives the
    // expression.
    static const std::vector<ClanInfo::WeekRewardData> none;
    const auto& rewards = level ? level->WeekRewards : none;
    weekClanExpProgressBar->SetValue(FilledPart(rewards, clan.WeekExp));
    auto count = static_cast<int>(rewards.size());
    _steps.Show(*stepPattern, count, [&](int i, LobbyClanWithClanShowTypeMissionWeekObj& step) {
        // Measured from the middle of the bar: four steps stand at -0.25, 0, 0.25 and 0.5 of its
        // width. This matches the equal parts in FilledPart, so the filling touches a step just
        // when it is reached.
        float place = static_cast<float>(i + 1) / static_cast<float>(count) - 0.5f;
        step.GetObject()->SetLocalPosition({place * weekClanExpProgressBar->Width(), 0, 0});
        // Steps count from 1, so that a WeekRewardStep of 0 means none has been taken.
        step.Set(static_cast<uint8_t>(i + 1), rewards[static_cast<size_t>(i)],
                 Bound(this, &LobbyClanWithClanShowTypeMissionWeek::GetReward));
    });
}

// All that are reached, at once.
void LobbyClanWithClanShowTypeMissionWeek::GetReward() {
    const ClanInstance& clan = *MyPlayer()->PlayerClan;
    RequestClanTakeWeekReward order;
    order.ClanId = clan.ClanId;
    order.ClanWeekLevel = clan.WeekLevel;
    // Worked out from the clan's level and experience, so the order is the same whichever step was
    // clicked.
    order.NextWeekRewardStep = ClanInstance::GetCurrentClanWeekReward(clan.WeekLevel, clan.WeekExp);
    Ask(this, order, &LobbyClanWithClanShowTypeMissionWeek::ResultClanTakeWeekReward,
        &LobbyClanWithClanShowTypeMissionWeek::ErrorClanTakeWeekReward);
}

void LobbyClanWithClanShowTypeMissionWeek::ResultClanTakeWeekReward(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains);
}

void LobbyClanWithClanShowTypeMissionWeek::ErrorClanTakeWeekReward(ResultCode code) {
    if (!ClanRules::IsForceClanErrorProcessing(code)) ShowRefusal(code);
}

// ---- a step ----

void LobbyClanWithClanShowTypeMissionWeekObj::Set(uint8_t step, const ClanInfo::WeekRewardData& data,
                                                  std::function<void()> take) {
    _step = step;
    _take = std::move(take);
    // Made on the first Set and kept; the click reads the step's state when it happens, so later
    // calls needn't set it again.
    if (!_icon) {
        std::function<bool()> click = [this] { return ClickSelf(); };
        _icon = MakeIcon<CommonItemIcon>(iconObj, 10, 0.42f, click, false);
        _icon->bgSprite->Off();
    }
    _icon->Set(data.Reward);
    stepLabel->SetText(FormatText("{0:n0}", data.NeedWeekExp));
    // One number covers all the steps up to it: with a WeekRewardStep of 2, steps 1 and 2 are
    // taken, and step 3 can be had once WeekExp reaches its NeedWeekExp.
    bool isTaken = MyPlayer()->PlayerClanMemberMine->WeekRewardStep >= step;
    _isGetAble = !isTaken && MyPlayer()->PlayerClan->WeekExp >= data.NeedWeekExp;
    _icon->SetAlpha(isTaken ? 0.5f : 1.0f);
    checkSprite->SetActive(isTaken);
    SetGetEffect(_isGetAble);
}

void LobbyClanWithClanShowTypeMissionWeekObj::SetGetEffect(bool isShown) {
    constexpr int32_t RewardGlow = 90364;
    bgSprite->SetName(isShown ? "kit/paper:on" : "kit/paper");
    // Created even if it is to be hidden at first, so the last line can rely on it.
    if (!_getEffect) {
        _getEffect = CommonEffect::Make(bgSprite->GetObject(), RewardGlow);
        _getEffect->SetQueueBeside(*bgSprite, -1);
    }
    isShown ? _getEffect->Play() : _getEffect->Hide();
}

// What can't be taken yet shows its details.
bool LobbyClanWithClanShowTypeMissionWeekObj::ClickSelf() {
    if (_isGetAble) return _take(), true;
    // Neither ready nor taken: false leaves the click to the icon. Past this line the step must
    // have been taken already.
    if (MyPlayer()->PlayerClanMemberMine->WeekRewardStep < _step) return false;
    FrontUiManager::ShowToast(LanguageKey::ClanWeekRewardAlreadyGet);
    return true;
}

}  // namespace vyr
