// One of several names is chosen from a list.
#pragma once
#include "ui/popup/PopupBase.h"

namespace engine {
class Grid;
class Label;
}  // namespace engine

namespace vyr {

class PickButton;

std::vector<std::string> LanguageNames();  // each in its own language, in the order of LanguageCode

class PopupLobbyHomeSettingSelect : public PopupBase {
  public:
    struct Values {
        std::string title;
        std::vector<std::string> names;
        int selected = 0;
        std::function<void(int index)> selectedAction;  // after it has closed
    };
    void SetDetail(const Values& values) { _values = values; }
    void ShowDetail() override;
    void AfterCloseDetail() override;

  private:
    void Choose(int index);

    Values _values;
    int _chosen = -1;
    Child<Label> NAMED(titleLabel);
    Children<PickButton> NAMED(choices, 4);
    Click NAMED(closeButton, &PopupLobbyHomeSettingSelect::Close);
};

}  // namespace vyr
