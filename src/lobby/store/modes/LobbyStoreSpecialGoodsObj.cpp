/*
 * Fills a store card with the kind of its good, the season of a unit and a button to the unit's
 * page in the character book. Set stores the row and fills the card once; Refresh then updates the
 * parts that change while the card is on show. What the card shows and where the button leads both
 * come from the row's fixed reward.
 */
#include "lobby/store/modes/LobbyStoreSpecialGoodsObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/StoreRules.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PlayerTitleItemInfo.h"
#include "data/tables/StoreInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/store/modes/SeasonText.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/pieces/Price.h"

COMPONENT(vyr::LobbyStoreSpecialGoodsObj)

namespace vyr {

// None means that the good has no page in the book.
static CharacterBookType BookOf(GoodType type) {
    switch (type) {
        case GoodType::Unit:
        case GoodType::UnitPiece:
        case GoodType::UnitOrPiece: return CharacterBookType::Unit;
        case GoodType::Coach:
        case GoodType::CoachPiece:
        case GoodType::CoachOrPiece: return CharacterBookType::Coach;
        default: return CharacterBookType::None;
    }
}

static bool IsOfStranger(const RewardGoodFixed& piece) {
    if (piece.Type == GoodType::CoachPiece) return !MyPlayer()->GetOwnCoach(piece.TypeValue);
    auto unit = MyPlayer()->GetUnitByClassId(piece.TypeValue);
    // A unit record alone is not enough: the unit must also be born to count as owned. Goods that
    // are not pieces are never of a stranger, whatever the lookup found.
    return piece.Type == GoodType::UnitPiece && !(unit && unit->IsBorned());
}

static std::string KindOf(const RewardGoodFixed& good) {
    // Comes first, so a piece of someone the player lacks is marked as not owned rather than by
    // its type.
    if (IsOfStranger(good)) return LanguageManager::GetText(LanguageKey::NotHave);
    if (good.Type != GoodType::PlayerTitleItem) return GameTexts::GetStoreGoodTypeName(good.Type);
    const PlayerTitleItemInfo* item = InfoManager::PlayerTitleItemInfos().Find(good.TypeValue);
    // A title item missing from the tables gets the chat box text, like one of any type but
    // Outline.
    bool isOutline = item && item->Type == PlayerTitleItemInfo::ItemType::Outline;
    return LanguageManager::GetText(isOutline ? LanguageKey::Outline : LanguageKey::ChatBox);
}

void LobbyStoreSpecialGoodsObj::Set(const StoreInfo& store) {
    _row = &store;
    LobbyStoreProductObj::Set(store);
    RewardGoodFixed good = StoreRules::GetFixedReward(store, true);
    kindLabel->SetText(KindOf(good));
    // Only the unit kinds count here; for a coach the button is off, and the season gets 0 in
    // place of a class id.
    bool isPlayer = BookOf(good.Type) == CharacterBookType::Unit;
    infoButton->SetActive(isPlayer);
    ShowSeason(*seasonLabel, isPlayer ? good.TypeValue : 0);
    // Has to be last: whether the kind label is visible depends on the season label set just
    // above.
    Refresh();
}

void LobbyStoreSpecialGoodsObj::Refresh() {
    // The list refreshes its cards by time, which may reach a card before it has been given a row.
    if (!_row) return;
    RefreshBuyCount();
    // Either takes the place of the kind.
    kindLabel->SetActive(!seasonLabel->GetObject()->IsActiveSelf() && !neededObj->IsActiveSelf());
}

void LobbyStoreSpecialGoodsObj::ClickInfoBtn() {
    // Worked out again from the row, the same way as in Set, so the page matches the good on the
    // card.
    RewardGoodFixed good = StoreRules::GetFixedReward(*_row, true);
    LobbyManager::GetInstance()->AddLobbyScene(
        SceneType::LobbyCharacterBook,
        SceneLobbyCharacterBookArg{.InitClassId = good.TypeValue, .BookType = BookOf(good.Type)});
}

}  // namespace vyr
