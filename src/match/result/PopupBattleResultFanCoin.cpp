/*
 * Lists what a match brought in fans and fan coins, first for the club and then in a row for each
 * player who gained some. The current amounts come from the player's own data and the additions
 * from the match's gains; coins before the match are worked out as the difference. That data must
 * therefore have the gains already when SetDetail runs.
 */
#include "match/result/PopupBattleResultFanCoin.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/FanCoinInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/ScrollView.h"
#include "ui/icon/CommonUnitIcon.h"

COMPONENT(vyr::PopupBattleResultFanCoin)
COMPONENT(vyr::PopupBattleResultFanCoinObj)

namespace vyr {

template <class T>
static T ValueOr0(const Dict<uint64_t, T>& values, uint64_t id) {
    // A player whom the match gave nothing may be absent from the table, and then counts as 0.
    const T* value = values.Find(id);
    return value ? *value : 0;
}

static std::string WithAdded(uint64_t total, uint64_t added) {
    return FormatText("{0:n0} [00FF00](+{1:n0})[-]", total, added);
}

void PopupBattleResultFanCoin::SetDetail(const Values& values) {
    if (values.gains) ShowUnits(*values.gains);
    ShowClubCoins(values.addedCoins);
    // The scrolling is stopped first, so that a movement still under way does not carry the list
    // off its start again.
    scrollView->Stop();
    scrollView->MoveTo({0, 0, 0});
}

void PopupBattleResultFanCoin::ShowUnits(const Gains& gains) {
    uint64_t fans = 0, addedFans = 0;
    std::vector<std::shared_ptr<const UnitInstance>> gained;
    for (const auto& [id, unit] : MyPlayer()->UnitList) {
        uint64_t added = ValueOr0(gains.UnitFanTotal, id);
        // The club's total takes in every player of the list, also those who get no row below.
        fans += unit->FanTotal;
        addedFans += added;
        // Either kind of gain is enough for a row: 0 fans and 3 coins still lists the player.
        if (added != 0 || ValueOr0(gains.UnitFanCoin, id) != 0) gained.push_back(unit);
    }
    teamFanTotalLabel->SetText(WithAdded(fans, addedFans));
    emptyLabel->SetActive(gained.empty());
    // The lambda refers to locals of this method, so it may be used only while ShowUnits runs.
    _rows.Show(*rowPattern, int(gained.size()), [&](int i, PopupBattleResultFanCoinObj& row) {
        const auto& unit = gained[size_t(i)];
        row.Set(unit, ValueOr0(gains.UnitFanTotal, unit->Id()), ValueOr0(gains.UnitFanCoin, unit->Id()));
    });
}

void PopupBattleResultFanCoin::ShowClubCoins(int32_t added) {
    int32_t coins = MyPlayer()->Property->GetProperty(PropertyType::FanCoin);
    // With 500 coins now and 40 added, the labels read 460 and 500.
    prevTeamFanCoinLabel->SetText(FormatText("{0:n0}", coins - added));
    currentTeamFanCoinLabel->SetText(FormatText("{0:n0}", coins));
    // Both sides are made float because a division of whole numbers would leave the bar at 0 until
    // it is full.
    teamFanCoinProgressBar->SetValue(float(coins) / float(InfoManager::FanCoinInfo().MaxFanCoin));
}

void PopupBattleResultFanCoinObj::Set(std::shared_ptr<const UnitInstance> unit, uint64_t addedFans,
                                      int32_t addedCoins) {
    constexpr float scale = 0.45f;
    icon->Init(0, scale, true);
    icon->Set(unit);
    icon->SetShowPieceProgressObj(false);
    // The row has a name label of its own, so the one on the icon would tell the name twice.
    icon->nameLabel->Off();
    nameLabel->SetText(
        LanguageManager::GetTypeText(LanguageManager::LanguageType::UnitName, unit->ClassId()));
    fanTotalLabel->SetText(WithAdded(unit->FanTotal, addedFans));
    prevFanCoinLabel->SetText(FormatText("{0:n0}", unit->FanCoin - addedCoins));
    currentFanCoinLabel->SetText(FormatText("{0:n0}", unit->FanCoin));
    fanCoinProgressBar->SetValue(float(unit->FanCoin) / float(InfoManager::FanCoinInfo().MaxUnitFanCoin));
}

}  // namespace vyr
