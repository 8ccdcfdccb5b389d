// The ways to a good, each with a button that leads there.
//
//   Child<RouteList> NAMED(routeList);
//   routeList->Init<PopupItemGetObj>();
//   routeList->Show(good, ItemRoute::Find(good));
#pragma once
#include "client/rules/ItemRoutes.h"
#include "lobby/character/routes/ItemRoute.h"
#include "ui/pieces/RowList.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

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

class PopupEquipmentGetWayObj : public PopupItemGetObj {};  // in two lines, for narrow lists

class RouteList : public RowList {
  public:
    template <class Row>
    void Init() {
        dragPanel->Init<Row>([this](int, Row& row) { row.Init([this](int index) { ClickGo(index); }); },
                             [this](int index, Row& row) {
                                 const ItemGetData& route = *_routes[static_cast<size_t>(index)];
                                 row.Set(index, ItemRoute::Of(route), ItemRoutes::IsOpenItemGetData(route));
                             });
    }
    void Show(const RewardGoodFixed& good, std::vector<ItemRoute::Data> routes);
    std::function<void()> stageReadyClosed, back;  // the player comes from the stage's popup, or a screen

  private:
    void ClickGo(int index);

    RewardGoodFixed _good;
    std::vector<ItemRoute::Data> _routes;
};

}  // namespace vyr
