/*
 * Shows one box slot and lets the player start its timer, or open it free or for rubies.
 * ShowDetail fills in what stays the same, then a routine refreshes time, price and buttons once a
 * second. A click doesn't ask the server directly: Leave stores the request and closes the popup,
 * and AfterCloseDetail sends it. The answer goes back to the caller through refresh and getReward
 * in Values.
 */
#include "lobby/realtimepvp/PopupTimeBox.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RewardDisplay.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GachaInstances.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/TimeBoxInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "net/packets/RealPvpPackets.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/pieces/Price.h"

COMPONENT(vyr::PopupTimeBox)
COMPONENT(vyr::PopupTimeBoxRewardObj)

namespace vyr {

static const TimeBoxInfo& InfoOf(const TimeBoxSlotInstance& slot) {
    return *InfoManager::TimeBoxInfos().At(slot.BoxClassId);
}

void PopupTimeBox::ShowDetail() {
    const TimeBoxInfo& info = InfoOf(*_values.slot);
    boxSprite->SetName(FormatText("timebox_{0}_{1}", info.IconId, info.BgId));
    boxNameLabel->SetText(LanguageManager::GetTypeText(LanguageType::TimeBoxName, info.ClassId));
    haveRubyLabel->SetText(FormatText("{0:n0}", MyPlayer()->Ruby()));
    openStartTimeLabel->SetText(LanguageManager::GetText(LanguageKey::TimeRewardNeedMinutes, info.OpenMinutes));
    ShowRewards();
    StartRoutine(CoRemainTimeCheck());
}

void PopupTimeBox::ShowRewards() {
    const std::vector<RewardGood>& rewards = InfoOf(*_values.slot).Rewards;
    _rewards.Show(*rewardPattern, int(rewards.size()),
                  [&](int i, PopupTimeBoxRewardObj& obj) { obj.Set(rewards[size_t(i)]); });
    rewardView->ResetPosition();
}

static std::string LeftOpenText(int32_t left) {
    // Hours aren't cut at a day. 3725 seconds give 3725 / 3600 = 1, 125 / 60 = 2 and 3725 % 60 =
    // 5, so 01:02:05.
    std::string time = FormatText("{0:00}:{1:00}:{2:00}", left / 3600, left % 3600 / 60, left % 60);
    return LanguageManager::GetText(LanguageKey::LeftOpenTime, time);
}

int32_t PopupTimeBox::RubyPrice() const { return _values.slot->GetRubyPriceForBuyNow(InfoManager::Now()); }

Routine PopupTimeBox::CoRemainTimeCheck() {
    // Ends by itself once there is no player, since Refresh needs one for nothing but the price
    // and time around him.
    while (MyPlayer()) {
        Refresh();
        co_await RealSeconds(1);
    }
}

void PopupTimeBox::Refresh() {
    bool isOpening = _values.slot->IsStartedOpening();
    int32_t left = _values.slot->GetLeftOpenSeconds(InfoManager::Now()), price = RubyPrice();
    // Exactly one of the three buttons shows: start while the timer hasn't been started, then
    // rubies while the price is above 0, then free.
    openStartButton->SetActive(!isOpening);
    rubyOpenButton->SetActive(isOpening && price > 0);
    freeOpenButton->SetActive(isOpening && price < 1);
    // The price is looked at each second but set again just when it differs from what is shown.
    if (rubyOpenPrice->Good().Count != price) rubyOpenPrice->Set(PropertyType::RubyCommon, price);
    remainTimeObj->SetActive(isOpening && left > 0);
    remainTimeLabel->SetText(LeftOpenText(left));
}

// ---- opening ----

// The server is asked when the popup has gone, so that the row behind it can be seen to change.
void PopupTimeBox::Leave(std::function<void()> closeAction) {
    // Stored before Close, because AfterCloseDetail looks for it there.
    _closeAction = std::move(closeAction);
    Close();
}

void PopupTimeBox::AfterCloseDetail() {
    // The member is emptied before the action runs, so it can't run twice. After a plain close it
    // is empty and nothing is sent.
    if (auto action = std::exchange(_closeAction, nullptr)) action();
}

void PopupTimeBox::ClickOpenStartBtn() {
    Leave([this] { RequestRealPvpStartOpenTimeBox(); });
}

void PopupTimeBox::ClickOpenBtn() {
    // Both ways of opening end here: at once if free, or after the player agrees to the price.
    // With 20 rubies and a price of 30 he gets a toast and the popup stays open.
    auto take = [this] { Leave([this] { RequestRealPvpTakeTimeBoxReward(); }); };
    int32_t price = RubyPrice();
    if (price < 1) return take();
    if (MyPlayer()->Ruby() < price) return FrontUiManager::ShowToast(LanguageKey::LackRuby);
    FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::UseRubyTimeBoxOpen, price),
                                    Bound(this, take), nullptr);
}

void PopupTimeBox::RequestRealPvpStartOpenTimeBox() {
    vyr::RequestRealPvpStartOpenTimeBox order;
    order.SlotId = _values.slot->SlotId;
    order.TimeBoxClassId = _values.slot->BoxClassId;
    Ask(this, order, [this] { _values.refresh(); });
}

// For what it costs now, which may be less than a moment ago.
void PopupTimeBox::RequestRealPvpTakeTimeBoxReward() {
    vyr::RequestRealPvpTakeTimeBoxReward order;
    order.SlotId = _values.slot->SlotId;
    order.TimeBoxClassId = _values.slot->BoxClassId;
    order.UseRuby = RubyPrice();
    // The class id is copied when the request is made, so getReward is told the box that was asked
    // for even if refresh or the answer changes the slot.
    Ask(this, order, [this, boxClassId = _values.slot->BoxClassId](const Gains& gains) {
        _values.refresh();
        _values.getReward(boxClassId, gains);
    });
}

// --- one thing that may be in it

void PopupTimeBoxRewardObj::Set(const RewardGood& reward) {
    constexpr float scale = 0.475f, step = 126;
    std::vector<RewardGoodFixed> shown;
    // The count is 0 here because a reward has a range, which countLabel shows instead.
    RewardDisplay::AddToPreview(shown, {reward.Type, reward.TypeValue, reward.TypeValue2, 0});
    shown = RewardDisplay::FinishPreview(shown);
    // Icons are added but not removed. If three were made and one is needed now, the other two are
    // switched off below. They stand at 0, 126, 252 and so on in the row.
    while (_icons.size() < shown.size()) {
        auto* icon = MakeIcon<CommonItemIcon>(iconRow, 10, scale, nullptr, true);
        icon->GetObject()->SetLocalPosition({float(_icons.size()) * step, 0, 0});
        _icons.emplace_back(icon);
    }
    for (size_t i = 0; i < _icons.size(); i++) {
        _icons[i]->SetActive(i < shown.size());
        if (i >= shown.size()) continue;
        _icons[i]->Set(shown[i]);
        _icons[i]->countLabel->Off();
    }
    bool isGroup = reward.Type == GoodType::RewardGroup;
    nameLabel->SetActive(!isGroup);
    nameLabel->SetText(isGroup ? "" : GameTexts::GetGoodName(reward.Type, reward.TypeValue, reward.TypeValue2));
    // A fixed amount is one number, as 1,000; a range from 1000 to 2500 reads 1,000~2,500.
    countLabel->SetText(reward.Count.Min == reward.Count.Max
                            ? FormatText("{0:n0}", reward.Count.Min)
                            : FormatText("{0:n0}~{1:n0}", reward.Count.Min, reward.Count.Max));
}

}  // namespace vyr
