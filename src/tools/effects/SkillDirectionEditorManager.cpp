/*
 * Puts a single unit on an empty court and plays its animations, either plain or as part of a
 * skill's direction. OnReady prepares the court before it asks for a unit; ShowUnit then reads the
 * unit's class from the input and fills the skill list. A click on an animation row ends in
 * PlayAni, which looks up the chosen skill by its place in that list, so the list and _skills must
 * stay in step.
 */
#include "tools/effects/SkillDirectionEditorManager.h"

#include "app/GameManager.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/Dropdown.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/TextInput.h"
#include "match/court/BattleGround.h"
#include "match/court/BattleUnit.h"
#include "match/court/camera/BattleCamera.h"
#include "match/court/place/CourtFloor.h"
#include "match/hud/BattleHudManager.h"
#include "match/hud/BattleScreenManager.h"
#include "tools/ToolInterface.h"
#include "tools/effects/SkillDirectionEditorAniTypeObj.h"
#include "tools/effects/SkillDirectionEditorBattle.h"
#include "ui/InterfaceCamera.h"

COMPONENT(vyr::SkillDirectionEditorManager)

namespace vyr {

void SkillDirectionEditorManager::OnReady() {
    ShowOverWorld(*uiCamera, *rootObj);
    BattleGround::SetBattleData();
    battle->battleCamera->Init(
        battle->BackgroundData,
        {.DefaultPos = {0, 2.2f, -8}, .DefaultRotation = {6, 0, 0}, .UseMoving = false});
    floor->GetObject()->SetLayerOfAll(GameManager::GetLayer(CameraLayer::BattleMap));
    battle->Init();

    const std::vector<UnitAniType>& types = EnumMembers<UnitAniType>();
    _aniTypes.Show(
        *aniTypePattern, static_cast<int>(types.size()), [&](int i, SkillDirectionEditorAniTypeObj& row) {
            row.Init(types[static_cast<size_t>(i)], [this](UnitAniType aniType) { PlayAni(aniType); });
        });
    unitInput->Submitted.Add(this, &SkillDirectionEditorManager::ShowUnit);
    // Takes the first class of the unit table, which must not be empty. The unit is then shown by
    // a direct call, so that the tool opens with one.
    unitInput->SetValue(std::to_string(InfoManager::UnitInfos().begin()->first));
    ShowUnit();
}

void SkillDirectionEditorManager::ShowUnit() {
    VyrBattleUnitArg arg;
    // The unit has id 1 whichever class is entered, and it is fetched again by that id below.
    arg.Id = arg.Team = arg.Level = arg.Rank = arg.Tier = 1;
    arg.ClassId = IntIn(*unitInput);
    arg.StartHealth = 100;
    arg.SuperSkillLevel = 1;
    // An unknown class ends here, before anything has changed: the unit and the skill list stay as
    // they were.
    if (!InfoManager::UnitInfos().Find(arg.ClassId)) return;
    battle->AddUnit(arg, nullptr);
    _unit = battle->GetUnit(arg.Id);
    _unit->IsMyUnit = true;          // its shows are seen in full
    _unit->IsPlayingBattle = false;  // it stays where it stands

    // The null entry pairs with "-" in the names, so one index serves both lists.
    _skills = {nullptr};
    std::vector<std::string> names{"-"};
    for (const auto& [id, skill] : _unit->AllSkills) {
        // PlayAni dereferences the direction of the chosen skill, so skills without one must not
        // get into the list.
        if (!_unit->GetSkillDirection(id)) continue;
        _skills.push_back(InfoManager::SkillInfos().At(id));
        names.push_back(GameTexts::GetSkillName(*_skills.back()));
    }
    skillDropdown->SetItems(std::move(names));
    // Chooses the first real skill if there is one: two skills make three entries and give index
    // 1, none makes one entry and gives index 0.
    skillDropdown->SetIndex(std::min(1, static_cast<int>(_skills.size()) - 1));
    PlayAni(UnitAniType::Wait);
}

void SkillDirectionEditorManager::PlayAni(UnitAniType aniType) {
    if (!_unit) return;
    // Ends what is still playing and puts the unit back in the middle, since an earlier show may
    // have moved it.
    _unit->Stop(false);
    _unit->SetScenePosition({0, 0, 0});
    const SkillInfo* skill = _skills[static_cast<size_t>(skillDropdown->Index())];
    // Wait is played plain even when a skill is chosen.
    if (skill && aniType != UnitAniType::Wait)
        _unit->PlaySkillDirection(aniType, skill, *_unit->GetSkillDirection(skill->ClassId));
    else
        _unit->PlayAni(aniType);
}

}  // namespace vyr
