// What can be told of the good that is chosen in the inventory: how much of it there is, what it is for, and
// where there is more. Gear tells what it adds instead.
#pragma once
#include "lobby/inventory/InvenGoods.h"
#include "ui/Rows.h"

namespace engine {
class Label;
}  // namespace engine

namespace vyr {

class CommonItemIcon;

class LobbyMyInvenInfoNormal : public Component {
  public:
    void Set(const RewardGoodFixed& good);

    Child<Object> NAMED(countObj);

  private:
    Child<Label> NAMED(countLabel, Inside(countObj));
    Child<Label> NAMED(textLabel);
};

struct LobbyMyInvenInfoEquipmentStatObj : Component {
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(valueLabel);
};

class LobbyMyInvenInfoEquipment : public Component {
  public:
    void Set(const RewardGoodFixed& good);

  private:
    Rows<LobbyMyInvenInfoEquipmentStatObj> _stats;

    Child<Object> NAMED(boxRow);
    Child<Object> NAMED(needRankObj, Inside(boxRow));
    Child<Label> NAMED(needRankLabel, Inside(needRankObj));
    Child<Label> NAMED(countLabel, Inside(boxRow));
    Child<Label> NAMED(pieceLabel, Inside(boxRow));
    Child<Object> NAMED(statColumn);
    Template<LobbyMyInvenInfoEquipmentStatObj> NAMED(statPattern, Inside(statColumn));
};

class LobbyMyInvenInfo : public Component {
  public:
    void Init();
    void Set(InvenShowType showType, const RewardGoodFixed& good);  // of type None: an empty place

  private:
    void ShowName();
    void ClickGetWayBtn();

    RewardGoodFixed _good;  // gear counts as its pieces: those can be got
    Ref<CommonItemIcon> _icon;

    Child<Object> NAMED(emptyObj);
    Child<Object> NAMED(goodObj);
    Child<Object> NAMED(iconObj, Inside(goodObj));
    Child<Label> NAMED(nameLabel, Inside(goodObj));
    Child<LobbyMyInvenInfoNormal> NAMED(normalInfo, Inside(goodObj));
    Child<LobbyMyInvenInfoEquipment> NAMED(equipmentInfo, Inside(goodObj));
    Click NAMED(getWayButton, &LobbyMyInvenInfo::ClickGetWayBtn, Inside(goodObj));
};

}  // namespace vyr
