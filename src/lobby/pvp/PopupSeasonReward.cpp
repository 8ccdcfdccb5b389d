/*
 * Fetches the reward of a season that has ended and shows points, rank and prizes, which come in
 * one after the other. ShowWaiting is the way in: it sends the request and hands its `end` on to
 * the popup, where CloseDetail runs it. CoPlayShow brings the prizes in slowly; a click stops it,
 * and CoSkipPlayShow goes on from _showContinueIdx at a quicker pace.
 */
#include "lobby/pvp/PopupSeasonReward.h"

#include "client/Ask.h"
#include "client/records/ClientRankContents.h"
#include "client/rules/ContentRules.h"
#include "client/rules/RewardDisplay.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/UIEffect.h"
#include "data/tables/LanguageManager.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/pvp/RewardStrip.h"
#include "ui/effect/CommonEffect.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupSeasonReward)

namespace vyr {

// Gold and experience come with every match: they are no prizes.
static bool IsPrize(const RewardGoodFixed& good) {
    bool isGold = good.Type == GoodType::Property && good.TypeValue == int32_t(PropertyType::Gold);
    return !isGold && !RewardDisplay::IsPlayerExp(good);
}

void PopupSeasonReward::ShowWaiting(Component* screen, const ClientRankContentBase& content,
                                    std::function<void()> end) {
    // Season 0 means that no reward waits: nothing is sent, and the caller goes on at once.
    if (content.RewardSeasonId == 0) return end();
    RequestPvpGetReward order;
    order.ContentType = content.Type();
    order.RewardSeasonId = content.RewardSeasonId;
    auto show = [end](const ResponsePvpGetReward& answer, const Gains& gains) {
        PopupManager::Show<PopupSeasonReward>({.answer = answer, .gains = gains, .closed = end});
    };
    // No popup opens on a refusal, so `end` goes along with the message instead.
    Ask(screen, order, show, [end](ResultCode code) { ShowRefusal(code, end); });
}

void PopupSeasonReward::SetDetail(const Values& values) {
    _values = values;
    // Filters the popup's own copy, so the caller's gains keep their gold and experience.
    std::erase_if(_values.gains.Goods, [](const auto& one) { return !IsPrize(one.Reward); });
    _showContinueIdx = 0;
}

void PopupSeasonReward::ShowDetail() {
    ShowTitle();
    seasonScoreValue->SetText(FormatText("{0:n0}", _values.answer.RewardSeasonPoint));
    int32_t ranking = _values.answer.RewardSeasonRanking;
    seasonRankValue->SetText(ranking > 0 ? FormatText("{0:n0}", ranking) : "-");
    rewards->Set(_values.gains.Goods);
    // The goods exist only after Set. They start at no size, so they stay unseen until ShowGood.
    for (int i = 0; i < rewards->Count(); i++) (*rewards)[i]->SetLocalScale({0, 0, 1});
    // One left over from an earlier showing would bring in the same goods at the same time and
    // make ClickNextBtn ignore clicks.
    _coSkipPlayShow.Stop();
    StartRoutine(_coPlayShow, CoPlayShow());
}

void PopupSeasonReward::ShowTitle() {
    auto text = [](LanguageKey key) { return LanguageManager::GetText(key); };
    RankContentType content = _values.answer.ContentType;
    pvpPointSprite->SetActive(content != RankContentType::DailyMatch);
    // The sprite is off here, so it needs no name.
    if (content == RankContentType::DailyMatch)
        return titleLabel->SetText(LanguageManager::GetText(LanguageKey::DailyMatchSeasonRewardTitle,
                                                            text(LanguageKey::DailyMatch)));
    bool isRealTime = content == RankContentType::RealPvp;
    titleLabel->SetText(
        text(isRealTime ? LanguageKey::RealPvPSeasonRewardTitle : LanguageKey::PvPSeasonRewardTitle));
    pvpPointSprite->SetName(
        isRealTime ? ContentRules::GetRealPvpTierIconName(_values.answer.RewardSeasonTierIndex) + "_s"
                   : "pvprankpoint_icon");
}

void PopupSeasonReward::ShowGood(int index) {
    Object* good = (*rewards)[index];
    CommonEffect::Make(good, UIEffect::UIStageClearItem)->Play();
    // A tween still running from CoPlayShow would go on changing the size that is set next.
    Tween::CancelAll(good);
    good->SetLocalScale({1, 1, 1});
}

// Each good stands at full size for 0.05 seconds, jumps to 1.3 and shrinks back, and the next
// follows 0.4 seconds later. Three goods thus start after 1, 1.45 and 1.9 seconds.
Routine PopupSeasonReward::CoPlayShow() {
    co_await RealSeconds(1);
    for (int i = 0; i < rewards->Count(); i++) {
        ShowGood(i);
        co_await RealSeconds(0.05f);
        Object* good = (*rewards)[i];
        good->SetLocalScale({1.3f, 1.3f, 1});
        TweenScale(good, {1, 1, 1}, 0.2f).RealTime();
        _showContinueIdx = i;
        co_await RealSeconds(0.4f);
    }
}

Routine PopupSeasonReward::CoSkipPlayShow() {
    // Starts with the good that came in last, or with the first if none has: ShowGood ends its
    // tween and leaves it at full size.
    for (int i = _showContinueIdx; i < rewards->Count(); i++) {
        ShowGood(i);
        co_await RealSeconds(0.05f);
    }
}

// While they come in, it brings them all at once; then it closes.
void PopupSeasonReward::ClickNextBtn() {
    // A click while the rest comes in does nothing; the popup closes only when neither routine
    // runs.
    if (_coSkipPlayShow) return;
    if (!_coPlayShow) return Close();
    _coPlayShow.Stop();
    StartRoutine(_coSkipPlayShow, CoSkipPlayShow());
}

void PopupSeasonReward::CloseDetail() {
    // Emptied before the call, so it runs once even if closing comes round again from inside it.
    if (auto closed = std::exchange(_values.closed, nullptr)) closed();
}

}  // namespace vyr
