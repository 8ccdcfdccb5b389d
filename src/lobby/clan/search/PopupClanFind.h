// Which clans are searched for: by the level that they ask for at most, and by how they are entered.
#pragma once
#include "data/records/ClanInstances.h"
#include "ui/popup/PopupBase.h"

namespace vyr {

class ClanNeedLevel;
class TabRow;

class PopupClanFind : public PopupBase {
  public:
    struct Values {
        uint8_t needLevel = 0;
        ClanInstance::ClanState state{};  // None: all
        std::function<void(uint8_t needLevel, ClanInstance::ClanState state)> chosen;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);

  private:
    void ClickOkBtn();
    void ClickCancelBtn();

    Values _values;

    Child<ClanNeedLevel> NAMED(needLevel);
    Child<TabRow> NAMED(states);
    Click NAMED(cancelButton, &PopupClanFind::ClickCancelBtn);
    Click NAMED(okButton, &PopupClanFind::ClickOkBtn);
    Click NAMED(closeButton, &PopupClanFind::Close);
};

}  // namespace vyr
