// What a recipe makes, shown as it suits that kind of good. Players and skills have files of their own.
#pragma once
#include "data/tables/RewardGood.h"
#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class CommonItemIcon;
class LobbyMyInvenInfoEquipment;
class LobbyMyInvenInfoNormal;

class LobbyGoodMakeDetailType : public Component {
  public:
    virtual void SetDetail(const RewardGoodFixed& good) = 0;
};

// With the good's picture and name.
class LobbyGoodMakeDetailTypeIcon : public LobbyGoodMakeDetailType {
  protected:
    void ShowIcon(const RewardGoodFixed& good);

  private:
    Ref<CommonItemIcon> _icon;

    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
};

class LobbyGoodMakeDetailTypeNormal : public LobbyGoodMakeDetailTypeIcon {
  public:
    void SetDetail(const RewardGoodFixed& good) override;

  private:
    Child<LobbyMyInvenInfoNormal> NAMED(normalInfo);
};

class LobbyGoodMakeDetailTypeEquipment : public LobbyGoodMakeDetailTypeIcon {
  public:
    void SetDetail(const RewardGoodFixed& good) override;

  private:
    Child<Label> NAMED(needTierLabel);
    Child<LobbyMyInvenInfoEquipment> NAMED(equipmentInfo);
};

class LobbyGoodMakeDetailTypeCoach : public LobbyGoodMakeDetailTypeIcon {
  public:
    void SetDetail(const RewardGoodFixed& good) override;

  private:
    Child<Label> NAMED(buffLabel);
};

}  // namespace vyr
