/*
 * Shows what a piece of gear is made of and where to find it. SetDetail derives _target from unit
 * and place and puts the focus on what is missing; the recipe moves the focus through
 * SetFocusItem. _target stays the same for a showing while _focus changes, and Sought turns the
 * focus into the good whose routes are listed. Refresh redraws the rest without touching focus or
 * routes, so news about the purse leaves the player's choice alone.
 */
#include "lobby/character/gear/PopupEquipmentGet.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/records/ClientStoreRandomGoodsInstance.h"
#include "client/rules/EquipmentRules.h"
#include "client/rules/ItemRoutes.h"
#include "data/enums/LanguageKey.h"
#include "data/records/UnitInstance.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/gear/PopupEquipmentEquip.h"
#include "lobby/character/gear/PopupEquipmentGetRecipe.h"
#include "lobby/character/gear/PopupEquipmentGetStat.h"
#include "lobby/character/routes/RouteList.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupEquipmentGet)
COMPONENT(vyr::PopupEquipmentGetWayObj)

namespace vyr {

void PopupEquipmentGet::InitDetail() {
    equipmentGetRecipe->Init(Bound(this, &PopupEquipmentGet::SetFocusItem));
    routeList->Init<PopupEquipmentGetWayObj>();
    PlayerNews::Listen(this, {PlayerPart::Purse}, &PopupEquipmentGet::RefreshWhenShown);
}

// What stores have left is asked once a day.
void PopupEquipmentGet::CheckSteps(std::function<void(bool isReady)> end) {
    MyPlayer()->StoreRandomGoods->RefreshCheck(std::move(end));
}

void PopupEquipmentGet::SetDetail(const Values& values) {
    _values = values;
    auto [classId, school] = values.unit->GetEquipTierClassKey(values.equipType);
    _target = {GoodType::Equipment, classId, school, 1};
    SetFocusItem(FirstMissing());
}

// What the player has to look for; the gear itself when nothing is missing.
RewardGoodFixed PopupEquipmentGet::FirstMissing() const {
    if (MyPlayer()->IsExistGood(_target)) return _target;
    for (const RewardGoodFixed& piece :
         EquipmentRules::GetEquipmentRecipeMaterialList(_target.TypeValue, _target.TypeValue2)) {
        if (!MyPlayer()->IsExistGood(piece)) return piece;
    }
    // Reached when no piece is missing but the gear isn't made yet, or when it has no recipe.
    return _target;
}

// The newest stages first; day dungeons have no gear.
static std::vector<ItemRoute::Data> RoutesTo(const RewardGoodFixed& good) {
    std::vector<ItemRoute::Data> routes = ItemRoute::Find(good);
    std::erase_if(routes, [](const ItemRoute::Data& route) {
        return route->Type() == ItemGetData::ItemGetType::DayDungeon;
    });
    std::ranges::stable_sort(routes, {}, [](const ItemRoute::Data& route) {
        // Compared from left to right. False sorts before true, so open routes come first; then
        // the type decides. The minus turns the last order round: 12 comes before 7, as -12 is
        // less than -7. Routes equal in all three keep the order in which they were found.
        return std::tuple(!ItemRoutes::IsOpenItemGetData(*route), route->Type(),
                          -ItemRoutes::ItemGetDataSort(*route));
    });
    return routes;
}

// Nothing gives whole gear: its ways are those to its own pieces, the first of the recipe.
RewardGoodFixed PopupEquipmentGet::Sought() const {
    // A focused piece is looked for itself; only the whole gear is swapped for a piece.
    if (!_focus.IsSameGood(_target)) return _focus;
    auto pieces = EquipmentRules::GetEquipmentRecipeMaterialList(_target.TypeValue, _target.TypeValue2);
    return pieces.empty() ? _target : pieces.front();
}

void PopupEquipmentGet::SetFocusItem(const RewardGoodFixed& item) {
    // Set before the calls below, as Refresh and Sought both read it.
    _focus = item;
    Refresh();
    RewardGoodFixed sought = Sought();
    routeList->Show(sought, RoutesTo(sought));
}

void PopupEquipmentGet::Refresh() {
    // Kept for ClickEquipBtn, so that the click agrees with the look of the button.
    _isEquipAble = MyPlayer()->IsExistGood(_target) ||
                   MyPlayer()->IsExistEquipmentRecipe(_target.TypeValue, _target.TypeValue2);
    equipButton->GetComponent<Sprite>()->SetGrey(!_isEquipAble);
    equipmentGetRecipe->Show(_target, _focus);
    equipmentGetStat->Set(_focus);
}

// The player may have bought some of it, in a store to which this led him.
void PopupEquipmentGet::RefreshWhenShown() {
    if (IsShow() && MyPlayer()) Refresh();
}

void PopupEquipmentGet::ClickEquipBtn() {
    if (!_isEquipAble) return FrontUiManager::ShowToast(LanguageKey::EquipLackMaterial);
    // The callback is passed on as it is, so whoever opened this popup hears directly from the
    // next one.
    PopupManager::Show<PopupEquipmentEquip>(
        {.unit = _values.unit, .equipType = _values.equipType, .equipped = _values.equipped});
}

}  // namespace vyr
