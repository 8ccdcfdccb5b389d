// The settings: the account on one tab, picture, sound and notifications on the other.
#pragma once
#include "ui/popup/PopupBase.h"

namespace vyr {

class SettingAccountPage;
class SettingSystemPage;
class TabRow;

class PopupLobbyHomeSetting : public PopupBase {
  public:
    struct Values {
        bool isAll = true;  // otherwise the system alone, as in a match or dialogue
        std::function<void()> closed;
    };
    void SetDetail(const Values& values) { _values = values; }
    void InitDetail() override;
    void ShowDetail() override;
    void AfterCloseDetail() override;

  private:
    void SelectTab(int index);

    Values _values;
    Child<TabRow> NAMED(tabs);
    Child<SettingAccountPage> NAMED(accountPage);
    Child<SettingSystemPage> NAMED(systemPage);
    Click NAMED(closeButton, &PopupLobbyHomeSetting::Close);
};

}  // namespace vyr
