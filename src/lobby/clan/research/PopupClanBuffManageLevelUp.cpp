/*
 * Asks whether to raise the management level, with a text for the player's own bonuses or for the
 * clan's, and calls back on OK. Price and ability to pay both go through the kept kind.
 */
#include "lobby/clan/research/PopupClanBuffManageLevelUp.h"

#include "client/rules/ClanRules.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "lobby/store/SalePrice.h"

COMPONENT(vyr::PopupClanBuffManageLevelUp)

namespace vyr {

void PopupClanBuffManageLevelUp::SetDetail(const Values& values) {
    _values = values;
    textLabel->SetText(LanguageManager::GetText(values.kind.IsMine
                                                    ? LanguageKey::ClanBuffManageLevelUpTextMine
                                                    : LanguageKey::ClanBuffManageLevelUpTextClan));
    values.kind.ShowPrice(*price, values.kind.ManagementPrice());
}

void PopupClanBuffManageLevelUp::ClickOkBtn() {
    // Someone no longer in the clan loses the popup, while someone who cannot pay keeps it open.
    if (!ClanRules::CheckClanMember()) return Close();
    if (!_values.kind.CanPay(_values.kind.ManagementPrice())) return;
    Close();
    _values.ok();
}

}  // namespace vyr
