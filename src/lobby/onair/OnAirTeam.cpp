/*
 * Fills the widgets for one school of a match from its class id, its score and the outcome. The
 * static helpers do the same lookups for pictures and labels that belong to other components.
 */
#include "lobby/onair/OnAirTeam.h"

#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "ui/ResourceManager.h"

COMPONENT(vyr::OnAirTeam)

namespace vyr {

void OnAirTeam::ShowEmblem(int32_t schoolClassId, Picture& emblem) {
    // An id without an entry falls back to image 0 instead of dereferencing null.
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(schoolClassId);
    ResourceManager::SetSchoolIconTexture(emblem, school ? school->ImgId : 0);
}

void OnAirTeam::ShowSchool(int32_t schoolClassId, Picture& emblem, Label& name) {
    ShowEmblem(schoolClassId, emblem);
    name.SetText(LanguageManager::GetTypeText(LanguageType::SchoolBattleName, schoolClassId));
}

void OnAirTeam::SetSchool(int32_t schoolClassId) {
    ShowSchool(schoolClassId, *schoolTexture, *schoolNameLabel);
}

void OnAirTeam::SetScore(int32_t points, int32_t sets) {
    scoreLabel->SetText(std::to_string(points));
    // With sets = 1 the first sprite is filled and the second empty.
    for (int i = 0; i < setSprites.Count(); i++)
        setSprites[i].SetName(i < sets ? "goldenball" : "goldenball_empty");
}

void OnAirTeam::ClearScore() {
    // Needed for emptying the set sprites; it also writes "0", so the label is blanked after it.
    SetScore(0, 0);
    scoreLabel->SetText("");
}

void OnAirTeam::ShowResult(std::optional<bool> isWon) {
    // An empty optional equals neither true nor false, so both objects go off.
    winObj->SetActive(isWon == true);
    loseObj->SetActive(isWon == false);
}

}  // namespace vyr
