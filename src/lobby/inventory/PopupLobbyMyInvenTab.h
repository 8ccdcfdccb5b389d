// A menu that opens below the button that was tapped: the kinds of goods, or the orders of the inventory.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "ui/Rows.h"
#include "ui/pieces/PickButton.h"
#include "ui/popup/PopupBase.h"

namespace vyr {

class PopupLobbyMyInvenTabObj : public PickButton {
  public:
    void SetCurrent(bool isCurrent);

    Child<Sprite> NAMED(checkSprite, StartsOff);
};

class PopupLobbyMyInvenTab : public PopupBase {
  public:
    struct Values {
        Ref<Object> button;
        std::vector<std::string> names;
        int current = 0;
        std::function<void(int index)> chosen;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void ShowDetail() override;

  private:
    void ClickTab(int index);

    Values _values;
    Rows<PopupLobbyMyInvenTabObj> _objs;
    Template<PopupLobbyMyInvenTabObj> NAMED(objPref);
};

class PopupLobbyMyInvenShowTypeTab : public PopupLobbyMyInvenTab {};
class PopupLobbyMyInvenOrderTypeTab : public PopupLobbyMyInvenTab {};

}  // namespace vyr
