#include "ui/front/popups/PopupItemDetail.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/EquipmentRules.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::PopupItemDetail)

namespace vyr {

void PopupItemDetail::InitDetail() {
    constexpr float IconScale = 0.9f;
    itemIcon->Init(
        1, IconScale, [] { return true; }, false);
}

void PopupItemDetail::SetDetail(const Values& values) {
    const RewardGoodFixed& good = values.good;
    titleLabel->SetText(GameTexts::GetGoodName(good));
    typeLabel->SetText(GameTexts::GetGoodTypeName(good.Type));
    textLabel->SetText(GameTexts::GetGoodText(good));
    itemIcon->Set(good.Type, good.TypeValue, good.TypeValue2, 0);
    bool isEquipment = good.Type == GoodType::Equipment || good.Type == GoodType::EquipmentPiece;
    const EquipmentInfo* gear = isEquipment ? InfoManager::EquipmentInfos().Find(good.TypeValue) : nullptr;
    bool canBeOwned = !isEquipment || gear;  // not all of a tier together
    haveLabel->SetActive(MyPlayer() && canBeOwned);
    if (haveLabel->IsActive()) {
        std::string count = FormatText("{0:n0}", MyPlayer()->GetGoodCount(good));
        haveLabel->SetText(LanguageManager::GetText(LanguageKey::HaveCount) + " [b][FFD45C]" + count);
    }
    SetEquipment(gear);
    LayOutAgain(*GetObject());
}

void PopupItemDetail::SetEquipment(const EquipmentInfo* equipment) {
    tierSprite->SetActive(equipment);
    if (equipment) {
        EquipmentRules::ShowEquipmentTier(equipment->Tier, *tierSprite, *tierLabel, false);
        typeLabel->SetText(GameTexts::GetEquipTypeName(equipment->EquipType));
        textLabel->SetText(GameTexts::GetEquipTypeText(equipment->EquipType));
    }
    size_t count = equipment ? equipment->Stats.size() : 0;
    for (int i = 0; i < MostStats; i++) {
        stats[i].SetActive(size_t(i) < count);
        if (size_t(i) >= count) continue;
        const EquipmentInfo::StatData& stat = equipment->Stats[i];
        statNameLabels[i].SetText(GameTexts::GetStatName(stat.StatType));
        statValueLabels[i].SetText("+" + std::to_string(int(stat.StatPower)));
    }
}

}  // namespace vyr
