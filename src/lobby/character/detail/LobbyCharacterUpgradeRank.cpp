/*
 * Draws the stars, the pieces and the gauge of whoever is selected, and plays the show after a
 * rank-up. RefreshDetail copies the selection into _who, and the drawing and the show work from
 * that copy. The rank-up button opens a popup, which gets PlayRankUpEffect as its callback. While
 * that popup is open or the show runs, news about the player does not redraw anything; the show
 * ends with a redraw of its own.
 */
#include "lobby/character/detail/LobbyCharacterUpgradeRank.h"

#include <algorithm>

#include "app/PlayerPrefs.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/BuildInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/character/detail/CharacterScreen.h"
#include "lobby/character/popups/PopupCharacterRankUp.h"
#include "lobby/character/popups/PopupCoachRankUp.h"
#include "lobby/character/routes/PopupItemGet.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiQuestProgress.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyCharacterUpgradeRank)

namespace vyr {

void LobbyCharacterUpgradeRank::InitDetail() {
    _iconObj = MakeIcon<CommonItemIcon>(iconObj, 30, 0.9f, nullptr, false);
    bool isUnit = _manager->Select().Unit != nullptr;
    NewAlarmManager& alarms = NewAlarmManager::GetInstance();
    // Units and coaches have separate alarms. The kind is taken from who is selected at this
    // moment.
    alarms.Watch(isUnit ? AlarmType::UnitPieceGainBtn : AlarmType::CoachPieceGainBtn, *gainButton);
    alarms.Watch(isUnit ? AlarmType::UnitRankUpBtn : AlarmType::CoachRankUpBtn, *rankUpButton);
    PlayerNews::Listen(this, {PlayerPart::Units, PlayerPart::Purse},
                       &LobbyCharacterUpgradeRank::RefreshWhenIdle);
}

// Pieces may come from a popup over this screen. During the show they stay as they were.
void LobbyCharacterUpgradeRank::RefreshWhenIdle() {
    // An open rank-up popup counts as busy too, so the new rank isn't drawn ahead of its show.
    // News dropped during the show is made up for by the RefreshDetail at its end.
    bool isBusy = _show.IsRunning() || PopupManager::IsShowPopup(PopupType::CharacterRankUp) ||
                  PopupManager::IsShowPopup(PopupType::CoachRankUp);
    if (IsActive() && MyPlayer() && !isBusy) RefreshDetail();
}

void LobbyCharacterUpgradeRank::ShowStars(int count) {
    for (int i = 0; i < rankSprites.Count(); i++)
        rankSprites[i].SetName(i < count ? "cha_rank_star_on" : "cha_rank_star_off");
}

void LobbyCharacterUpgradeRank::RefreshDetail() {
    _who = _manager->Select();
    int rank = _who.Record().Rank();
    ShowStars(rank);
    _iconObj->Set(_who.Pieces(1));
    _iconObj->SetCountText("");
    nameLabel->SetText(_who.Name());
    bool isMax = rank >= _who.HighestRank();
    // At the highest rank no price is looked up. The 0 then fills the gauge below and keeps it
    // from dividing by zero. Otherwise 30 pieces of 40 give 0.75, and 50 of 40 are clamped to 1.
    int32_t need = isMax ? 0 : _who.PiecesForRankUp().Count;
    countLabel->SetText(isMax ? "MAX" : FormatText("{0:n0}[BCD0F2]/{1:n0}[-]", _who.Piece(), need));
    rankGauge->SetValue(need > 0 ? std::clamp(float(_who.Piece()) / float(need), 0.0f, 1.0f) : 1);
    rankUpButton->GetComponent<Sprite>()->SetGrey(!_who.CanRankUp());
    // Clears whatever an earlier show or another character left behind. The call at the end then
    // plays the gauge and button effects again if a rank-up is possible.
    for (Ref<CommonEffect>* effect : {&_gaugeEffect, &_buttonEffect, &_rankUpEffect, &_rankUpBackEffect})
        if (*effect) (*effect)->Hide();
    for (auto& [step, effect] : _rankUpStarEffectList) effect->Hide();
    ShowTimeLineEndEffectDetail();
}

void LobbyCharacterUpgradeRank::ShowTimeLineEndEffectDetail() {
    constexpr int32_t GaugeEffect = 90044, ButtonEffect = 90045;
    // _who is empty until RefreshDetail has run once, and then nothing is possible yet.
    bool isAble = _who && _who.CanRankUp();
    // Both effects are made together the first time they are needed, so testing one of them is
    // enough.
    if (isAble && !_gaugeEffect) {
        _gaugeEffect = CommonEffect::Make(rankGauge->GetObject(), GaugeEffect);
        _buttonEffect = CommonEffect::Make(rankUpButton->GetObject(), ButtonEffect);
    }
    for (const Ref<CommonEffect>& effect : {_gaugeEffect, _buttonEffect}) {
        if (effect) isAble ? effect->Play() : effect->Hide();
    }
}

void LobbyCharacterUpgradeRank::ClickRankUpBtn() {
    // Takes the selection afresh instead of _who. Only the highest rank is turned away here;
    // missing pieces are not checked before the popup opens.
    RankUpPopup::Values values{.who = _manager->Select(),
                               .rankedUp = Bound(this, &LobbyCharacterUpgradeRank::PlayRankUpEffect)};
    if (values.who.Record().Rank() >= values.who.HighestRank())
        return FrontUiManager::ShowToast(LanguageKey::MaxRankText);
    if (values.who.Unit) return PopupManager::Show<PopupCharacterRankUp>(values);
    PopupManager::Show<PopupCoachRankUp>(values);
}

void LobbyCharacterUpgradeRank::ClickGainBtn() {
    PopupManager::Show<PopupItemGet>({.good = _manager->Select().Pieces(0)});
}

// ---- the show ----

void LobbyCharacterUpgradeRank::PlayRankUpEffect() {
    // The rank is read once, before the waits. The routine needs the old one to the end, whatever
    // happens to the record meanwhile.
    StartRoutine(_show, CoPlayRankUpEffect(_who.Record().Rank()));
}

Routine LobbyCharacterUpgradeRank::CoPlayRankUpEffect(int oldRank) {
    constexpr int32_t RankUpEffect = 90076, RankUpBackEffect = 90077, FirstStarEffect = 90078;
    constexpr int MostStarEffect = 4;
    {
        // The lock lasts for this inner block only, so it is gone before the stats are shown and
        // the review is asked for. HoldFigure is set and released within the same block, and an
        // early exit added here would have to release it as well.
        ScreenLock lock;
        _manager->HoldFigure(true);
        if (!_rankUpEffect) {
            _rankUpBackEffect = CommonEffect::Make(rankGauge->GetObject(), RankUpBackEffect);
            _rankUpEffect = CommonEffect::Make(rankGauge->GetObject(), RankUpEffect);
        }
        _rankUpBackEffect->Play();
        _rankUpEffect->Play();
        co_await Seconds(1.5f);
        // Sprites count from 0, so the old rank is the index of the new star: from rank 2 it is
        // the third sprite. Its effect is 90078 + 2 - 1 = 90079. From rank 4 on they share 90081.
        // The effect is kept by old rank for the next time.
        Ref<CommonEffect>& star = _rankUpStarEffectList.GetOrAdd(oldRank);
        CommonEffect::PlayAt(star, rankSprites[oldRank].GetObject(),
                             FirstStarEffect + std::min(oldRank, MostStarEffect) - 1);
        co_await Seconds(0.5f);
        // The star itself lights up half a second into its effect.
        ShowStars(oldRank + 1);
        co_await Seconds(1);
        _manager->HoldFigure(false);
    }
    FrontUiManager::GetInstance()->questProgress->SetShowLock(false);
    _manager->Refresh(true);
    // Has to stay ahead of RefreshDetail, which replaces _who with the current selection.
    _manager->ShowStatUp(_who);
    RefreshDetail();
    // The review depends on units alone, so a coach's show ends here. For a unit it waits until
    // the stat show is over.
    if (!_who.Unit) co_return;
    co_await While([this] { return _manager->IsStatUpPlaying(); });
    ReviewCheck();
}

// Whoever has come so far with one of the best is asked what he thinks of the game, once.
void LobbyCharacterUpgradeRank::ReviewCheck() {
    bool isRelease = InfoManager::BuildInfo().ServerType() == ServerInfo::ServerType::Release;
    if (!isRelease || PlayerPrefs::GetLocalBool(PlayerPrefKey::StarReviewCheck, false)) return;
    // Looks through the whole team, not just at the one who has risen: any known, born Iconic unit
    // of rank 2 or more will do.
    bool hasOne = std::ranges::any_of(MyPlayer()->UnitList, [](const auto& entry) {
        const UnitInstance& unit = *entry.second;
        return unit.IsKnown() && unit.IsBorned() && unit.Info->Type == UnitType::Iconic && unit.Rank() >= 2;
    });
    if (!hasOne) return;
    // Noted before asking, so the question is not repeated even if the step is broken off. Without
    // a fitting unit nothing is noted, and the next rank-up checks again.
    PlayerPrefs::SetLocalValue(PlayerPrefKey::StarReviewCheck, true);
    MyPlayer()->StarReviewStepCheck();
}

}  // namespace vyr
