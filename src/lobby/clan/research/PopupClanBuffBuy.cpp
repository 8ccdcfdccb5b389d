/*
 * Fills one popup for two cases, starting a bonus or extending a running one, and passes the OK on
 * to the caller's callback. SetDetail keeps a copy of what it is given, and the later click reads
 * that copy, so it has to run before OK can work. The shown price and the one tested on the click
 * both come from Price().
 */
#include "lobby/clan/research/PopupClanBuffBuy.h"

#include "client/rules/ClanRules.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "lobby/clan/research/ClanBuffFacts.h"
#include "lobby/store/SalePrice.h"

COMPONENT(vyr::PopupClanBuffBuy)

namespace vyr {

void PopupClanBuffBuy::SetDetail(const Values& values) {
    _values = values;
    const ClanBuffKind& kind = values.kind;
    // A bonus that already runs switches both title and text to extending.
    bool isExtended = kind.IsActive(values.classId);
    titleLabel->SetText(LanguageManager::GetText(isExtended ? LanguageKey::PopupClanBuffExtendTitle
                                                            : LanguageKey::PopupClanBuffActivateTitle));
    facts->Set(values.classId, kind.LevelOf(values.classId));
    LanguageKey extendText =
        kind.IsMine ? LanguageKey::ClanMemberBuffExtendText : LanguageKey::ClanBuffExtendText;
    // The extend text takes the longest allowed number of days as an argument; the activate text
    // takes none.
    textLabel->SetText(isExtended ? LanguageManager::GetText(extendText, kind.SlotRules().MaxActivateDay)
                                  : LanguageManager::GetText(LanguageKey::ClanBuffActivateText));
    kind.ShowPrice(*price, Price());
}

int32_t PopupClanBuffBuy::Price() const {
    return InfoManager::ClanBuffInfos().At(_values.classId)->OneDayClanGoldPrice;
}

void PopupClanBuffBuy::ClickOkBtn() {
    // Closes before the checks, so a failed one leaves no popup behind. CanPay is asked only of a
    // clan member.
    Close();
    if (ClanRules::CheckClanMember() && _values.kind.CanPay(Price())) _values.ok();
}

}  // namespace vyr
