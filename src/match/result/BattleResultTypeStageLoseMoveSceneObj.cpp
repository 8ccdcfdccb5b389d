/*
 * Finds one of the squad who could level up or wear better equipment, shows that unit with fitting
 * texts, and opens its upgrade screen on a touch. SetFor makes the choice, and a level up goes
 * before equipment. Init keeps the kind of help and Set keeps the unit; ClickSelf needs both to
 * know where to lead.
 */
#include "match/result/BattleResultTypeStageLoseMoveSceneObj.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/EquipmentRules.h"
#include "client/rules/PotionPlans.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "match/result/ResultLineup.h"
#include "match/result/StageExits.h"
#include "ui/icon/CommonUnitIcon.h"

COMPONENT(vyr::BattleResultTypeStageLoseMoveSceneObj)

namespace vyr {

void BattleResultTypeStageLoseMoveSceneObj::SetFor(const ResultLineup& squad) {
    // Returns the first member, in squad order, whom the player owns and who passes the given
    // test, or null if there is none. The order of the conditions matters: a member without a unit
    // must drop out before its id is read.
    auto find = [&](bool (*isPossible)(const UnitInstance&)) {
        auto found = std::ranges::find_if(squad.Members, [=](const ResultMember& member) {
            return member.Unit && MyPlayer()->GetUnit(member.Unit->Id()) && isPossible(*member.Unit);
        });
        return found == squad.Members.end() ? nullptr : found->Unit;
    };
    auto unit = find(PotionPlans::IsCanLevelUp);
    // Equipment is set here before anyone is known to need it. If the second search finds nobody
    // either, the object is turned off, and these texts are not seen.
    Init(unit ? MoveType::LevelUp : MoveType::Equipment);
    if (!unit) unit = find(EquipmentRules::IsCanEquipmentEquip);
    SetActive(unit != nullptr);
    if (unit) Set(unit);
}

void BattleResultTypeStageLoseMoveSceneObj::Init(MoveType moveType) {
    // Both arrays follow the order of MoveType and are indexed by it, so a new kind needs an entry
    // in each.
    constexpr LanguageKey titles[] = {LanguageKey::LevelUp, LanguageKey::EquipMount},
                          texts[] = {LanguageKey::StageLoseMoveSceneLevelUp,
                                     LanguageKey::StageLoseMoveSceneEquipMount};
    _moveType = moveType;
    title->SetText(LanguageManager::GetText(titles[static_cast<size_t>(moveType)]));
    text->SetText(LanguageManager::GetText(texts[static_cast<size_t>(moveType)]));
    btnSprite->SetActive(MyPlayer()->IsEndTutorial());
}

void BattleResultTypeStageLoseMoveSceneObj::Set(std::shared_ptr<const UnitInstance> unit) {
    constexpr float scale = 0.56f;
    _unit = std::move(unit);
    unitIcon->Init(0, scale, false);
    unitIcon->Set(_unit);
    unitIcon->SetShowPieceProgressObj(false);
    unitIcon->nameLabel->Off();
}

void BattleResultTypeStageLoseMoveSceneObj::ClickSelf() {
    auto upgrade =
        _moveType == MoveType::LevelUp ? CharacterUpgradeType::Level : CharacterUpgradeType::Equipment;
    // _unit is set by now: SetFor leaves the object on only when it has found a unit, and passes
    // that unit to Set.
    StageExits::GoTo(SceneType::LobbyCharacter, SceneLobbyCharacterArg{_unit->Id(), {}, upgrade});
}

}  // namespace vyr
