/*
 * Fills the labels and sprites that introduce one character, all in a single call to Set. Each
 * call overwrites texts and visibility in both directions, so the same object can be used for one
 * character after another.
 */
#include "lobby/gacha/show/GachaShowWho.h"

#include "client/rules/ScreenStyles.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/gacha/film/FilmGrade.h"
#include "lobby/gacha/show/GachaCharacter.h"
#include "ui/ResourceManager.h"

COMPONENT(vyr::GachaShowWho)

namespace vyr {

void GachaShowWho::Set(const GachaCharacter& who, bool isNew, const std::string& line) {
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(who.School());
    schoolObj->SetActive(school != nullptr);
    // Only the icon needs the table entry; the name below is looked up by the id itself.
    if (school) ResourceManager::SetSchoolIconTexture(*schoolTexture, school->ImgId);
    schoolNameLabel->SetText(LanguageManager::GetTypeText(LanguageType::SchoolName, who.School()));

    const FilmGrade& grade = FilmGrade::Of(who.Type());
    typeSprite->SetName(ScreenStyles::GetUnitTypeSpriteName("class_", who.Type()));
    newSprite->SetActive(isNew);
    nameLabel->SetText(who.Name());
    nameLabel->SetEffectColor(grade.Deep);
    // The quotation marks are added here, so callers pass the bare line.
    unitGachaTextLabel->SetText(line.empty() ? "" : "“" + line + "”");
    unitGachaTextLabel->SetActive(!line.empty());
    // Comes last, after the texts and the visibility of the children have changed.
    LayOutAgain(*nameObj);
}

}  // namespace vyr
