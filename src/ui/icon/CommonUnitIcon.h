// The card of a player: portrait, place, attribute, school, level, condition, rank; below it the name, health
// and pieces.
//
//   auto* icon = MakeIcon<CommonUnitIcon>(iconObj, 30, 0.7f, false);
//   icon->SetClickAction([this](CommonUnitIcon& icon) { Choose(icon.Unit); });
//   icon->Set(unit);
#pragma once
#include <memory>

#include "data/enums/GameEnums.h"
#include "ui/figure/TeamColors.h"
#include "ui/icon/CharacterCard.h"

namespace vyr {

class CommonEffect;
class StageInfo;
class UnitInfo;
class UnitInstance;

class CommonUnitIcon : public CharacterCard {
  public:
    std::shared_ptr<const UnitInstance> Unit;  // none for an empty place, and where only a class is shown
    const UnitInfo* Info = nullptr;            // none for an empty place
    Uniform Shirt;                             // of a class that is shown next; units wear their team's

    void Init(int depth, float scale, bool isDrag);
    void SetClickAction(std::function<void(CommonUnitIcon&)> action);
    void SetSmall();  // with larger marks, and none but the place and the level

    void Set(std::shared_ptr<const UnitInstance> unit);  // none: an empty place
    // For a kind of match: its condition and health there, and whether it gets the school's bonus.
    void Set(std::shared_ptr<const UnitInstance> unit, int32_t deckSchoolId, BattleType battleType,
             const StageInfo* stage, uint32_t actEventId, uint32_t eventStageId);
    void Set(const UnitInfo* info, int32_t totalExp, int32_t rank, int32_t tier);  // owned or not
    void SetCondition(int32_t condition);                                          // 0 to 4
    void SetSelectAble(bool isSelectable);  // may be chosen in exchange
    void SetLock(bool isLocked);
    void RefreshPieceCount();

    Child<Picture> NAMED(unitTexture);
    Child<Sprite> NAMED(selectAbleSprite, StartsOff);
    Child<Object> NAMED(leftTopObj);
    Child<Sprite> NAMED(positionSprite, Inside(leftTopObj));
    Child<Picture> NAMED(schoolTexture);
    Child<Object> NAMED(rightTopObj);
    Child<Sprite> NAMED(attributeSprite, Inside(rightTopObj));
    Child<Object> NAMED(leftBottomObj);
    Child<Sprite> NAMED(levelBgSprite, Inside(leftBottomObj));
    Child<Label> NAMED(levelLabel, Inside(leftBottomObj));
    Child<ProgressBar> NAMED(expProgressBar, Inside(leftBottomObj), StartsOff);  // to the next level
    Child<Object> NAMED(rightBottomObj);
    Child<Sprite> NAMED(conditionSprite, Inside(rightBottomObj));
    Child<Sprite> NAMED(lockSprite, StartsOff);
    Child<Label> NAMED(overallLabel, StartsOff);
    Child<Object> NAMED(fanTotalObj, StartsOff);
    Child<Sprite> NAMED(fanTotalSprite, Inside(fanTotalObj));
    Child<Label> NAMED(fanTotalLabel, Inside(fanTotalObj));
    Child<Object> NAMED(fanCoinObj, StartsOff);
    Child<ProgressBar> NAMED(fanCoinBar, Inside(fanCoinObj));
    Child<Label> NAMED(fanCoinLabel, Inside(fanCoinObj));
    Child<Label> NAMED(pieceCountLabel, Inside(pieceProgressObj));

  protected:
    void ClickSelf() override;

  private:
    void ShowInfo(int32_t totalExp, int32_t level, int32_t rank, int32_t tier, int32_t overall);
    void ShowEmpty(bool isEmpty);

    std::function<void(CommonUnitIcon&)> _clickAction;
    bool _isSmall = false;
};

}  // namespace vyr
