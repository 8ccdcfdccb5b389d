#include "lobby/store/modes/LobbyStoreSpecialModeObjGachaMileage.h"

#include <vector>

#include "app/ResourceManager.h"
#include "client/rules/StoreRules.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/StoreInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Random.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "lobby/gacha/offer/LobbyPackageGachaManager.h"

COMPONENT(vyr::LobbyStoreSpecialModeObjGachaMileage)

namespace vyr {

static std::vector<int32_t> UnitsForMileage() {
    std::vector<int32_t> units;
    for (const StoreInfo* store : StoreRules::GetStoreInfoList(StoreTabType::GachaMileageUnit, 0)) {
        for (const RewardGoodFixed& good : store->Rewards) {
            bool isUnit = good.Type == GoodType::Unit || good.Type == GoodType::UnitPiece ||
                          good.Type == GoodType::UnitOrPiece;
            if (isUnit && InfoManager::UnitInfos().Find(good.TypeValue)) units.push_back(good.TypeValue);
        }
    }
    return units;
}

void LobbyStoreSpecialModeObjGachaMileage::Show() {
    std::vector<int32_t> units = UnitsForMileage();
    SetActive(!units.empty());
    if (!units.empty()) RefreshUnit(units[size_t(Random::Below(int(units.size())))]);
}

void LobbyStoreSpecialModeObjGachaMileage::RefreshUnit(int32_t unitClassId) {
    const UnitInfo& unit = *InfoManager::UnitInfos().At(unitClassId);
    unitObj->Set(unitClassId);
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(unit.School);
    schoolObj->SetActive(school != nullptr);
    if (school) {
        ResourceManager::SetSchoolIconTexture(*schoolTexture, school->ImgId);
        schoolLabel->SetText(LanguageManager::GetTypeText(LanguageType::SchoolBattleName, unit.School));
    }
    std::string voice = LanguageManager::GetTypeTextEmpty(LanguageType::UnitVoiceActor, unit.GroupId);
    voiceActorObj->SetActive(!voice.empty());
    voiceActorLabel->SetText("CV. " + voice);
}

}  // namespace vyr
