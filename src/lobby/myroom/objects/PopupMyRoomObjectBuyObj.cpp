/*
 * Shows one store row as a card, with either its buy buttons or the reason why it can't be bought.
 * Init stores what the two buttons call, and Set then fills the card for a row and may run again
 * for another.
 */
#include "lobby/myroom/objects/PopupMyRoomObjectBuyObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/StoreRules.h"
#include "data/enums/LanguageKey.h"
#include "data/records/MostHeld.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StoreInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "ui/pieces/Price.h"

COMPONENT(vyr::PopupMyRoomObjectBuyObj)

namespace vyr {

void PopupMyRoomObjectBuyObj::Init(Action buyStore, Action buyInstall) {
    _buyStore = std::move(buyStore);
    _buyInstall = std::move(buyInstall);
}

void PopupMyRoomObjectBuyObj::Set(const StoreInfo& store, const MyRoomObjectInfo& info) {
    _store = &store;
    ShowObject(info);
    price->Set(StoreRules::GetPrice(store));
    // Needs _store, the furniture and the price to be set above, because WhyNotBuy reads all
    // three.
    std::optional<LanguageKey> reason = WhyNotBuy();
    buyObj->SetActive(!reason);
    cannotBuyLabel->SetActive(reason.has_value());
    if (reason) cannotBuyLabel->SetText(LanguageManager::GetText(*reason));
}

std::optional<LanguageKey> PopupMyRoomObjectBuyObj::WhyNotBuy() const {
    // The first reason that applies is the one shown: a sold-out row that is also too dear says
    // that it is sold out.
    if (StoreRules::IsSoldOut(*_store)) return LanguageKey::MyRoomObjectCannotBuyCount;
    // Reaching the limit is enough to block buying: with 5 allowed and 5 owned, no more can be
    // bought.
    if (MyPlayer()->GetRoomObjectCount(Info().ClassId) >= GetMostHeld(GoodType::MyRoomObject, Info().ClassId))
        return LanguageKey::MyRoomObjectCannotBuyObjectCount;
    if (!price->IsPayable()) return LanguageKey::MyRoomObjectCannotBuyProperty;
    return std::nullopt;
}

}  // namespace vyr
