/*
 * Leads a unit through the gear of its tier and on to the next tier. RefreshDetail reads the
 * selected unit and puts its state into _next; buttons, texts, glows and clicks go by that value,
 * so it has to be current before they run. Putting gear on and raising the tier both go through
 * popups and keep the record from before, which is then compared with the present one to show what
 * changed. News about units or the purse refreshes the screen while it is active.
 */
#include "lobby/character/gear/LobbyCharacterUpgradeEquipment.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/detail/CharacterScreen.h"
#include "lobby/character/gear/LobbyCharacterEquipmentIcon.h"
#include "lobby/character/gear/PopupEquipmentEquip.h"
#include "lobby/character/gear/PopupEquipmentGet.h"
#include "lobby/character/gear/PopupTierUpConfirm.h"
#include "lobby/character/gear/PopupTierUpPlay.h"
#include "lobby/character/gear/TierStars.h"
#include "net/packets/UnitPackets.h"
#include "story/tutorial/TutoButton.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyCharacterUpgradeEquipment)

namespace vyr {

void LobbyCharacterUpgradeEquipment::InitDetail() {
    TutoButton::InitTutoButton(autoEquipButton->GetObject(), TutoButton::Type::LobbyCharacterAutoEquip);
    TutoButton::InitTutoButton(tierUpButton->GetObject(), TutoButton::Type::LobbyCharacterTierUp);
    // Icon and type share the index, so the order of AllEquipTypes is also the order of the places
    // on screen.
    for (int i = 0; i < equipmentIcons.Count(); i++)
        equipmentIcons[i].Init(AllEquipTypes[i],
                               Bound(this, &LobbyCharacterUpgradeEquipment::ClickUnitEquipmentIcon));
    PlayerNews::Listen(this, {PlayerPart::Units, PlayerPart::Purse},
                       &LobbyCharacterUpgradeEquipment::RefreshWhenIdle);
}

LobbyCharacterUpgradeEquipment::UnitRecord LobbyCharacterUpgradeEquipment::Unit() const {
    return _manager->Select().Unit;
}

// Gear may come from a popup over this screen.
void LobbyCharacterUpgradeEquipment::RefreshWhenIdle() {
    // News can come while the screen is hidden or no player is there. Nothing is lost by skipping
    // it, as ShowDetail refreshes too.
    if (IsActive() && MyPlayer()) RefreshDetail();
}

LobbyCharacterUpgradeEquipment::NextStep LobbyCharacterUpgradeEquipment::NextOf(const UnitInstance& unit) {
    bool isFull = std::ranges::all_of(AllEquipTypes, [&](EquipType type) { return unit.IsEquipped(type); });
    // Gear comes before rank: while a place is empty, the step is Equip or GetGear, whatever the
    // rank allows.
    if (!isFull) return MyPlayer()->IsCanEquipCheck(unit) ? NextStep::Equip : NextStep::GetGear;
    // The last entry is the highest tier. It is tested before the rank, as otherwise a unit at the
    // top would be told to raise its rank, and TierUpText would find no higher tier to name a rank
    // for.
    if (unit.Tier() >= ConstantInfo::Unit.RankTiers.back()) return NextStep::MaxTier;
    return unit.Tier() < UnitInstance::GetMaxTierByRank(unit.Rank()) ? NextStep::TierUp : NextStep::NeedRank;
}

void LobbyCharacterUpgradeEquipment::RefreshDetail() {
    UnitRecord unit = Unit();
    tierStars->Show(unit->Tier());
    for (LobbyCharacterEquipmentIcon& icon : equipmentIcons) icon.Set(*unit);
    // Has to be set before TierUpText and ShowGlow, which read it.
    _next = NextOf(*unit);
    bool isFull = _next >= NextStep::TierUp;
    autoEquipButton->SetActive(!isFull);
    // Grey is only a look: the click still arrives, and is answered with a toast.
    autoEquipButton->GetComponent<Sprite>()->SetGrey(_next != NextStep::Equip);
    tierUpButton->SetActive(isFull);
    tierUpButton->GetComponent<Sprite>()->SetGrey(_next != NextStep::TierUp);
    tierUpLabel->SetText(TierUpText(*unit));
    ShowGlow();
}

// Or what it needs first: the lowest rank that allows a higher tier.
std::string LobbyCharacterUpgradeEquipment::TierUpText(const UnitInstance& unit) const {
    if (_next == NextStep::MaxTier) return LanguageManager::GetText(LanguageKey::Max);
    if (_next != NextStep::NeedRank) return LanguageManager::GetText(LanguageKey::TierUp);
    const auto& tiers = ConstantInfo::Unit.RankTiers;
    // Ranks count from 1 and tiers from index 0, hence the + 1. If RankTiers were 2, 4, 6, a unit
    // at tier 4 would find 6 at index 2, and rank 3 would be shown. The list has to be in rising
    // order for this search.
    auto rank = std::ranges::upper_bound(tiers, int32_t{unit.Tier()}) - tiers.begin() + 1;
    return FormatText("{0}: {1}", LanguageManager::GetText(LanguageKey::NeedRank), rank);
}

void LobbyCharacterUpgradeEquipment::ShowTimeLineEndEffectDetail() {
    constexpr int32_t AutoEffect = 90065;
    // Goes by the last refresh, so the screen must have been refreshed before its opening effects
    // end.
    if (_next != NextStep::Equip) return;
    CommonEffect::PlayAt(_autoEffect, autoEquipButton->GetObject(), AutoEffect);
}

void LobbyCharacterUpgradeEquipment::ShowGlow() {
    constexpr int32_t AutoGlow = 90067, TierUpEffect = 90062;
    auto show = [](Ref<CommonEffect>& effect, int32_t effectId, const TouchBox& button, bool isShown) {
        // An effect is made when it is first to be shown. After that it is started or hidden only
        // on a change, so a refresh doesn't start a running glow anew.
        if (!effect && isShown) effect = CommonEffect::Make(button.GetObject(), effectId);
        if (effect && effect->IsPlaying() != isShown) isShown ? effect->Play() : effect->Hide();
    };
    show(_autoGlow, AutoGlow, *autoEquipButton, _next == NextStep::Equip);
    show(_tierUpEffect, TierUpEffect, *tierUpButton, _next == NextStep::TierUp);
}

// ---- gear ----

void LobbyCharacterUpgradeEquipment::ClickUnitEquipmentIcon(EquipType equipType) {
    PopupManager::Show<PopupEquipmentGet>(
        {.unit = Unit(),
         .equipType = equipType,
         .equipped = Bound(this, &LobbyCharacterUpgradeEquipment::EquipRefresh)});
}

void LobbyCharacterUpgradeEquipment::ClickAutoEquipBtn() {
    if (_next != NextStep::Equip) return FrontUiManager::ShowToast(LanguageKey::EquipLackMaterial);
    // No equipType is given, so it stays None, which stands for all empty places.
    PopupManager::Show<PopupEquipmentEquip>(
        {.unit = Unit(), .equipped = Bound(this, &LobbyCharacterUpgradeEquipment::EquipRefresh)});
}

// What is new shines.
void LobbyCharacterUpgradeEquipment::EquipRefresh(UnitRecord before) {
    UnitRecord unit = Unit();
    // The selection may have moved on while the popup was open; the change then belongs to a unit
    // that isn't on screen.
    if (unit->Id() != before->Id()) return;
    _manager->Refresh(true);
    bool isAny = false;
    for (LobbyCharacterEquipmentIcon& icon : equipmentIcons) {
        // Only places that were empty before and are filled now. Going from two worn pieces to
        // five plays three effects, but the sound below just once.
        if (before->IsEquipped(icon.Type()) || !unit->IsEquipped(icon.Type())) continue;
        icon.PlayEquipEffect();
        isAny = true;
    }
    if (isAny) SoundManager::PlaySfxSound(ExceptionSfxType::BattleResultStart01);
    _manager->ShowStatUp({.Unit = before});
}

// ---- the next tier ----

void LobbyCharacterUpgradeEquipment::ClickTierUpBtn() {
    if (_next == NextStep::NeedRank) return FrontUiManager::ShowToast(LanguageKey::NeedRankUpTier);
    if (_next == NextStep::MaxTier) return FrontUiManager::ShowToast(LanguageKey::TierUpMaxError);
    // Only TierUp is left here, as RefreshDetail hides this button while a place is empty.
    PopupManager::Show<PopupTierUpConfirm>(
        {.unit = Unit(), .ok = Bound(this, &LobbyCharacterUpgradeEquipment::AskForTierUp)});
}

void LobbyCharacterUpgradeEquipment::AskForTierUp() {
    // Kept from before the request, as Unit() is read again after the answer to get the new
    // record.
    UnitRecord before = Unit();
    RequestUnitTierUp order;
    order.UnitId = before->Id();
    Ask(this, order, [this, before] {
        PopupManager::Show<PopupTierUpPlay>(
            {.before = before, .after = Unit(), .closed = Bound(this, [this, before] {
                                                    StartRoutine(CoRefreshTierUpUnit(before));
                                                })});
    });
}

// The record is taken by value, so the routine itself holds it across the wait, when the lambda
// that started it may be gone.
Routine LobbyCharacterUpgradeEquipment::CoRefreshTierUpUnit(UnitRecord before) {
    constexpr int32_t TierUpFrontEffect = 90057, TierUpBackEffect = 90058;
    {
        // The lock lasts for this block, the wait included, and ends before the screen is
        // refreshed.
        ScreenLock lock;
        // Both effects are made together, so testing one is enough. The back one is made and
        // played first.
        if (!_tierUpFrontEffect) {
            _tierUpBackEffect = CommonEffect::Make(_manager->EffectObj(), TierUpBackEffect);
            _tierUpFrontEffect = CommonEffect::Make(_manager->EffectObj(), TierUpFrontEffect);
        }
        _tierUpBackEffect->Play();
        _tierUpFrontEffect->Play();
        co_await Seconds(0.25f);
    }
    _manager->Refresh(true);
    _manager->ShowStatUp({.Unit = before});
}

}  // namespace vyr
