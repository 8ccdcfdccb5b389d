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
#include "engine/widgets/WidgetTween.h"
#include "lobby/character/detail/LobbyCharacterStatGraph.h"
#include "lobby/character/popups/PopupStatDetail.h"
#include "ui/effect/CommonEffect.h"
#include "ui/icon/CommonUnitIcon.h"
#include "ui/popup/PopupManager.h"
#include "ui/stat/CommonStatObj.h"

COMPONENT(vyr::LobbyCharacterBaseStat)

namespace vyr {

namespace {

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
        obj->nameLabel->GetObject()->SetLocalPosition({-Width / 2 + 12, 0, 0});
        obj->nameLabel->SetWidth(110);
        obj->SetDummyContainerDimensions(Width, 57);
        obj->collider->Clicked.Add([type](TouchBox& box) {
            PopupManager::ShowAddPopup<PopupStatDetail>({.stat = type, .beside = box.GetObject()});
        });
        _statObjs.push_back(obj);
    }
    statGrid->Reposition();
    for (int i = 0; i < graphStatLabels.Count(); i++)
        graphStatLabels[i].SetText(LobbyCharacterStatGraph::NameOf(i));
    overallChangeObj->SetAlpha(0);
}

// The player's list keeps a new record after each change, so the one drawn last still has the old values.
void LobbyCharacterBaseStat::Set(std::shared_ptr<const UnitInstance> unit, int32_t exp,
                                 std::optional<int32_t> prevOverall) {
    bool isSameUnit = !_unit || _unit->ClassId() == unit->ClassId();
    int32_t before = prevOverall.value_or((_unit ? *_unit : *unit).GetOverall());
    _unit = std::move(unit);
    auto grown = std::make_shared<UnitInstance>(*_unit);
    grown->SetTotalExp(exp);
    _grown = std::move(grown);

    levelLabel->SetText(std::to_string(_grown->Level()));
    overallLabel->SetText(FormatText("{0:n0}", _unit->GetOverall()));
    ShowPowers();
    for (size_t i = 0; i < _statObjs.size(); i++) {
        int32_t value = UnitStats::GetUnitStat(*_grown, ObjStats[i], MyPlayer()->TitleStatAdds);
        _statObjs[i]->Set(ObjStats[i], static_cast<float>(value));
    }
    RefreshIcon();
    if (isSameUnit && before < _unit->GetOverall()) {
        _coShowOverallChange.Stop();
        return StartRoutine(_coShowOverallChange, CoShowOverallChange(before));
    }
    StopOverallChange();
}

void LobbyCharacterBaseStat::ShowPowers() {
    const auto& titles = MyPlayer()->TitleStatAdds;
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

// ---- the celebration ----

void LobbyCharacterBaseStat::PlayEffect(Ref<CommonEffect>& effect, int32_t effectId) {
    if (!effect) effect = CommonEffect::Make(overallEffectObj, effectId);
    effect->Play();
}

Routine LobbyCharacterBaseStat::CoShowOverallChange(int32_t prevOverall) {
    constexpr int32_t ModelEffect = 90237, TextHitEffect = 90238, TextLoopEffect = 90239;
    constexpr float Fade = 0.33f, Rise = 110;
    Object* label = overallChangeLabel->GetObject();
    overallChangeObj->SetAlpha(0);
    overallChangeLabel->SetText(FormatText("{0:n0}", prevOverall));
    label->SetLocalPosition({0, -Rise, 0});
    if (float delay = std::exchange(_delayTime, 0.0f); delay > 0) co_await Seconds(delay);
    PlayEffect(_overallUpModelEffect, ModelEffect);
    co_await Seconds(1.9f);
    TweenAlpha(overallChangeObj->GetObject(), 1, Fade);
    TweenY(label, 0, Fade);
    co_await Seconds(Fade + 0.66f);
    PlayEffect(_overallUpTextHitEffect, TextHitEffect);
    PlayEffect(_overallUpTextLoopEffect, TextLoopEffect);
    overallChangeLabel->SetText(FormatText("{0:n0}", _unit->GetOverall()));
    co_await Seconds(2.33f);
    TweenAlpha(overallChangeObj->GetObject(), 0, Fade);
    co_await Seconds(Fade);
    HideEffects();
}

void LobbyCharacterBaseStat::HideEffects() {
    for (const Ref<CommonEffect>& effect :
         {_overallUpModelEffect, _overallUpTextHitEffect, _overallUpTextLoopEffect}) {
        if (effect) effect->Hide();
    }
}

void LobbyCharacterBaseStat::StopOverallChange() {
    _coShowOverallChange.Stop();
    HideEffects();
    Tween::CancelAll(overallChangeObj->GetObject());
    overallChangeObj->SetAlpha(0);
    _delayTime = 0;
}

}  // namespace vyr
