/*
 * Opens the album page for one unit or one coach. InitDetail reads the scene argument, looks the
 * class id up in the tables and hands the entry to ShowUnit or ShowCoach. These two share one
 * picture for the portrait, then switch on and fill a page of their own. Both pages start switched
 * off, so the one that isn't chosen stays hidden.
 */
#include "lobby/character/book/LobbyCharacterBookManager.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/Picture.h"
#include "lobby/character/book/LobbyCharacterBookCoach.h"
#include "lobby/character/book/LobbyCharacterBookUnit.h"
#include "ui/ResourceManager.h"
#include "ui/figure/CommonUnitAnimatorIcon.h"
#include "ui/figure/TeamColors.h"

COMPONENT(vyr::LobbyCharacterBookManager)

namespace vyr {

ShowLobbyContainerType LobbyCharacterBookManager::ShowLobbyMenuType() const {
    using enum ShowLobbyContainerType;
    auto* arg = GetSceneArg<SceneLobbyCharacterBookArg>();
    // The three flags are joined into one value. A missing argument counts as one that doesn't
    // hide the menu.
    return arg && arg->HideMenu ? None : Property | Menu | Bottom;
}

std::string LobbyCharacterBookManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::CharacterBook);
}

// Without somebody whom the tables know it shows the player's leader.
void LobbyCharacterBookManager::InitDetail() {
    auto* arg = GetSceneArg<SceneLobbyCharacterBookArg>();
    int32_t classId = arg ? arg->InitClassId : 0;
    if (arg && arg->BookType == CharacterBookType::Coach) {
        // A coach id that the table doesn't hold falls through to the unit lookup with the same
        // number, and from there to the leader if no unit has it either.
        if (const CoachInfo* coach = InfoManager::CoachInfos().Find(classId)) return ShowCoach(*coach);
    }
    const UnitInfo* unit = InfoManager::UnitInfos().Find(classId);
    ShowUnit(unit ? *unit : *InfoManager::UnitInfos().At(MyPlayer()->LeaderUnitClassId));
}

void LobbyCharacterBookManager::ShowUnit(const UnitInfo& unit) {
    constexpr int Depth = 30;
    constexpr float Scale = 0.62f;
    // Ownership decides the colours: a unit that the player has gets MyShirt, any other the
    // default Uniform.
    ResourceManager::SetUnitDetailImg(
        *unitTexture, unit.ImgId, UnitDetailImgType::UnitBook,
        MyPlayer()->GetUnitByClassId(unit.ClassId) ? TeamColors::MyShirt(unit.ClassId) : Uniform());
    // The animator starts off and is left so when the scene is authored without a live figure.
    if (_hasLiveFigure) {
        unitAnimator->On();
        unitAnimator->Init(Depth, Scale);
        unitAnimator->Set(&unit, true);
    }
    characterBookUnit->On();
    characterBookUnit->Init(this, unit);
}

void LobbyCharacterBookManager::ShowCoach(const CoachInfo& coach) {
    ResourceManager::SetUnitDetailImg(
        *unitTexture, coach.IconId, UnitDetailImgType::UnitBook,
        MyPlayer()->GetCoachByClassId(coach.ClassId) ? Uniform{TeamColors::MySchool()} : Uniform());
    characterBookCoach->On();
    characterBookCoach->Init(this, coach);
}

}  // namespace vyr
