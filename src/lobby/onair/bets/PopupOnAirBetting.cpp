/*
 * Lets the player pick one of two schools and pay to cheer for it until the bets end. The day's
 * state is not copied: BetInfo and Bet look it up at each call, so Refresh shows whatever the
 * shared info holds by then. SetDetail fills the popup, and ShowDetail starts the countdown, which
 * also asks for the shares. A cheer passes the checks in ClickBettingBtn, the confirm popup and
 * the request; its answer leads back to Refresh, which locks the school once there is a bet for
 * the day.
 */
#include "lobby/onair/bets/PopupOnAirBetting.h"

#include "app/PlayerPrefs.h"
#include "app/SignManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/OnAirTimes.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/VyrLeagueBettingInfo.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "lobby/onair/bets/OnAirBetShare.h"
#include "lobby/onair/bets/PopupBettingConfirm.h"
#include "lobby/onair/bets/PopupBettingRewardInfo.h"
#include "lobby/onair/bets/PopupOnAirBettingTeam.h"
#include "lobby/onair/records/OnAirStandings.h"
#include "lobby/onair/records/PopupOnAirMatchRecord.h"
#include "match/play/BattleReplayManager.h"
#include "net/packets/OnAirPackets.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/pieces/Price.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupOnAirBetting)

