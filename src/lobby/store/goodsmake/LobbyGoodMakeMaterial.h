// A recipe of materials: what the player has of each, where there is more, and the button that makes it.
#pragma once
#include <functional>

#include "data/tables/RewardGood.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class ProgressBar;
class ScrollView;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonItemIcon;
class LobbyGoodMakeDetail;
struct Gains;

class LobbyGoodMakeMaterialObj : public Component {
  public:
    void Init(std::function<void(const RewardGoodFixed&)> clickGetWay) {
        _clickGetWay = std::move(clickGetWay);
    }
    void Set(const RewardGoodFixed& material);
    void OnGetWayBtn();  // shows whether there is a way to more of it

  private:
    void ClickGetWayBtn() { _clickGetWay(_material); }

    RewardGoodFixed _material;
    std::function<void(const RewardGoodFixed&)> _clickGetWay;
    Ref<CommonItemIcon> _icon;

    Child<Sprite> NAMED(bgSprite);
    Child<Label> NAMED(goodTypeLabel);
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(countLabel);
    Click NAMED(getWayButton, &LobbyGoodMakeMaterialObj::ClickGetWayBtn);
};

class LobbyGoodMakeMaterial : public Component {
  public:
    void Init(LobbyGoodMakeDetail* manager) { _manager = manager; }
    void Show();

  private:
    void Refresh();
    void RefreshGetWays();
    void ClickGetWay(const RewardGoodFixed& material);
    void ClickMakeBtn();
    void RequestMake();
    void ResultGoodsMakePlay(const Gains& gains);

    Ref<LobbyGoodMakeDetail> _manager;
    bool _isMakeAble = false;  // all materials are there
    Rows<LobbyGoodMakeMaterialObj> _materialObjList;

    Child<ScrollView> NAMED(scrollPanel);
    Child<Grid> NAMED(materialGrid, Inside(scrollPanel));
    Template<LobbyGoodMakeMaterialObj> NAMED(materialPattern, Inside(materialGrid));
    Child<Label> NAMED(materialCountLabel);
    Child<ProgressBar> NAMED(materialCountProgress);
    Click NAMED(makeButton, &LobbyGoodMakeMaterial::ClickMakeBtn);
    Child<Label> NAMED(makeBtnLabel, Inside(makeButton));
};

}  // namespace vyr
