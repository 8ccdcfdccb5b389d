/*
 * Shows the units that hold no place in the rooms or at furniture as a filtered, sorted list of
 * small cards. Init wires the popup, the filters and the order menu, and has to run before
 * Refresh. Refresh rebuilds a vector of type and id pairs, and the row list then asks for cards by
 * index into it. Taps on a card go to the deploy popup, which also decides the card's marks.
 */
#include "lobby/myroom/deploy/PopupMyRoomDeployOperatorList.h"

#include <algorithm>

#include "client/rules/RoomRules.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "lobby/character/inven/ListOrder.h"
#include "lobby/character/inven/PopupCharacterFilter.h"
#include "lobby/myroom/deploy/PopupMyRoomDeploy.h"
#include "lobby/myroom/deploy/PopupMyRoomDeployOperatorListObj.h"
#include "ui/pieces/RowList.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupMyRoomDeployOperatorList)

namespace vyr {

void PopupMyRoomDeployOperatorList::Init(PopupMyRoomDeploy& manager) {
    _manager = &manager;
    _filters = std::make_shared<UnitOrder::Filters>();
    // An empty choice lets everybody through, so the list starts unfiltered.
    _filters->Set(CharacterFilterType::School, {});
    _filters->Set(CharacterFilterType::CharacterType, {});
    order->Init(
        [] {
            return ListOrder::Types{CharacterOrderType::Bonus, CharacterOrderType::Health};
        },
        Bound(this, &PopupMyRoomDeployOperatorList::ShowAgain));
    order->Begin(CharacterOrderType::Bonus);
    list->dragPanel->Init<PopupMyRoomDeployOperatorListObj>(
        [this](int, PopupMyRoomDeployOperatorListObj& icon) {
            icon.Init(Bound(_manager.Get(), &PopupMyRoomDeploy::ClickUnitIcon));
        },
        [this](int index, PopupMyRoomDeployOperatorListObj& icon) {
            icon.Set(_operatorList[size_t(index)]);
            _manager->ShowState(icon);
        });
}

// Values within one filter are alternatives, while the two filters must both pass. With schools 2
// and 5 chosen, a unit of school 5 gets through the first test and one of school 3 does not.
bool PopupMyRoomDeployOperatorList::IsListed(const IUnit& who) const {
    auto passes = [this](CharacterFilterType type, int32_t value) {
        const std::vector<int32_t>& chosen = _filters->At(type);
        return chosen.empty() || std::ranges::count(chosen, value) > 0;
    };
    return passes(CharacterFilterType::School, who.School()) &&
           passes(CharacterFilterType::CharacterType, int32_t(who.UnitType())) &&
           !DeployRules::IsRoomExist(who) && !DeployRules::IsSpecialObjectExist(who);
}

void PopupMyRoomDeployOperatorList::Refresh(bool isResetPos) {
    std::vector<IUnit*> all = DeployRules::Everybody();
    std::erase_if(all, [this](const IUnit* who) { return !IsListed(*who); });
    Sort(all);
    _operatorList.clear();
    // Only type and id are kept, not the pointer, so a card looks its unit up again when it is
    // filled.
    for (const IUnit* who : all) _operatorList.push_back({who->Type(), who->Id()});
    list->SetCount(int(_operatorList.size()), isResetPos);
}

// The open tab decides which bonus counts, so the same unit can rank differently for rooms and for
// furniture.
int32_t PopupMyRoomDeployOperatorList::BonusOf(const IUnit& who) const {
    return _manager->CurrentDeployType() == PopupMyRoomDeploy::DeployType::SpecialObject
               ? RoomRules::GetMyRoomObjectOperatorBonus(who, nullptr)
               : RoomRules::GetMyRoomOperatorBonus(who);
}

void PopupMyRoomDeployOperatorList::Sort(std::vector<IUnit*>& all) const {
    bool isByBonus = order->Type() == CharacterOrderType::Bonus;
    // The second value breaks ties. By bonus in descending order, a coach with 20 gives (20, 1)
    // and comes before another unit with (20, 0); by health, the higher bonus comes first. Full
    // ties keep the order of Everybody, as the sort is stable.
    auto key = [this, isByBonus](const IUnit* who) {
        int32_t bonus = BonusOf(*who);
        return isByBonus ? std::pair(bonus, int32_t(who->Type() == RewardInstanceType::Coach))
                         : std::pair(int32_t(who->MyRoomHealth()), bonus);
    };
    if (order->IsDescending())
        std::ranges::stable_sort(all, std::greater(), key);
    else
        std::ranges::stable_sort(all, {}, key);
}

void PopupMyRoomDeployOperatorList::ClickFilterBtn() {
    // The popup gets the same filter object that IsListed reads, so the refresh already sees the
    // new choice.
    PopupManager::ShowAddPopup<PopupCharacterFilter>(
        {.filters = _filters, .refresh = Bound(this, &PopupMyRoomDeployOperatorList::ShowFromStart)});
}

}  // namespace vyr
