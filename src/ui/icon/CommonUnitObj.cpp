/*
 * Shows a unit as a live figure and makes its pose follow its form. Set fills the figure and the
 * labels, then passes condition and health through their own setters, and each of these ends in
 * ShowForm. ShowForm weighs the stored condition against the health that the figure knows, and
 * from that picks pose, face, light and rim. The light's own on or off state is what later decides
 * the rim.
 */
#include "ui/icon/CommonUnitObj.h"

#include <algorithm>

#include "client/rules/BattleForm.h"
#include "core/client/QzWidgetExtension.h"
#include "core/common/FormatText.h"
#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "engine/world/FigureShape.h"
#include "ui/ResourceManager.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/figure/GradeGround.h"
#include "ui/figure/UnitAnimator.h"
#include "ui/icon/CommonIcon.h"

COMPONENT(vyr::CommonUnitObj)

namespace vyr {

// Also the last index of Faces in ShowForm; the two must change together.
constexpr int32_t TopCondition = 4;

void CommonUnitObj::OnWake() {
    constexpr float Rise = 30, Seconds = 0.8f;
    for (int i = 0; i < risingArrows.Count(); i++) {
        Object* arrow = risingArrows[i].GetObject();
        // The arrows start a third of a cycle apart: after 0, about 0.27 and about 0.53 seconds.
        float delay = Seconds * float(i) / 3;
        TweenY(arrow, arrow->LocalPosition().y + Rise, Seconds).Delay(delay).Repeat(Tween::Forever);
        TweenAlpha(arrow, 0, Seconds).Delay(delay).Repeat(Tween::Forever);
    }
}

void CommonUnitObj::Init(int depth, std::function<void()> clickAction) {
    QzWidgetExtension::SetDepth(*widget, depth);
    unitAnimator->Init(std::move(clickAction));
}

void CommonUnitObj::Set(std::shared_ptr<const UnitInstance> unit, int32_t schoolClassId,
                        BattleType battleType, const StageInfo*, uint32_t, uint32_t) {
    Unit = std::move(unit);
    bool isThere = Unit && Unit->Info;
    infoObj->SetActive(isThere);
    baseSprite->SetName(isThere ? GradeGround::Below(Unit->Info->Type) : "");
    if (!isThere) {
        unitAnimator->Clear();
        // The setters below, which would call ShowForm, are not reached for an empty place, so it
        // is called here.
        return ShowForm();
    }

    const UnitInfo& info = *Unit->Info;
    // Only the figure wears the deck's school; the school picture below stays that of the unit's
    // own row.
    int32_t school = schoolClassId > 0 ? schoolClassId : info.School;
    unitAnimator->SetUnit(info.ClassId, school, Unit->ModelId);
    if (const SchoolInfo* row = InfoManager::SchoolInfos().Find(info.School))
        ResourceManager::SetSchoolIconTexture(*schoolTexture, row->ImgId);
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageManager::LanguageType::UnitName, info.ClassId));
    typeSprite1->SetName("position_" + EnumName(info.Position));
    typeSprite2->SetName("attribute_" + ToLower(EnumName(info.Attribute)));
    SetLevelNum(Unit->Level());
    expProgressBar->SetValue(InfoManager::ExpTableInfos()
                                 .At(ConstantInfo::Unit.ExpTableId)
                                 ->GetCurrentExpProgress(Unit->TotalExp));

    // Both come after SetUnit, because SetHealth passes its number on to the figure. The ShowForm
    // run by SetCondition still judges by the health the figure had until then; the one run by
    // SetHealth settles the pose.
    SetCondition(BattleForm::GetCondition(battleType, Unit->Id(), schoolClassId));
    SetHealth(BattleForm::GetCurrentHealth(*Unit, battleType, schoolClassId));
}

void CommonUnitObj::SetNameWidth(int width) { nameLabel->SetWidth(float(width)); }
void CommonUnitObj::SetLevelNum(int32_t level) { levelLabel->SetText(std::to_string(level)); }
void CommonUnitObj::SetCondition(int32_t condition) {
    conditionSprite->SetName(FormatText("Icon_Condition_{0}", condition));
    // Kept within 0 to 4, since ShowForm uses it as an index: 6 is stored as 4, -1 as 0.
    _condition = std::clamp(condition, 0, TopCondition);
    ShowForm();
}

void CommonUnitObj::SetHealth(int32_t health) {
    CommonIcon::ShowHealth(*healthProgressBar, health);
    unitAnimator->UnitAnimator()->SetHealth(float(health), true);
    ShowForm();
}

// His pose tells it, and light around him where he stands on his ground.
void CommonUnitObj::ShowForm() {
    constexpr Mood Faces[] = {Mood::Tired, Mood::Sad, Mood::Calm, Mood::Eager, Mood::Shouting};
    vyr::UnitAnimator* figure = unitAnimator->UnitAnimator();
    // Exhaustion outweighs condition: with condition 4 but health at the fatigue level the form is
    // 0, so he stands in "squad_0" with the tired face. No figure gives 0 as well.
    int32_t form = !figure || figure->IsFatigueHealth() ? 0 : _condition;
    // The light belongs to the ground, so with the ground switched off it stays off even in top
    // form.
    topFormObj->SetActive(form == TopCondition && baseSprite->GetObject()->IsActiveSelf());
    unitAnimator->Act((IsInBackLine ? "squad_back_" : "squad_") + std::to_string(form), Faces[form]);
    // Must follow the switching of topFormObj, which IsInTopForm asks to choose between the gold
    // rim and none.
    ClearOutLine();
}

void CommonUnitObj::SetSelectAble(bool isSelectable) { selectAbleSprite->SetActive(isSelectable); }

void CommonUnitObj::SetGrey(bool isGrey) {
    unitAnimator->SetGrey(isGrey);
    baseSprite->SetGrey(isGrey);
}

void CommonUnitObj::SetOutLine(Color color, int size) {
    // An empty place has no figure to draw a rim around, and ShowForm comes through here for those
    // too.
    if (!unitAnimator->UnitAnimator()) return;
    unitAnimator->UnitAnimator()->SetRim(color, float(size));
}

void CommonUnitObj::ClearOutLine() {
    IsInTopForm() ? SetOutLine(vyr::UnitAnimator::Gold, 10) : SetOutLine({0, 0, 0, 0}, 0);
}

}  // namespace vyr
