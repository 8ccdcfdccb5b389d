/*
 * Writes the facts of a unit into labels, a picture and a sprite. Most come from the unit's table
 * entry and the language texts, while the back number hangs on the model, which is why its id is
 * passed separately.
 */
#include "lobby/character/popups/UnitFacts.h"

#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitModelInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/popups/StatSheet.h"
#include "ui/ResourceManager.h"

COMPONENT(vyr::UnitFacts)

namespace vyr {

void UnitFacts::Set(const UnitInfo& unit, int32_t modelId) {
    constexpr auto fact = StatSheet::Fact;
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::UnitName, unit.ClassId));
    schoolNameLabel->SetText(
        fact(LanguageKey::School, LanguageManager::GetTypeText(LanguageType::SchoolName, unit.School)));
    positionLabel->SetText(fact(LanguageKey::Position, GameTexts::GetPositionName(unit.Position)));
    attributeTypeLabel->SetText(fact(LanguageKey::Attribute, GameTexts::GetAttributeName(unit.Attribute)));
    // The sprite's name is built from the enum's name in small letters, so renaming an attribute
    // value needs a sprite of the new name.
    attributeSprite->SetName("icon_attribute_" + ToLower(EnumName(unit.Attribute)));
    // A school that is not in the table leaves the picture as it was; its name label is set
    // regardless.
    if (const SchoolInfo* school = InfoManager::SchoolInfos().Find(unit.School))
        ResourceManager::SetSchoolIconTexture(*schoolTexture, school->ImgId);
    const UnitModelInfo* model = InfoManager::UnitModelInfos().Find(modelId);
    // An unknown model gives an empty number, but the label still shows the name of the fact, so
    // nothing stays from the unit before.
    backNumberLabel->SetText(fact(LanguageKey::BackNumber, model ? std::to_string(model->BackNumber) : ""));
}

}  // namespace vyr
