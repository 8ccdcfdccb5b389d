/*
 * Fills the fan tab from the selected unit and sends the order to raise a stat. ShowDetail, news
 * about the units and the answer to an order all lead to CurrentRefresh, which asks the manager
 * for the unit again and rebuilds the rows. A click in a row comes back through ClickUpgradeBtn
 * with the id of the stat.
 */
#include "lobby/character/detail/LobbyCharacterUpgradeFan.h"

#include "client/Ask.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/FanCoinInfo.h"
#include "data/tables/FanCoinStatInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/ScrollView.h"
#include "lobby/character/detail/CharacterScreen.h"
#include "lobby/character/detail/LobbyCharacterUpgradeFanObj.h"
#include "net/packets/UnitPackets.h"
#include "ui/icon/CommonUnitIcon.h"

COMPONENT(vyr::LobbyCharacterUpgradeFan)

namespace vyr {

void LobbyCharacterUpgradeFan::InitDetail() {
    _icon = MakeIcon<CommonUnitIcon>(iconObj, 10, 0.825f, false);
    _icon->nameLabel->Off();
    PlayerNews::Listen(this, {PlayerPart::Units}, &LobbyCharacterUpgradeFan::RefreshWhenIdle);
}

void LobbyCharacterUpgradeFan::RefreshWhenIdle() {
    // News can come while the tab is closed; it is dropped then, because ShowDetail refreshes
    // anyway when the tab opens.
    if (IsActive() && MyPlayer()) CurrentRefresh();
}

void LobbyCharacterUpgradeFan::ShowDetail() {
    CurrentRefresh();
    // Stopped first, so that a list still gliding does not move away from the top again.
    scrollView->Stop();
    scrollView->ResetPosition();
}

void LobbyCharacterUpgradeFan::CurrentRefresh() {
    Grower who = _manager->Select();
    const UnitInstance& unit = *who.Unit;
    _icon->Set(who.Unit);
    _icon->SetShowPieceProgressObj(false);
    nameLabel->SetText(who.Name());
    fanTotalLabel->SetText(FormatText("{0:n0}", unit.FanTotal));
    fanCoinLabel->SetText(FormatText("{0:n0}", unit.FanCoin));
    fanCoinProgress->SetValue(static_cast<float>(unit.FanCoin) /
                              static_cast<float>(InfoManager::FanCoinInfo().MaxUnitFanCoin));

    std::vector<const FanCoinStatInfo::StatUp*> stats;
    // A unit without an entry in the table gets no rows.
    if (const FanCoinStatInfo* info = InfoManager::FanCoinStatInfos().Find(unit.Info->FanCoinStatId)) {
        for (const auto& [id, stat] : info->StatUps) stats.push_back(&stat);
    }
    _rows.Show(*statPattern, static_cast<int>(stats.size()), [&](int i, LobbyCharacterUpgradeFanObj& row) {
        row.Init(Bound(this, &LobbyCharacterUpgradeFan::ClickUpgradeBtn));
        row.Set(unit, *stats[static_cast<size_t>(i)]);
    });
}

void LobbyCharacterUpgradeFan::ClickPrevious() { _manager->ClickPrevious(); }
void LobbyCharacterUpgradeFan::ClickNext() { _manager->ClickNext(); }

void LobbyCharacterUpgradeFan::ClickUpgradeBtn(uint8_t statId) {
    std::shared_ptr<const UnitInstance> unit = _manager->Select().Unit;
    RequestUnitFanCoinStatUp order;
    order.UnitId = unit->Id();
    order.StatId = statId;
    // The order names the level to reach, not a step: from level 3 it asks for 4.
    order.NextStatLevel = static_cast<uint16_t>(unit->GetFanStatLevel(statId) + 1);
    // The new figures are read after the answer, first for this tab and then, without a tween, for
    // the viewer of the manager.
    Ask(this, order, [this] {
        CurrentRefresh();
        _manager->Refresh(false);
    });
}

}  // namespace vyr
