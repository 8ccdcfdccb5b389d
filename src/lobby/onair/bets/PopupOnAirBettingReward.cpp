/*
 * Shows how a finished match ended and opens one box for each cheer. SetDetail finds the winner
 * from the set scores and puts the boxes back to their closed look. ShowCompleteDetail then plays
 * the opening, which ends in the common reward popup, and the callback given to that popup ticks
 * the boxes off.
 */
#include "lobby/onair/bets/PopupOnAirBettingReward.h"

#include "client/rules/StatLimits.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/VyrLeagueBettingInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "lobby/onair/bets/OnAirBetShare.h"
#include "lobby/onair/bets/PopupBettingRewardInfo.h"
#include "lobby/onair/bets/PopupOnAirBettingTeam.h"
#include "net/packets/OnAirPackets.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::PopupOnAirBettingReward)

namespace vyr {

void PopupOnAirBettingReward::InitDetail() {
    constexpr float BoxScale = 0.7f;
    // Without an action the team buttons are disabled, as there is nothing left to choose.
    for (int i = 0; i < bettingTeams.Count(); i++) bettingTeams[i].Init(static_cast<uint8_t>(i + 1), nullptr);
    // Boxes beyond the maximum are hidden and get no icon, so _rewardIcons can be shorter than
    // rewardObjs. The later loops therefore go by the number of icons.
    int32_t most = InfoManager::VyrLeagueBettingInfo().MaxBettingCount;
    for (int i = 0; i < rewardObjs.Count(); i++) {
        rewardObjs[i].SetActive(i < most);
        if (i >= most) continue;
        auto* icon = MakeIcon<CommonItemIcon>(&rewardObjs[i], 5, BoxScale, nullptr, false);
        icon->SetTouchable(false);
        _rewardIcons.push_back(icon);
    }
}

void PopupOnAirBettingReward::SetDetail(const Values& values) {
    _values = values;
    // ShowDetail closes the popup in this case.
    if (!values.result) return;
    const ResponseOnAirBettingTakeReward& result = *values.result;
    // The winner counts from 0, but values.team counts from 1, hence the + 1 in the comparisons
    // below. Sets of 2 to 1 give _winner = 0, and a player with team 1 has won.
    _winner = result.SetScore_1 > result.SetScore_2 ? 0 : 1;
    bettingTeams[0].SetSchool(result.School_1);
    bettingTeams[1].SetSchool(result.School_2);
    bettingTeams[0].SetScore(result.FinalScore_1, result.SetScore_1);
    bettingTeams[1].SetScore(result.FinalScore_2, result.SetScore_2);
    for (int i = 0; i < bettingTeams.Count(); i++) {
        bettingTeams[i].ShowResult(i == _winner);
        bettingTeams[i].SetRecord("");
        bettingTeams[i].SetChosen(i + 1 == values.team);
    }
    OnAirBetShare::Show(shares, {result.Betting_1, result.Betting_2}, _winner);

    bool isWon = values.team == _winner + 1;
    titleLabel->SetText(LanguageManager::GetText(isWon ? LanguageKey::WinBettingReward
                                                       : LanguageKey::LoseBettingReward));
    titleLabel->SetColor(Color::FromHex(isWon ? "A3CBFF" : "FFA8CF"));
    // Undoes what an earlier showing left behind: opened boxes, half transparent icons and ticks.
    // With 2 cheers the icons 0 and 1 are in colour and the rest are grey.
    for (size_t i = 0; i < _rewardIcons.size(); i++) {
        _rewardIcons[i]->SetBettingReward(false);
        _rewardIcons[i]->SetTouchable(false);
        _rewardIcons[i]->SetAlpha(1);
        _rewardIcons[i]->SetGrey(i >= values.bettingCount);
        checkObjs[int(i)].Off();
    }
}

void PopupOnAirBettingReward::ShowDetail() {
    if (!_values.result) return Close();
    rewardInfo->Hide(false);
}

void PopupOnAirBettingReward::ShowCompleteDetail() { StartRoutine(CoOpenBoxes()); }

Routine PopupOnAirBettingReward::CoOpenBoxes() {
    ScreenLock lock;
    Object* emblem = bettingTeams[_winner].schoolTexture->GetObject();
    // The effects are made at first use and kept for later showings. They are put under the emblem
    // each time, because the winner may then be the other school.
    for (auto [effect, id] : {std::pair(&_winGlowEffect, UIEffect::UIOnAirWinParticle),
                              {&_winEffect, UIEffect::UIOnAirWin}}) {
        if (!*effect) *effect = CommonEffect::Make(emblem, id);
        (*effect)->GetObject()->SetParentAtOrigin(emblem);
        (*effect)->Play();
    }
    co_await Seconds(0.9f);
    // The count comes from the caller and may be larger than the number of icons, so the smaller
    // of the two ends the loop.
    for (size_t i = 0; i < std::min<size_t>(_values.bettingCount, _rewardIcons.size()); i++) {
        CommonEffect::Make(&rewardObjs[int(i)], UIEffect::UIOnAirReward)->Play();
        _rewardIcons[i]->SetBettingReward(true);
        _rewardIcons[i]->SetTouchable(false);
        co_await Seconds(0.1f);
    }
    co_await Seconds(0.45f);
    FrontUiManager::ShowCommonReward(_values.gains,
                                     Bound(this, &PopupOnAirBettingReward::CloseCommonRewardPopup));
}

void PopupOnAirBettingReward::CloseCommonRewardPopup() {
    // The same limit as in CoOpenBoxes, so that exactly the boxes opened there get a tick and fade
    // to half.
    for (size_t i = 0; i < std::min<size_t>(_values.bettingCount, _rewardIcons.size()); i++) {
        checkObjs[int(i)].On();
        _rewardIcons[i]->SetAlpha(0.5f);
    }
}

void PopupOnAirBettingReward::ClickRewardInfoBtn() { rewardInfo->Show(); }

}  // namespace vyr
