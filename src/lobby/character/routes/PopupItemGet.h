// Where a good can be got: stages, stores and draws, each with a button that leads there.
//
//   PopupManager::Show<PopupItemGet>({.good = {GoodType::UnitPiece, unit->ClassId(), 0, 0}});
#pragma once
#include "lobby/character/routes/ItemRoute.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonItemIcon;
class RowList;

class PopupItemGet : public PopupBase {
  public:
    struct Values {
        RewardGoodFixed good;  // with a count, the stages show how many are still missing
        std::function<void()> stageReadyClosed;
        std::function<void()> closed;
    };
    void InitDetail() override;
    void CheckSteps(std::function<void(bool isReady)> end) override;
    void SetDetail(const Values& values);
    void ShowDetail() override;
    void CloseDetail() override;

  private:
    void RefreshCnt();
    void ClickGo(int index);

    Values _values;
    std::vector<ItemRoute::Data> _routes;
    Ref<CommonItemIcon> _icon;

    Click NAMED(closeButton, &PopupItemGet::Close);
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(countLabel);
    Child<RowList> NAMED(routeList);
};

class PopupItemGetObj : public Component {
  public:
    void Init(std::function<void(int)> clicked) { _clicked = std::move(clicked); }
    void Set(int index, const ItemRoute& route, bool isOpen);

  private:
    void ClickGoBtn() { _clicked(_index); }

    std::function<void(int)> _clicked;
    int _index = 0;

    Child<Sprite> NAMED(titleSprite);
    Child<Label> NAMED(titleLabel, Inside(titleSprite));
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(noteLabel);
    Child<Sprite> NAMED(difficultySprite);
    Child<Label> NAMED(difficultyLabel, Inside(difficultySprite));
    Children<Sprite> NAMED(clearStars, 3);
    Click NAMED(goButton, &PopupItemGetObj::ClickGoBtn);
    Child<Sprite> NAMED(lockSprite);
};

}  // namespace vyr
