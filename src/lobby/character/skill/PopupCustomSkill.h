// A skill of a unit at any level: what it does, its power, and what it is strong and weak against.
//
//   PopupManager::Show<PopupCustomSkill>({.unit = unit->Info, .skill = skill});
#pragma once
#include "data/tables/UnitSkillInfo.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonSkillIcon;
class CountChooser;
class SkillMatchUps;
class SkillStatList;
class UnitInfo;

class PopupCustomSkill : public PopupBase {
  public:
    struct Values {
        const UnitInfo* unit = nullptr;
        const UnitSkillInfo::SkillData* skill = nullptr;
        bool isOwnLevel = false;  // it begins at the level that the player's unit has
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void CloseDetail() override;

  private:
    void ShowSize();  // without match-ups it is smaller
    void Refresh();

    Values _values;
    Ref<CommonSkillIcon> _skillIcon;

    Beside<Sprite> NAMED(_frame);
    Click NAMED(closeButton, &PopupCustomSkill::Close);
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(kindLabel);
    Child<Label> NAMED(detailLabel);
    Child<Object> NAMED(levelUpBtnObj);
    Child<CountChooser> NAMED(levelChooser, Inside(levelUpBtnObj));
    Child<Object> NAMED(levelUpLockObj);
    Child<SkillStatList> NAMED(statList);
    Child<SkillMatchUps> NAMED(matchUps);
};

}  // namespace vyr
