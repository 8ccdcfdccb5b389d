// Raises a skill of a unit by one level: what that brings, and what it costs. Where nothing can be raised it
// tells what the skill does.
#pragma once
#include <functional>
#include <memory>

#include "data/tables/SkillLevelUpInfo.h"
#include "data/tables/UnitSkillInfo.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class ProgressBar;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {

class CommonSkillIcon;
class Price;
class SkillMatchUps;
class SkillStatList;
class UnitInstance;

class PopupSkillLevelUp : public PopupBase {
  public:
    struct Values {
        uint64_t unitId = 0;
        const UnitSkillInfo::SkillData* skill = nullptr;
        std::function<void()> closed;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void CloseDetail() override;

  private:
    std::shared_ptr<const UnitInstance> Unit() const;  // as the player has it now
    int32_t Pieces() const;
    int32_t MasterPieces() const;
    void Refresh();
    void RefreshWhenIdle();
    void ShowPieces(int32_t level);
    void ShowSize();

    void ClickLevelUpBtn();
    void RequestLevelUp(int32_t masterPieces);
    void ShowEffect(std::shared_ptr<const UnitInstance> before);
    void EffectClosed();

    Values _values;
    const SkillLevelUpInfo::PriceData* _price = nullptr;  // of the next level; none when there is none
    Ref<CommonSkillIcon> _skillIcon;

    Beside<Sprite> NAMED(_frame);
    Click NAMED(closeButton, &PopupSkillLevelUp::Close);
    Child<Label> NAMED(titleLabel);
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(kindLabel);
    Child<Label> NAMED(detailLabel);
    Child<Widget> NAMED(masterPieceObj);
    Child<Sprite> NAMED(masterPieceSprite, Inside(masterPieceObj));
    Child<Label> NAMED(masterPieceLabel, Inside(masterPieceObj));
    Child<ProgressBar> NAMED(pieceBar);
    Child<Label> NAMED(pieceLabel);
    Child<SkillStatList> NAMED(statList);
    Child<SkillMatchUps> NAMED(matchUps);
    Child<Object> NAMED(lockObj);
    Click NAMED(levelUpButton, &PopupSkillLevelUp::ClickLevelUpBtn);
    Child<Price> NAMED(price, Inside(levelUpButton));
};

}  // namespace vyr
