/*
 * Shows gold, rubies and stamina, and leads to where more can be bought. _gold and _ruby hold the
 * amounts on the labels, not those in the purse: purse news only lowers them, and a gain stays
 * unseen until UpdateGold, UpdateRuby or one of the Change methods is called. Stamina has no such
 * copy and is worked out from the current time, about once a second and at purse news. The Update
 * methods read the player without a check, so there has to be one by then.
 */
#include "lobby/shell/LobbyPropertyBar.h"

#include "app/SignManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/StoreRules.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StoreInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/shell/LobbyEtcProperty.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/shell/LobbyScene.h"
#include "lobby/store/PopupBuyProperty.h"
#include "lobby/store/PopupBuyStoreConfirm.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyPropertyBar)

namespace vyr {

void LobbyPropertyBar::OnWake() {
    PlayerNews::Listen(this, {PlayerPart::Purse}, &LobbyPropertyBar::TakeSpending);
    UpdatePlayerProperty();
}

void LobbyPropertyBar::OnEnable() { StartRoutine(CoTimeCheck()); }

// Stamina grows with time.
Routine LobbyPropertyBar::CoTimeCheck() {
    // Each round waits for the login again, not just the first, because UpdateStamina needs a
    // player.
    while (true) {
        co_await Until(SignManager::IsLoginComplete);
        UpdateStamina();
        co_await RealSeconds(1);
    }
}

// ---- what it shows ----

void LobbyPropertyBar::UpdatePlayerProperty() {
    UpdateGold();
    UpdateRuby();
    UpdateStamina();
    etcProperty->Refresh();
}
void LobbyPropertyBar::UpdateGold() { ChangeGold(MyPlayer()->Gold()); }
void LobbyPropertyBar::UpdateRuby() { ChangeRuby(MyPlayer()->Ruby()); }

void LobbyPropertyBar::ChangeGold(int32_t gold) {
    _gold = gold;
    goldLabel->SetText(FormatText("{0:n0}", gold));
}
void LobbyPropertyBar::ChangeRuby(int32_t ruby) {
    _ruby = ruby;
    rubyLabel->SetText(FormatText("{0:n0}", ruby));
}

// What was spent shows at once; what was gained flies in when its popup has closed.
void LobbyPropertyBar::TakeSpending() {
    if (!MyPlayer()) return;
    // Only a fall is taken over. With 500 on the label, a purse of 300 is written at once, but a
    // purse of 800 leaves the 500 standing until the gain is delivered.
    if (MyPlayer()->Gold() < _gold) UpdateGold();
    if (MyPlayer()->Ruby() < _ruby) UpdateRuby();
    UpdateStamina();
    etcProperty->Refresh();
}

void LobbyPropertyBar::UpdateStamina() {
    int32_t stamina = MyPlayer()->GetStamina(InfoManager::Now());
    staminaLabel->SetText(FormatText("{0:n0}/{1:n0}", stamina, MyPlayer()->GetMaxStamina()));
}

void LobbyPropertyBar::ShowEtcProperty(PropertyType type) {
    staminaObj->SetActive(type == PropertyType::None);
    etcProperty->Show(type);
}

// ---- where there is more ----

void LobbyPropertyBar::MoveStore(StoreTabType tab) {
    LobbyScene* screen = LobbyManager::GetInstance()->GetCurrentLobbyScene();
    // The current screen is asked first; if it can show that tab itself it answers true, and no
    // popup opens.
    if (screen && screen->ShowStoreTab(tab)) return;
    PopupManager::ShowAddPopup<PopupBuyProperty>(tab);
}

void LobbyPropertyBar::ClickStaminaSupplyBtn() {
    const StoreInfo& item = *InfoManager::StoreInfos().At(ConstantInfo::Player.StaminaStoreClassId);
    if (StoreRules::IsSoldOut(item)) return FrontUiManager::ShowToast(LanguageKey::PackageMaxBuy);
    int32_t stamina = 0;
    // Adds up the counts of the item's rewards without looking at their kind: rewards of 50 and 10
    // make 60. That sum is what the player must have room for, or a toast comes instead of the
    // confirmation.
    for (const RewardGoodFixed& reward : item.Rewards) stamina += reward.Count;
    if (!MyPlayer()->CanTakeMoreStamina(InfoManager::Now(), stamina))
        return FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::OverStamina));
    // The popup gets a pointer to the item, not a copy, so the store entry has to outlive it.
    PopupManager::ShowAddPopup<PopupBuyStoreConfirm>({.store = &item});
}

void LobbyPropertyBar::ClickStaminaInfo() { PopupManager::Show(PopupType::StaminaUpdate); }

}  // namespace vyr
