// The card of a skill: its picture on the bands of its kind, name, level, power, and what opens or raises it.
//
//   auto* icon = MakeIcon<CommonSkillIcon>(iconObj, 20, 1.0f, nullptr, false, true);
//   icon->Set(unit, skill);
#pragma once
#include <memory>

#include "data/tables/UnitSkillInfo.h"
#include "ui/figure/TeamColors.h"
#include "ui/icon/CommonIcon.h"

namespace engine {
class Label;
class Picture;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonEffect;
class SkillInfo;
class UnitInfo;
class UnitInstance;

class CommonSkillIcon : public CommonIcon {
  public:
    using ClickAction = std::function<void(const UnitSkillInfo::SkillData*)>;

    const SkillInfo* Info = nullptr;                      // none for an empty place
    const UnitSkillInfo::SkillData* SkillData = nullptr;  // none where no unit is told
    int32_t unitRank = 0;                                 // what SkillOpenConditionCheck compares with
    Uniform Shirt;                                        // of who does it, set before the skill
    bool isDelayNameSet = false;                          // the name is laid out by RefreshName only

    // isUseScrollName: a name that is too long runs through, instead of being made smaller.
    void Init(int depth, float scale, ClickAction clickAction, bool isDrag, bool isUseScrollName = false);
    void SetClickAction(ClickAction action);
    // While a finger holds it.
    void SetPressAction(std::function<void()> pressed, std::function<void()> released);

    void Set(int32_t skillClassId, int32_t level, bool isSetImgTexture = true);
    void Set(int32_t unitClassId, int32_t skillClassId, int32_t level);
    void Set(const UnitInfo* info, const UnitSkillInfo::SkillData* skill, int32_t level);
    // With its state for that unit: pieces for the next level, or what opens it.
    void Set(std::shared_ptr<const UnitInstance> unit, const UnitSkillInfo::SkillData* skill);
    void SetEmpty();
    void SetLevel(int32_t level);
    void RefreshSkillPower();
    void RefreshName();
    // Shows what is missing; true: nothing
    bool SkillOpenConditionCheck(const UnitSkillInfo::SkillData* skill);
    void SetShowExpProgressBar(bool isShown);

    Child<Picture> NAMED(ImgTexture);  // the one who does it, before the colours of its kind
    Child<Sprite> NAMED(emptySprite, StartsOff);
    Child<Sprite> NAMED(nameBgSprite);
    Child<Label> NAMED(nameLabel);
    Child<Sprite> NAMED(frameSprite);  // in the colour of its rarity
    Child<Object> NAMED(levelNumObj);
    Child<Sprite> NAMED(levelBgSprite, Inside(levelNumObj));
    Child<Label> NAMED(levelNumLabel, Inside(levelNumObj));
    Child<Sprite> NAMED(attributeBackSprite);
    Child<Sprite> NAMED(typeSprite);  // serve, receive, toss …
    Child<Label> NAMED(powerLabel);
    Child<Object> NAMED(needRankObj, StartsOff);
    Child<Sprite> NAMED(needRankBgSprite, Inside(needRankObj));
    Child<Object> NAMED(needRankGridObj, Inside(needRankObj));
    Children<Sprite> NAMED(needRankSprites, 6, Inside(needRankGridObj));
    Child<Label> NAMED(needRankLabel, Inside(needRankObj));
    Child<Object> NAMED(needLevelObj, StartsOff);
    Child<Sprite> NAMED(needLevelBgSprite, Inside(needLevelObj));
    Child<Label> NAMED(needLevelLabel, Inside(needLevelObj));
    Child<Label> NAMED(needLevelTextLabel, Inside(needLevelObj));
    Child<Object> NAMED(expProgressObj, StartsOff);
    Child<ProgressBar> NAMED(expProgressBar, Inside(expProgressObj));
    Child<Label> NAMED(expProgressLabel, Inside(expProgressObj));

    void OnWake() override;

  protected:
    void ClickSelf() override;

  private:
    void Show(const SkillInfo& info, const UnitSkillInfo::SkillData* skill, int32_t level);
    void ShowEmpty(bool isEmpty);
    void ShowProgress(std::string_view text, float part);
    void PlayGaugeFull();

    ClickAction _clickAction;
    std::function<void()> _pressAction, _releaseAction;
    Ref<CommonEffect> _gaugeEffect;  // made when it is first needed
    bool _isUseScrollName = false;
    int32_t _level = 0, _unitLevel = 0;
};

}  // namespace vyr
