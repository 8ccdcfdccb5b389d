// Where a good can be got: stages, stores and draws, each with a button that leads there.
//
//   PopupManager::Show<PopupItemGet>({.good = {GoodType::UnitPiece, unit->ClassId(), 0, 0}});
#pragma once
#include <functional>

#include "data/tables/RewardGood.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class CommonItemIcon;
class RouteList;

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

    Values _values;
    Ref<CommonItemIcon> _icon;

    Click NAMED(closeButton, &PopupItemGet::Close);
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(countLabel);
    Child<RouteList> NAMED(routeList);
};

}  // namespace vyr
