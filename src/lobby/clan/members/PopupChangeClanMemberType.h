// Gives a member another role: those below the player's own, as long as there is room for one more.
#pragma once
#include <vector>

#include "data/enums/GameEnums.h"
#include "ui/popup/PopupBase.h"

namespace vyr {

class TabRow;

class PopupChangeClanMemberType : public PopupBase {
  public:
    struct Values {
        uint32_t playerId = 0;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);

  private:
    void ClickClanMemberType(int index);
    void ClickOkBtn();
    void SendChange();
    void ResultChange();
    void ErrorChange(int32_t error);

    uint32_t _playerId = 0;
    ClanMember _targetMemberType{}, _selectMemberType{};  // what the member is, and what he will be
    std::vector<ClanMember> _types;                       // that can be chosen

    Child<TabRow> NAMED(types);
    Click NAMED(cancelButton, &PopupChangeClanMemberType::Close);
    Click NAMED(okButton, &PopupChangeClanMemberType::ClickOkBtn);
    Click NAMED(closeButton, &PopupChangeClanMemberType::Close);
};

}  // namespace vyr
