/*
 * Shows the goods chosen in the inventory, with a button that leads to where more can be got. Init
 * makes the icon and must run before Set. Set fills one of two panels, gear or anything else, and
 * keeps a copy in _good, from which ShowName and ClickGetWayBtn read.
 */
#include "lobby/inventory/LobbyMyInvenInfo.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/EquipmentRules.h"
#include "client/rules/ItemRoutes.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/ItemInstances.h"
#include "data/tables/EquipmentInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "lobby/character/routes/PopupItemGet.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyMyInvenInfo)
COMPONENT(vyr::LobbyMyInvenInfoNormal)
COMPONENT(vyr::LobbyMyInvenInfoEquipment)
COMPONENT(vyr::LobbyMyInvenInfoEquipmentStatObj)

namespace vyr {

void LobbyMyInvenInfo::Init() {
    _icon = MakeIcon<CommonItemIcon>(
        iconObj, 20, 1, [] { return true; }, false);
    _icon->countLabel->Off();
}

void LobbyMyInvenInfo::Set(InvenShowType showType, const RewardGoodFixed& good) {
    bool isEmpty = good.Type == GoodType::None;
    emptyObj->SetActive(isEmpty);
    goodObj->SetActive(!isEmpty);
    // An empty choice leaves _good and the panels as they were; goodObj is merely off.
    if (isEmpty) return;
    _good = good;
    _icon->Set(good);
    bool isEquipment = showType == InvenShowType::Equipment;
    normalInfo->SetActive(!isEquipment);
    equipmentInfo->SetActive(isEquipment);
    isEquipment ? equipmentInfo->Set(good) : normalInfo->Set(good);
    ShowName();
    // The ways to get gear are looked up under its pieces. The type changes only now, after icon,
    // panel and name have used the old one, and ClickGetWayBtn passes on the new one.
    if (_good.Type == GoodType::Equipment) _good.Type = GoodType::EquipmentPiece;
    auto isListed = [this](auto list) {
        return !list(_good.Type, _good.TypeValue, _good.TypeValue2).empty();
    };
    getWayButton->SetActive(isListed(ItemRoutes::ItemGetWayGachaList) ||
                            isListed(ItemRoutes::ItemGetWayStoreList) ||
                            isListed(ItemRoutes::ItemGetWayStageList));
}

// Where it does not fit on one line, a remark in brackets begins the next one.
void LobbyMyInvenInfo::ShowName() {
    std::string name = GameTexts::GetGoodName(_good);
    // The label itself has to tell how many lines the name takes, so it gets the text once before
    // the breaks are put in.
    nameLabel->SetText(name);
    if (_good.Type == GoodType::SkillPiece || nameLabel->LineCount() < 2) return;
    for (std::string_view bracket : {"(", "（"}) {
        // In "Ball (old)" the bracket is found at 5 and moves to 6 when the break goes in, so the
        // search resumes at 7. Without the extra 1 it would find the same bracket for ever.
        for (size_t at = 0; (at = name.find(bracket, at)) != std::string::npos; at += bracket.size() + 1)
            name.insert(at, "\n");
    }
    nameLabel->SetText(name);
}

void LobbyMyInvenInfo::ClickGetWayBtn() {
    PopupManager::Show<PopupItemGet>({.good = {_good.Type, _good.TypeValue, _good.TypeValue2, 0}});
}

// ---- goods of all kinds ----

void LobbyMyInvenInfoNormal::Set(const RewardGoodFixed& good) {
    countLabel->SetText(FormatText("{0:n0}", good.Count));
    textLabel->SetText(GameTexts::GetGoodText(good));
}

// ---- gear ----

void LobbyMyInvenInfoEquipment::Set(const RewardGoodFixed& good) {
    const EquipmentInfo& info = *InfoManager::EquipmentInfos().At(good.TypeValue);
    // The entry carries just the pieces, so the number of finished items comes from the player's
    // record. Without a record both show 0.
    std::shared_ptr<EquipmentInstance> own = MyPlayer()->GetEquipment(good.TypeValue, good.TypeValue2);
    countLabel->SetText(FormatText("{0:n0}", own ? own->Count : 0));
    pieceLabel->SetText(FormatText("{0:n0}", own ? own->Piece : 0));
    int32_t needRank = EquipmentRules::GetEquipmentNeedRank(info);
    needRankObj->SetActive(needRank != 1);
    needRankLabel->SetText(std::to_string(needRank));
    LayOutAgain(*boxRow);

    std::vector<EquipmentInfo::StatData> stats;
    for (const EquipmentInfo::StatData& stat : info.Stats) {
        // Stats without power are dropped beforehand, as Show needs the number of rows and row i
        // reads stats[i].
        if (stat.StatPower > 0) stats.push_back(stat);
    }
    _stats.Show(*statPattern, static_cast<int>(stats.size()),
                [&](int i, LobbyMyInvenInfoEquipmentStatObj& row) {
                    const EquipmentInfo::StatData& stat = stats[static_cast<size_t>(i)];
                    row.nameLabel->SetText(GameTexts::GetStatName(stat.StatType));
                    row.valueLabel->SetText(FormatText("{0:n0}", stat.StatPower));
                });
    // The column can be laid out only once its rows are there.
    LayOutAgain(*statColumn);
}

}  // namespace vyr
