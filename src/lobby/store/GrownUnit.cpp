/*
 * Fills the card of a unit from the unit, school and language tables.
 */
#include "lobby/store/GrownUnit.h"

#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "lobby/gacha/offer/LobbyPackageGachaManager.h"
#include "ui/ResourceManager.h"

COMPONENT(vyr::GrownUnit)

namespace vyr {

void GrownUnit::Set(int32_t unitClassId) {
    // The id must be in the table, as the result is dereferenced unchecked.
    const UnitInfo& unit = *InfoManager::UnitInfos().At(unitClassId);
    unitObj->Set(unitClassId);
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(unit.School);
    // A unit without a known school hides the whole block, so its old icon and name may stay
    // unset.
    schoolObj->SetActive(school != nullptr);
    if (school) {
        ResourceManager::SetSchoolIconTexture(*schoolTexture, school->ImgId);
        schoolLabel->SetText(LanguageManager::GetTypeText(LanguageType::SchoolBattleName, unit.School));
    }
    std::string voice = LanguageManager::GetTypeTextEmpty(LanguageType::UnitVoiceActor, unit.GroupId);
    // Without a voice actor the block is hidden, and the bare prefix set below is not seen.
    voiceActorObj->SetActive(!voice.empty());
    voiceActorLabel->SetText("CV. " + voice);
}

}  // namespace vyr
