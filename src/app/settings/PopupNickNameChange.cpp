/*
 * Changes the player's nickname, for rubies unless the change is free. ShowDetail fills in the
 * current name and the price; ClickOk checks the name first, then the rubies, and sends the order.
 * ResultNameChange reports the new name and closes.
 */
#include "app/settings/PopupNickNameChange.h"

#include "app/GameManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/rules/TextChecks.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextInput.h"
#include "net/packets/PlayerPackets.h"
#include "ui/Supply.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/Price.h"

COMPONENT(vyr::PopupNickNameChange)

namespace vyr {

void PopupNickNameChange::InitDetail() {
    constexpr int maxLength = 12;
    nameInput->SetLimit(maxLength);
    nameInput->SetDefaultText(LanguageManager::GetText(LanguageKey::TouchToInput));
    nameInput->Submitted.Add(this, &PopupNickNameChange::ClickOk);
}

void PopupNickNameChange::ShowDetail() {
    const ClientPlayerInstance& player = *GameManager::MyPlayer();
    int32_t rubies = player.GetNameChangePriceRuby();
    nameInput->SetValue(player.Name.OrEmpty());
    // At price 0 the label calls the change free and the price is hidden; above 0 the label is
    // empty and the price is shown.
    infoLabel->SetText(rubies ? "" : LanguageManager::GetText(LanguageKey::FirstChangeNickNameFree));
    price->SetActive(rubies > 0);
    price->Set(PropertyType::RubyCommon, rubies);
}

void PopupNickNameChange::ClickOk() {
    ClientPlayerInstance& player = *GameManager::MyPlayer();
    std::string name(Trim(nameInput->Value()));
    // Compared after trimming, so spaces added around the old name do not send an order.
    if (name == player.Name.OrEmpty())
        return FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::SameNickName));
    if (!TextChecks::CheckNickNames(name)) return;
    if (!Supply::HasProperty(PropertyType::RubyCommon, player.GetNameChangePriceRuby())) return;
    RequestPlayerNameChange order;
    order.CurrentChangeCount = player.NameChangeCount;
    order.ChangeName = name;
    Ask(this, order, &PopupNickNameChange::ResultNameChange);
}

void PopupNickNameChange::ResultNameChange() {
    // Read from the player's record, not from the input, so the record must already hold the new
    // name when this runs.
    if (_values.changed) _values.changed(GameManager::MyPlayer()->Name.OrEmpty());
    Close();
}

}  // namespace vyr
