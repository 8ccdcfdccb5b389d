/*
 * Lists the born units of the team and sums up their fans and coins. InitDetail connects the
 * filters, the order and the list; a change of filter or order calls Refresh, which builds
 * _unitList anew, tells the list its length and redraws the totals. The cards read _unitList by
 * index, so it must be in place before the list gets its count. The clicks only open other scenes.
 */
#include "lobby/character/fanclub/LobbyCharacterFanClubManager.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/PropertyInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ClientConstantInfo.h"
#include "data/tables/FanCoinInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Widget.h"
#include "lobby/character/fanclub/LobbyCharacterFanClubObj.h"
#include "lobby/character/inven/ListOrder.h"
#include "lobby/character/inven/UnitFilters.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/ListScrollBar.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::LobbyCharacterFanClubManager)

namespace vyr {

ShowLobbyContainerType LobbyCharacterFanClubManager::ShowLobbyMenuType() const {
    return ShowLobbyContainerType::Menu | ShowLobbyContainerType::Bottom;
}
std::string LobbyCharacterFanClubManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::FanClub);
}
std::string LobbyCharacterFanClubManager::BackSubText() const {
    return LanguageManager::GetText(LanguageKey::BackSubFanClub);
}

void LobbyCharacterFanClubManager::InitDetail() {
    // Shared by the filters and the order: after either changes, the old scroll position means
    // nothing, so the list goes back to its start. CurrentRefresh keeps the position instead.
    auto resetScroll = [this] { Refresh(true); };
    filters->Init(resetScroll);
    order->Init(
        [] {
            using enum CharacterOrderType;
            return ListOrder::Types{CharacterOrderType::Type,
                                    Rank,
                                    Level,
                                    Overall,
                                    Name,
                                    StatAttack,
                                    Spike,
                                    Serve,
                                    StatDefence,
                                    Block,
                                    Receive,
                                    Favorite};
        },
        resetScroll);
    order->Begin(CharacterOrderType::Type);
    list->emptyLabel->SetText(LanguageManager::GetText(LanguageKey::SearchResultNull));
    // The first function gives a card its click, the second fills it for a row. The second looks
    // into _unitList whenever it is called, so it sees the latest rows without being set again.
    list->dragPanel->Init<LobbyCharacterFanClubObj>(
        [this](int, LobbyCharacterFanClubObj& card) {
            card.Init([this](const UnitInfo& info) { ClickUnitIcon(info); });
        },
        [this](int index, LobbyCharacterFanClubObj& card) {
            card.Set(*_unitList[static_cast<size_t>(index)], order->Type());
        });
    scrollBarCollider->Init(*list->dragPanel);
    // Comes last, as it needs the filters, the order and the list set up above.
    Refresh(true);
}

void LobbyCharacterFanClubManager::Refresh(bool isResetScroll) {
    UnitOrder::UnitRows units;
    // Goes through the table of all units, because the rows hold table entries, not the player's
    // records. A unit the player doesn't have gives null and is left out, as is one not yet born.
    for (const auto& [classId, info] : InfoManager::UnitInfos()) {
        std::shared_ptr<UnitInstance> unit = MyPlayer()->GetUnitByClassId(classId);
        if (unit && unit->IsBorned()) units.push_back(info);
    }
    // Filters and sorts in one go, so the count below is of the rows left after filtering.
    _unitList = UnitOrder::GetOrderAndFilterUnitList(units, order->Type(), order->IsDescending(),
                                                     filters->Values());
    int count = static_cast<int>(_unitList.size());
    unitCountLabel->SetText(FormatText("{0:n0}/{0:n0}", count));
    list->SetCount(count, isResetScroll);
    ShowFans();
}

void LobbyCharacterFanClubManager::ShowFans() {
    uint64_t fans = 0;
    // Adds up the whole team, whatever the filters hide. The sum is 64 bits wide, so many large
    // totals fit.
    for (const auto& [id, unit] : MyPlayer()->UnitList) fans += unit->IsBorned() ? unit->FanTotal : 0;
    int32_t coins = MyPlayer()->Property->GetProperty(PropertyType::FanCoin);
    int32_t most = InfoManager::FanCoinInfo().MaxFanCoin;
    teamFanTotalLabel->SetText(FormatText("{0:n0}", fans));
    teamFanCoinLabel->SetText(FormatText("{0:n0}", coins));
    // Divided as floats: 250 coins of 1000 give 0.25, where whole numbers would give 0 until the
    // purse is full.
    teamFanCoinProgress->SetValue(float(coins) / float(most));
    teamFanCoinProgressLabel->SetText(FormatText("{0:n0}/{1:n0}", coins, most));
}

// ---- where it leads ----

void LobbyCharacterFanClubManager::ClickUnitIcon(const UnitInfo& info) {
    // The scene wants the id of the player's own unit, not the class id. There is one to find,
    // since Refresh lists only units the player has. It opens at the fan tab.
    LobbyManager::GetInstance()->AddLobbyScene(
        SceneType::LobbyCharacter,
        SceneLobbyCharacterArg{MyPlayer()->GetUnitIdByClassId(info.ClassId), {}, CharacterUpgradeType::Fan});
}

void LobbyCharacterFanClubManager::ClickGachaBtn() {
    // Schedules are kept by their own id, but the fan draw is known by its class id, hence the
    // search. The first match is opened by its schedule id; without one, a toast says that it has
    // ended.
    for (const auto& [id, schedule] : MyPlayer()->GachaScheduleList) {
        if (schedule->ClassId == ClientConstantInfo::Gacha.FanGachaClassId)
            return LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyGacha, SceneLobbyGachaArg{id});
    }
    FrontUiManager::ShowToast(LanguageKey::GachaScheduleEnd);
}

void LobbyCharacterFanClubManager::ClickStoreBtn() {
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyStoreSpecial,
                                               SceneLobbyStoreSpecialArg{ModeStoreType::Fan});
}

}  // namespace vyr
