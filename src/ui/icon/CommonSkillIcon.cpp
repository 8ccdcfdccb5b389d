/*
 * Fills a skill card in layers. The Set overloads look up the skill and go through Show, which
 * stores Info and SkillData, switches the parts on and writes frame, kind, level and name; a
 * failed lookup goes to SetEmpty instead. The Set with a unit then adds the progress bar, or what
 * the unit lacks to open the skill. Level, power and name can be refreshed alone later, as they
 * work from the stored fields.
 */
#include "ui/icon/CommonSkillIcon.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SkillLevelUpInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "ui/ResourceManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/figure/Portraits.h"
#include "ui/stat/ScrollUiLabel.h"

COMPONENT(vyr::CommonSkillIcon)

namespace vyr {

constexpr int32_t GaugeFullEffect = 90064;

void CommonSkillIcon::Init(int depth, float scale, ClickAction clickAction, bool isDrag,
                           bool isUseScrollName) {
    InitIcon(depth, scale, isDrag);
    _isUseScrollName = isUseScrollName;
    SetClickAction(std::move(clickAction));
}

void CommonSkillIcon::SetClickAction(ClickAction action) {
    _clickAction = std::move(action);
    // Either action makes the card touchable; a release action alone does not.
    SetTouchable(_clickAction || _pressAction);
}

void CommonSkillIcon::SetPressAction(std::function<void()> pressed, std::function<void()> released) {
    _pressAction = std::move(pressed);
    _releaseAction = std::move(released);
    SetTouchable(_clickAction || _pressAction);
}

void CommonSkillIcon::OnWake() {
    // The base links the tap to ClickSelf; without this call the click action would not run.
    CommonIcon::OnWake();
    collider->Pressed.Add([this](TouchBox&, bool isPressed) {
        // Picks one of the two by reference and skips it if it is empty, so a press may come
        // without a release action.
        if (const std::function<void()>& action = isPressed ? _pressAction : _releaseAction) action();
    });
}

void CommonSkillIcon::ClickSelf() {
    // The action gets null when the card is empty or was set by skill id alone.
    if (_clickAction) _clickAction(SkillData);
}

// ---- Which skill ----

void CommonSkillIcon::Set(int32_t skillClassId, int32_t level, bool isSetImgTexture) {
    const SkillInfo* skill = InfoManager::SkillInfos().Find(skillClassId);
    if (!skill) return SetEmpty();
    // Without skill data the card has neither an attribute nor a power.
    Show(*skill, nullptr, level);
    // With the flag off, the picture of the former skill stays until the caller sets one.
    if (isSetImgTexture) ImgTexture->SetTexture(Portraits::OfSkill(*skill, nullptr));
}

void CommonSkillIcon::Set(int32_t unitClassId, int32_t skillClassId, int32_t level) {
    Set(InfoManager::UnitInfos().Find(unitClassId),
        InfoManager::UnitSkillInfo().GetSkill(unitClassId, skillClassId), level);
}

void CommonSkillIcon::Set(const UnitInfo* info, const UnitSkillInfo::SkillData* skill, int32_t level) {
    if (!skill || !skill->Info) return SetEmpty();
    Show(*skill->Info, skill, level);
    // Reads Info, which Show has just stored.
    ImgTexture->SetTexture(Portraits::OfSkill(*Info, info, Shirt));
}

void CommonSkillIcon::Set(std::shared_ptr<const UnitInstance> unit, const UnitSkillInfo::SkillData* skill) {
    if (!unit || !skill) return SetEmpty();
    int32_t level = unit->GetSkillLevel(skill->SkillClassId);
    // Rank and level are kept for SkillOpenConditionCheck, and Shirt has to be in place before the
    // Set below draws the picture with it.
    unitRank = unit->Rank();
    _unitLevel = unit->Level();
    Shirt = TeamColors::ShirtOf(*unit);
    Set(unit->Info, skill, level);
    // Show has switched the bar off, so it comes on only after that.
    expProgressObj->On();
    // A skill that cannot be raised has a full bar and no numbers.
    if (!Info->UseLevelUp) return ShowProgress("-", 1);
    // Level 0 means not yet opened: no level sign, an empty bar, and a note of the missing rank or
    // level.
    if (level == 0) {
        levelNumObj->Off();
        ShowProgress("-", 0);
        SkillOpenConditionCheck(skill);
        return;
    }
    const auto* price = InfoManager::SkillLevelUpInfo().GetLevelUpPrice(Info->Rarity, level);
    // No price for a next step from this level is taken as the highest level.
    if (!price) return ShowProgress("MAX", 1);
    int32_t pieces = MyPlayer() ? MyPlayer()->GetGoodCount(GoodType::SkillPiece, skill->OriginSkillClassId,
                                                           unit->Info->GroupId)
                                : 0;
    // With 15 of 20 pieces the text is "15/20" and the bar stands at 0.75. A need of 0 fills it
    // without dividing.
    ShowProgress(FormatText("{0}/{1}", pieces, price->NeedPiece),
                 price->NeedPiece > 0 ? float(pieces) / float(price->NeedPiece) : 1);
    if (pieces >= price->NeedPiece) PlayGaugeFull();
}

void CommonSkillIcon::Show(const SkillInfo& info, const UnitSkillInfo::SkillData* skill, int32_t level) {
    Info = &info;
    SkillData = skill;
    // Before SetLevel, which hides the level sign again at level 0.
    ShowEmpty(false);
    frameSprite->SetName(FormatText("skill_thumb_frame_{0}", info.Rarity));
    typeSprite->SetName("icon_" + ToLower(EnumName(info.Type)));
    bool hasAttribute = skill && skill->Attribute != BattleAttribute::None;
    attributeBackSprite->SetActive(hasAttribute);
    if (hasAttribute) attributeBackSprite->SetName("attribute_" + ToLower(EnumName(skill->Attribute)));
    SetLevel(level);
    // With the delay on, the former name stays until the caller runs RefreshName.
    if (!isDelayNameSet) RefreshName();
}

void CommonSkillIcon::SetEmpty() {
    Info = nullptr;
    SkillData = nullptr;
    ShowEmpty(true);
}

void CommonSkillIcon::ShowEmpty(bool isEmpty) {
    emptySprite->SetActive(isEmpty);
    for (Component* part : std::initializer_list<Component*>{ImgTexture, frameSprite, nameBgSprite, nameLabel,
                                                             typeSprite, powerLabel})
        part->SetActive(!isEmpty);
    levelNumObj->SetActive(!isEmpty);
    // Off for a filled card too: these belong to one unit's state, and the Set with a unit
    // switches them on afterwards.
    for (Object* part : {needRankObj.Get(), needLevelObj.Get(), expProgressObj.Get()}) part->Off();
    // For a filled card Show decides this by the skill's attribute.
    if (isEmpty) attributeBackSprite->Off();
    // Keeps the glow of a full bar from passing to the next skill.
    if (_gaugeEffect) _gaugeEffect->Hide();
}

// ---- Its parts ----

void CommonSkillIcon::SetLevel(int32_t level) {
    _level = level;
    levelNumObj->SetActive(level > 0);
    // Without Info, or for a skill that cannot be raised, no level counts as the highest.
    bool isHighest =
        Info && Info->UseLevelUp && level >= InfoManager::SkillLevelUpInfo().GetSkillMaxLevel(Info->Rarity);
    levelNumLabel->SetText(isHighest ? "MAX" : FormatText("Lv.{0}", level));
    RefreshSkillPower();
}

void CommonSkillIcon::RefreshSkillPower() {
    // Show stores both pointers and SetEmpty clears both, so skill data here means that Info is
    // there as well.
    if (!SkillData) return powerLabel->SetText("");
    // A skill at level 0 shows the power that it would have at level 1.
    powerLabel->SetText(Info->UseLevelUp ? std::to_string(SkillData->GetSkillPower(std::max(_level, 1)))
                                         : "∞");
}

void CommonSkillIcon::RefreshName() {
    std::string name =
        Info ? LanguageManager::GetTypeText(LanguageManager::LanguageType::SkillName, Info->ClassId) : "";
    if (_isUseScrollName)
        ScrollUiLabel::GetInstance()->PlayLabel(*nameLabel, name);
    else
        nameLabel->SetText(name);
}

bool CommonSkillIcon::SkillOpenConditionCheck(const UnitSkillInfo::SkillData* skill) {
    bool needsRank = skill && skill->NeedRank > 0 && unitRank < skill->NeedRank;
    // Rank comes first: a unit short of both sees the rank note alone, and the level note once the
    // rank is reached.
    bool needsLevel = !needsRank && skill && skill->NeedLevel >= 1 && _unitLevel < skill->NeedLevel;
    needRankObj->SetActive(needsRank);
    needLevelObj->SetActive(needsLevel);
    if (needsRank) {
        // All six places are laid out, from -95 to 95; the loop then lights as many as the rank
        // needed, so a need of 4 leaves two dark.
        ShowStars(needRankSprites, needRankSprites.Count());
        for (int i = 0; i < needRankSprites.Count(); ++i)
            needRankSprites[i].SetName(i < skill->NeedRank ? "cha_rank_star_on" : "cha_rank_star_off");
        needRankLabel->SetText(LanguageManager::GetText(LanguageKey::SkillGetNeedRank, skill->NeedRank));
    } else if (needsLevel) {
        needLevelLabel->SetText(FormatText("Lv.{0}", skill->NeedLevel));
        needLevelTextLabel->SetText(
            LanguageManager::GetText(LanguageKey::SkillGetNeedLevel, skill->NeedLevel));
    }
    return !needsRank && !needsLevel;
}

// An empty card keeps the bar hidden, whatever is asked.
void CommonSkillIcon::SetShowExpProgressBar(bool isShown) { expProgressObj->SetActive(isShown && Info); }

void CommonSkillIcon::ShowProgress(std::string_view text, float part) {
    expProgressLabel->SetText(text);
    expProgressBar->SetValue(part);
    expProgressBar->SetTint(part >= 1 ? LookTint::Sun : LookTint::Sky);
}

void CommonSkillIcon::PlayGaugeFull() {
    // Made once and then played again; it hangs below the progress object, so it belongs to the
    // bar that it lights up.
    if (!_gaugeEffect) {
        _gaugeEffect = CommonEffect::Make(expProgressObj, GaugeFullEffect);
        _gaugeEffect->SetQueueBeside(*expProgressBar);
    }
    _gaugeEffect->Play();
}

}  // namespace vyr
