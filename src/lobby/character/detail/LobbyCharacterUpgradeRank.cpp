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
#include "data/tables/ConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/detail/LobbyCharacterBase.h"
#include "lobby/character/detail/LobbyCharacterManager.h"
#include "lobby/character/popups/PopupCharacterRankUp.h"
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
    PlayerNews::Listen(this, {PlayerPart::Units, PlayerPart::Purse},
                       &LobbyCharacterUpgradeRank::RefreshWhenIdle);
}

// Pieces may come from a popup over this screen. During the show the unit stays as it was.
void LobbyCharacterUpgradeRank::RefreshWhenIdle() {
    bool isBusy = _show.IsRunning() || PopupManager::IsShowPopup(PopupType::CharacterRankUp);
    if (IsActive() && MyPlayer() && !isBusy) RefreshDetail();
}

void LobbyCharacterUpgradeRank::ShowStars(int count) {
    for (int i = 0; i < rankSprites.Count(); i++)
        rankSprites[i].SetName(i < count ? "cha_rank_star_on" : "cha_rank_star_off");
}

void LobbyCharacterUpgradeRank::RefreshDetail() {
    _selectUnit = _manager->SelectUnit();
    const UnitInstance& unit = *_selectUnit;
    ShowStars(unit.Rank());
    _iconObj->Set(GoodType::UnitPiece, unit.ClassId(), 0, 1);
    _iconObj->SetCountText("");
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::UnitName, unit.ClassId()));
    bool isMax = unit.Rank() >= ConstantInfo::Unit.MaxRank;
    int32_t need =
        isMax ? 0
              : UnitInstance::GetUnitPieceForRankUp(RewardInstanceType::Unit, unit.Info->Type, unit.Rank());
    countLabel->SetText(isMax ? "MAX" : FormatText("{0:n0}/{1:n0}", unit.Piece, need));
    rankGauge->SetValue(need > 0 ? std::clamp(float(unit.Piece) / float(need), 0.0f, 1.0f) : 1);
    rankUpButton->GetComponent<Sprite>()->SetGrey(isMax || !MyPlayer()->IsCanRankUpCheck(unit));
    for (Ref<CommonEffect>* effect : {&_gaugeEffect, &_buttonEffect, &_rankUpEffect, &_rankUpBackEffect})
        if (*effect) (*effect)->Hide();
    for (auto& [rank, effect] : _rankUpStarEffectList) effect->Hide();
    ShowTimeLineEndEffectDetail();
}

void LobbyCharacterUpgradeRank::ShowTimeLineEndEffectDetail() {
    constexpr int32_t GaugeEffect = 90044, ButtonEffect = 90045;
    bool isAble = _selectUnit && MyPlayer()->IsCanRankUpCheck(*_selectUnit);
    if (isAble && !_gaugeEffect) {
        _gaugeEffect = CommonEffect::Make(rankGauge->GetObject(), GaugeEffect);
        _buttonEffect = CommonEffect::Make(rankUpButton->GetObject(), ButtonEffect);
    }
    for (const Ref<CommonEffect>& effect : {_gaugeEffect, _buttonEffect}) {
        if (effect) isAble ? effect->Play() : effect->Hide();
    }
}

void LobbyCharacterUpgradeRank::ClickRankUpBtn() {
    if (_manager->SelectUnit()->Rank() >= ConstantInfo::Unit.MaxRank)
        return FrontUiManager::ShowToast(LanguageKey::MaxRankText);
    PopupManager::Show<PopupCharacterRankUp>(
        {.unit = _manager->SelectUnit(),
         .rankedUp = Bound(this, &LobbyCharacterUpgradeRank::PlayRankUpEffect)});
}

void LobbyCharacterUpgradeRank::ClickGainBtn() {
    PopupManager::Show<PopupItemGet>(
        {.good = {GoodType::UnitPiece, _manager->SelectUnit()->ClassId(), 0, 0}});
}

// ---- the show ----

void LobbyCharacterUpgradeRank::PlayRankUpEffect() {
    StartRoutine(_show, CoPlayRankUpEffect(_selectUnit->Rank()));
}

Routine LobbyCharacterUpgradeRank::CoPlayRankUpEffect(int oldRank) {
    constexpr int32_t RankUpEffect = 90076, RankUpBackEffect = 90077, FirstStarEffect = 90078;
    constexpr int MostStarEffect = 4;
    {
        ScreenLock lock;
        _manager->characterViewer->HoldFigure(true);
        if (!_rankUpEffect) {
            _rankUpBackEffect = CommonEffect::Make(rankGauge->GetObject(), RankUpBackEffect);
            _rankUpEffect = CommonEffect::Make(rankGauge->GetObject(), RankUpEffect);
        }
        _rankUpBackEffect->Play();
        _rankUpEffect->Play();
        co_await Seconds(1.5f);
        Ref<CommonEffect>& star = _rankUpStarEffectList.GetOrAdd(oldRank);
        if (!star)
            star = CommonEffect::Make(rankSprites[oldRank].GetObject(),
                                      FirstStarEffect + std::min(oldRank, MostStarEffect) - 1);
        star->Play();
        co_await Seconds(0.5f);
        ShowStars(oldRank + 1);
        co_await Seconds(1);
        _manager->characterViewer->HoldFigure(false);
    }
    FrontUiManager::GetInstance()->questProgress->SetShowLock(false);
    std::shared_ptr<const UnitInstance> before = _selectUnit;
    _manager->characterViewer->RefreshUnit(true);
    _manager->ShowStatUp(*before, *_manager->SelectUnit());
    RefreshDetail();
    ReviewCheck();
}

// Whoever has come so far with one of the best is asked what he thinks of the game, once.
void LobbyCharacterUpgradeRank::ReviewCheck() {
    bool isRelease = InfoManager::BuildInfo().ServerType() == ServerInfo::ServerType::Release;
    if (!isRelease || PlayerPrefs::GetLocalBool(PlayerPrefKey::StarReviewCheck, false)) return;
    bool hasOne = std::ranges::any_of(MyPlayer()->UnitList, [](const auto& entry) {
        const UnitInstance& unit = *entry.second;
        return unit.IsKnown() && unit.IsBorned() && unit.Info->Type == UnitType::Iconic && unit.Rank() >= 2;
    });
    if (!hasOne) return;
    PlayerPrefs::SetLocalValue(PlayerPrefKey::StarReviewCheck, true);
    MyPlayer()->StarReviewStepCheck();
}

}  // namespace vyr