namespace vyr {

// Of the day that the bets are for; none when the league is unknown.
static const ResponseOnAirGetInfo* BetInfo() {
    const ResponseOnAirGetInfo* info = OnAirTimes::CurrentOnAirInfo();
    // The users of this read Season and Games[0] without checks of their own, so both conditions
    // have to stay here.
    return info && info->Season && !info->Games.empty() ? info : nullptr;
}

void PopupOnAirBetting::InitDetail() {
    constexpr float BoxScale = 0.7f;
    for (int i = 0; i < bettingTeams.Count(); i++)
        bettingTeams[i].Init(static_cast<uint8_t>(i + 1), [this](uint8_t team) { SelectTeam(team); });
    // With a maximum of 3, boxes 0 to 2 get an icon and the others are switched off. Icons are
    // added from the front without gaps, so an index into _rewardIcons is also the index of its
    // box.
    int32_t most = InfoManager::VyrLeagueBettingInfo().MaxBettingCount;
    for (int i = 0; i < rewardObjs.Count(); i++) {
        rewardObjs[i].SetActive(i < most);
        if (i >= most) continue;
        auto* icon = MakeIcon<CommonItemIcon>(&rewardObjs[i], 10, BoxScale, nullptr, false);
        icon->SetBettingReward(false);
        icon->SetTouchable(false);
        _rewardIcons.push_back(icon);
    }
}

void PopupOnAirBetting::SetDetail(const Values& values) {
    _values = values;
    _selectTeam = 0;
    // Has to be released before Refresh: with the lock of an earlier showing still set, SelectTeam
    // would return at once and leave _selectTeam at 0.
    _isFixTeam = false;
    const ResponseOnAirGetInfo* info = BetInfo();
    // ShowDetail makes the same test and closes the popup, so the widgets may stay unfilled here.
    if (!info) return;
    const OnAirGameLeagueInstance& game = *info->Games[0];
    std::array<int32_t, 2> schools{game.School_1, game.School_2};
    for (size_t i = 0; i < 2; i++) {
        PopupOnAirBettingTeam& team = bettingTeams[int(i)];
        team.SetSchool(schools[i]);
        team.SetRecord(
            OnAirStandings::GetRecordText(BattleReplayManager::Now().OnAirSchoolRecords(), schools[i]));
    }
    Refresh();
}

void PopupOnAirBetting::ShowDetail() {
    if (!BetInfo()) return Close();
    // Without the tween, so that an info box left open by an earlier showing is gone at once.
    rewardInfo->Hide(false);
    StartRoutine(CoTimeCheck());
}

// ---- what he has done today ----

const OnAirBettingInstance* PopupOnAirBetting::Bet() const {
    const ResponseOnAirGetInfo* info = BetInfo();
    const OnAirBettingInstance* bet = info ? info->Betting.get() : nullptr;
    // The stored bet can be from another day or season. It then counts as none, which brings the
    // count back to 0 and frees the choice without anyone clearing the record. A bet with a count
    // of 0 is treated the same way.
    bool isOfToday = bet && bet->SeasonId == info->Season->SeasonId && bet->DayId == info->CurrentDayId;
    return isOfToday && bet->BettingCount > 0 ? bet : nullptr;
}
int32_t PopupOnAirBetting::BettingCount() const { return Bet() ? Bet()->BettingCount : 0; }

void PopupOnAirBetting::Refresh() {
    const VyrLeagueBettingInfo& info = InfoManager::VyrLeagueBettingInfo();
    int32_t left = info.MaxBettingCount - BettingCount();
    price->Set(PropertyType::BettingGold, info.BettingPrice);
    bettingCountLabel->SetText(left > 0 ? LanguageManager::GetText(LanguageKey::BettingCount, left)
                                        : LanguageManager::GetText(LanguageKey::BettingMax));
    // After 2 cheers the icons 0 and 1 are in colour and the rest are grey.
    for (size_t i = 0; i < _rewardIcons.size(); i++) _rewardIcons[i]->SetGrey(int32_t(i) >= BettingCount());
    // The school is selected before the lock is set, since SelectTeam does nothing once _isFixTeam
    // is true. Without a bet, the choice goes back to the school that the popup was opened with.
    SelectTeam(Bet() ? Bet()->SelectTeam : _values.team);
    _isFixTeam = Bet() != nullptr;
}

void PopupOnAirBetting::SelectTeam(uint8_t team) {
    if (_isFixTeam) return;
    _selectTeam = team;
    // Schools count from 1 and the children from 0, so team 2 marks index 1, and 0 would mark
    // neither.
    for (int i = 0; i < bettingTeams.Count(); i++) bettingTeams[i].SetChosen(i + 1 == team);
}

// ---- until the bets end ----

Routine PopupOnAirBetting::CoTimeCheck() {
    constexpr int RateGap = 60;  // seconds
    // Read once, so the end stays the same for the whole countdown. BetInfo is not tested here
    // because ShowDetail starts the routine only after it has found one.
    DateTime end = OnAirTimes::GetBettingEndTime(*BetInfo());
    for (int second = 0;; second++) {
        // While the login is not complete the loop stands still, so no request for the shares goes
        // out from here, and the count of seconds does not advance either.
        co_await Until(SignManager::IsLoginComplete);
        DateTime now = InfoManager::Now();
        bool isOver = now > end;
        timeTextLabel->SetText(isOver ? "" : LanguageManager::GetText(LanguageKey::BettingRemainTime));
        timeLabel->SetText(isOver ? LanguageManager::GetText(LanguageKey::End)
                                  : TimeTexts::GetTimeString(end - now));
        LayOutAgain(*timeObj);
        // Pass 0 asks at once, then passes 60, 120 and so on. When the time is over, one last
        // request goes out whatever the count is, and the routine ends.
        if (isOver || second % RateGap == 0) RequestRate();
        if (isOver) co_return;
        co_await Seconds(1);
    }
}

void PopupOnAirBetting::RequestRate() {
    const ResponseOnAirGetInfo* info = BetInfo();
    // Looked up again for each request, as the info may have changed or gone while the popup was
    // open.
    if (!info) return;
    RequestOnAirBettingGetRate order;
    order.SeasonId = info->Season->SeasonId;
    order.DayId = static_cast<uint8_t>(info->CurrentDayId);
    Ask(this, order, &PopupOnAirBetting::ResultOnAirBettingGetRate);
}

void PopupOnAirBetting::ResultOnAirBettingGetRate(const ResponseOnAirBettingGetRate& answer) {
    OnAirBetShare::Show(shares, {answer.BettingCnt_1, answer.BettingCnt_2}, std::nullopt);
}

// ---- the boxes jump once a day ----

void PopupOnAirBetting::ShowCompleteDetail() {
    if (PlayerPrefs::GetLocalBool(PlayerPrefKey::FirstOnAirBettingOpenCheck, false)) return;
    // Stored before the animation starts, so that closing the popup halfway does not bring it back
    // at the next opening.
    PlayerPrefs::SetLocalValue(PlayerPrefKey::FirstOnAirBettingOpenCheck, true);
    StartRoutine(CoFirstOpen());
}

static void Jump(Object& object, float scale) {
    TweenScale(&object, {scale, scale, 1}, 0.1f).ThereAndBack(1);
}

Routine PopupOnAirBetting::CoFirstOpen() {
    // Lives until the routine ends, and so spans all the waits in between.
    ScreenLock lock;
    co_await Seconds(0.3f);
    // A wave first: each box starts 0.1 seconds after the one before it. Then all of them jump
    // together, a little lower.
    for (Object& box : rewardObjs) {
        Jump(box, 1.3f);
        co_await Seconds(0.1f);
    }
    co_await Seconds(0.25f);
    for (Object& box : rewardObjs) Jump(box, 1.2f);
    co_await Seconds(0.2f);
}

// ---- cheering ----

void PopupOnAirBetting::ClickBettingBtn() {
    const ResponseOnAirGetInfo* info = BetInfo();
    const VyrLeagueBettingInfo& rules = InfoManager::VyrLeagueBettingInfo();
    // The first check that fails answers with its own message: time over, no school chosen,
    // maximum reached, too little gold. Nothing is sent from here; the request waits for the ok of
    // the confirm popup.
    if (!info || !OnAirTimes::IsBettingTime(*info, InfoManager::Now()))
        return FrontUiManager::ShowToast(LanguageKey::OnAirBettingTimeEnd);
    if (_selectTeam == 0) return FrontUiManager::ShowToast(LanguageKey::OnAirBettingTeamSelectError);
    if (BettingCount() >= rules.MaxBettingCount)
        return FrontUiManager::ShowToast(
            LanguageManager::GetText(LanguageKey::OnAirBettingMaxCount, rules.MaxBettingCount));
    if (!price->IsPayable()) return TellLack();
    const OnAirGameLeagueInstance& game = *info->Games[0];
    int32_t school = _selectTeam == 1 ? game.School_1 : game.School_2;
    PopupManager::ShowAddPopup<PopupBettingConfirm>(
        {.price = rules.BettingPrice,
         .bettingCount = static_cast<uint8_t>(BettingCount()),
         .schoolName = LanguageManager::GetTypeText(LanguageType::SchoolBattleName, school),
         .ok = Bound(this, &PopupOnAirBetting::RequestOnAirBetting)});
}

void PopupOnAirBetting::TellLack() {
    std::string gold =
        GameTexts::GetManyName({GoodType::Property, static_cast<int32_t>(PropertyType::BettingGold), 0, 0});
    // The action holds its own copy of supply instead of this popup, so it still works if the
    // popup has closed by the time the player answers.
    FrontUiManager::ShowCommonPopup(
        LanguageManager::GetText(LanguageKey::ConfirmBuyBettingGoldTitle),
        FormatText("{0}\n{1}", LanguageManager::GetText(LanguageKey::LackGoods, gold),
                   LanguageManager::GetText(LanguageKey::ConfirmBuyBettingGoldText)),
        [supply = _values.supply] {
            if (supply) supply();
        },
        nullptr);
}

void PopupOnAirBetting::RequestOnAirBetting() {
    const ResponseOnAirGetInfo* info = BetInfo();
    // Checked a second time because the confirm popup may have stood open until after the end of
    // the bets.
    if (!info || !OnAirTimes::IsBettingTime(*info, InfoManager::Now()))
        return FrontUiManager::ShowToast(LanguageKey::OnAirBettingTimeEnd);
    RequestOnAirBettingAsk order;
    order.SeasonId = info->Season->SeasonId;
    order.DayId = static_cast<uint8_t>(info->CurrentDayId);
    order.GameId = info->Games[0]->GameId;
    order.SelectTeam = _selectTeam;
    order.AddBettingCount = 1;
    Ask(this, order, &PopupOnAirBetting::ResultOnAirBetting);
}

// With the reward of the last match, if it was never taken.
void PopupOnAirBetting::ResultOnAirBetting(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains);
    // The box of the newest cheer: a count of 3 gives index 2. A count of 0, or one beyond the
    // boxes, skips the effect instead of reaching outside the children.
    int box = BettingCount() - 1;
    if (box >= 0 && box < rewardObjs.Count()) {
        Jump(rewardObjs[box], 1.3f);
        CommonEffect::Make(&rewardObjs[box], UIEffect::UIOnAirRewardSelect)->Play();
    }
    // Refresh locks the school after the first cheer. The shares are asked for anew because this
    // cheer changes them, without waiting for the next minute of the countdown. The opener is told
    // last.
    Refresh();
    RequestRate();
    if (_values.refresh) _values.refresh();
}

// ---- what else he wants to know ----

void PopupOnAirBetting::ClickMatchRecordBtn() {
    // The copy carries the current choice, so that coming back from the records shows the school
    // picked last, not the one from the first opening. The lambda owns it and needs nothing from
    // this popup.
    Values values = _values;
    values.team = _selectTeam;
    PopupManager::Show<PopupOnAirMatchRecord>(
        {.closed = [values] { PopupManager::Show<PopupOnAirBetting>(values); }});
}

void PopupOnAirBetting::ClickBettingRewardBtn() { rewardInfo->Show(); }

// The back key closes the info box first, and the popup only when that box is not open.
void PopupOnAirBetting::PressBackKey() { rewardInfo->IsActive() ? rewardInfo->Hide(true) : Close(); }

}  // namespace vyr
