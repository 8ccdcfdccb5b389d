// All that there is to know about a piece of furniture: its size and beauty, what it does, and who is good at
// it.
//
//   facts->Set(info);
//   height += facts->Height();       // as much as it needs
#pragma once
#include <vector>

#include "data/tables/RewardGood.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {
using namespace engine;

class MyRoomObjectInfo;
class RowList;

class MyRoomObjectFacts : public Component {
  public:
    void Set(const MyRoomObjectInfo& info);
    void ShowHaveCount(const MyRoomObjectInfo& info);  // for those who buy it
    float Height() const;

    void OnReady() override;

  private:
    void ShowEffect(const MyRoomObjectInfo& info);
    void ShowBonus(const MyRoomObjectInfo& info);

    std::vector<RewardGoodFixed> _bonusGoods;  // coaches, then players

    Child<Picture> NAMED(iconTexture);
    Child<Label> NAMED(nameLabel);
    Child<Object> NAMED(infoLabelObj);
    Child<Label> NAMED(typeLabel, Inside(infoLabelObj));
    Child<Object> NAMED(effectLabelObj, Inside(infoLabelObj));
    Child<Object> NAMED(actionLabelObj, Inside(infoLabelObj));
    Child<Object> NAMED(countRow);
    Child<Label> NAMED(sizeLabel, Inside(countRow));
    Child<Label> NAMED(pointLabel, Inside(countRow));
    Child<Object> NAMED(haveCountObj, Inside(countRow), StartsOff);
    Child<Label> NAMED(haveCountLabel, Inside(haveCountObj));
    Child<Object> NAMED(effectInfoObj);
    Child<Label> NAMED(effectLabel, Inside(effectInfoObj));
    Child<Object> NAMED(descObj);
    Child<Label> NAMED(descLabel, Inside(descObj));
    Child<Object> NAMED(effectBonusObj);
    Child<RowList> NAMED(bonusUnitList, Inside(effectBonusObj));
    Child<Object> NAMED(effectBonusSchoolObj, Inside(effectBonusObj));
    Child<Picture> NAMED(bonusSchoolTexture, Inside(effectBonusSchoolObj));
};

}  // namespace vyr
