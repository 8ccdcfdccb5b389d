// Asks before materials are used for something else.
//
//   PopupManager::Show<PopupGoodMakeRecipeConfirm>({.materials = recipe, .ok = Bound(this, &Page::Make)});
#pragma once
#include <functional>
#include <vector>

#include "data/tables/RewardGood.h"
#include "ui/popup/PopupBase.h"

namespace vyr {

class GoodsRow;

class PopupGoodMakeRecipeConfirm : public PopupBase {
  public:
    struct Values {
        std::vector<RewardGoodFixed> materials;
        std::function<void()> ok;
    };
    void SetDetail(const Values& values);

  private:
    void ClickMakeBtn();

    std::function<void()> _ok;

    Child<GoodsRow> NAMED(useItemRow);
    Click NAMED(closeButton, &PopupGoodMakeRecipeConfirm::Close);
    Click NAMED(makeButton, &PopupGoodMakeRecipeConfirm::ClickMakeBtn);
};

}  // namespace vyr
