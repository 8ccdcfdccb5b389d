/*
 * Shows a unit as it would be with a given amount of experience. Set keeps the real record in
 * _unit and a copy with that experience in _grown: level, stat boxes and graph read the copy,
 * while overall strength, attack, defence and icon read the real one. Init comes first, since it
 * makes the boxes and stores the icon that Set fills, and UpdateGraph needs a Set before it.
 */
#include "lobby/character/detail/LobbyCharacterBaseStat.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/UnitStats.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/Scene.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/detail/LobbyCharacterStatGraph.h"
#include "lobby/character/detail/OverallRise.h"
#include "lobby/character/popups/PopupStatDetail.h"
#include "ui/icon/CommonUnitIcon.h"
#include "ui/popup/PopupManager.h"
#include "ui/stat/CommonStatObj.h"

COMPONENT(vyr::LobbyCharacterBaseStat)

namespace vyr {

namespace {

// Box i in _statObjs belongs to entry i here: Init makes the boxes in this order and Set fills
// them by the same index.
constexpr StatType ObjStats[] = {StatType::Power,   StatType::Block, StatType::Serve,
                                 StatType::Receive, StatType::Toss,  StatType::Jump};

}  // namespace

void LobbyCharacterBaseStat::Init(CommonUnitIcon* icon) {
    constexpr int Width = 198;
    _icon = icon;
    for (StatType type : ObjStats) {
        CommonStatObj* obj = MakeInstance(GetTemplate<CommonStatObj>(), statGrid->GetObject());
        obj->Init(20, Width, false);
        obj->iconSprite->Off();
        // Counted from the middle of the box: -198 / 2 + 12 = -87, which is 12 in from its left
        // edge.
        obj->nameLabel->GetObject()->SetLocalPosition({-Width / 2 + 12, 0, 0});
        obj->nameLabel->SetWidth(110);
        obj->SetDummyContainerDimensions(Width, 57);
        // The type is captured by value, as the click comes long after the loop variable is gone.
        obj->collider->Clicked.Add([type](TouchBox& box) {
            PopupManager::ShowAddPopup<PopupStatDetail>({.stat = type, .beside = box.GetObject()});
        });
        _statObjs.push_back(obj);
    }
    // After the loop, so that one pass places all the boxes.
    statGrid->Reposition();
    for (int i = 0; i < graphStatLabels.Count(); i++)
        graphStatLabels[i].SetText(LobbyCharacterStatGraph::NameOf(i));
}

void LobbyCharacterBaseStat::Set(std::shared_ptr<const UnitInstance> unit, int32_t exp,
                                 std::optional<int32_t> prevOverall) {
    _unit = std::move(unit);
    // The record is shared and const, so the experience is set on a copy; the player's own unit
    // stays as it is while a level-up is only being tried out.
    auto grown = std::make_shared<UnitInstance>(*_unit);
    grown->SetTotalExp(exp);
    _grown = std::move(grown);

    levelLabel->SetText(std::to_string(_grown->Level()));
    overallLabel->SetText(FormatText("{0:n0}", _unit->GetOverall()));
    ShowPowers();
    for (size_t i = 0; i < _statObjs.size(); i++) {
        // The additions from the player's titles go into each number, as they do for attack and
        // defence in ShowPowers.
        int32_t value = UnitStats::GetUnitStat(*_grown, ObjStats[i], MyPlayer()->TitleStatAdds);
        _statObjs[i]->Set(ObjStats[i], static_cast<float>(value));
    }
    RefreshIcon();
    // This gets the strength of the real record, not of the copy, so trying out more experience
    // doesn't by itself pass on a higher number.
    overallRise->Set(_unit->ClassId(), _unit->GetOverall(), prevOverall);
}

void LobbyCharacterBaseStat::ShowPowers() {
    const auto& titles = MyPlayer()->TitleStatAdds;
    // The codes in brackets colour attack and defence apart, and each [-] ends its colour.
    powerLabel->SetText(
        FormatText("[FF84B8]{0} {1:n0}[-]  [7DB6FF]{2} {3:n0}[-]",
                   LanguageManager::GetText(LanguageKey::StatAttack), UnitStats::GetAtk(*_unit, titles),
                   LanguageManager::GetText(LanguageKey::StatDefence), UnitStats::GetDef(*_unit, titles)));
}

// Its name and stars stand beside it.
void LobbyCharacterBaseStat::RefreshIcon() {
    _icon->Set(_unit);
    _icon->SetShowPieceProgressObj(false);
    _icon->rankGridObj->Off();
}

void LobbyCharacterBaseStat::UpdateGraph(bool isUseTween) {
    graph->Show(LobbyCharacterStatGraph::Of(*_grown), isUseTween);
}

}  // namespace vyr
