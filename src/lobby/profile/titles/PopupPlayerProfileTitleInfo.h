// What a title brings, and how it is opened. Of the player's own it also says how far it is, and puts it on.
#pragma once
#include "client/player/PlayerTitles.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class PlayerTitleRibbon;
class QuestInfo;

class PopupPlayerProfileTitleInfo : public PopupBase {
  public:
    struct Values {
        uint8_t slotId = 0;  // where it is, or would come to
        int32_t classId = 0;
        bool isMine = false;
        std::function<void(uint8_t slotId, int32_t classId)> equip;
    };
    void SetDetail(const Values& values);

  private:
    std::string ConditionText(const QuestInfo& quest) const;
    void ClickOkBtn();

    Values _values;
    PlayerTitleStatState _state{};

    Child<PlayerTitleRibbon> NAMED(ribbon);
    Child<Label> NAMED(textLabel);
    Child<Label> NAMED(openConditionLabel);
    Child<Label> NAMED(needOpenLabel);
    Child<Object> NAMED(btnObj);
    Click NAMED(cancelButton, &PopupPlayerProfileTitleInfo::Close, Inside(btnObj));
    Click NAMED(okButton, &PopupPlayerProfileTitleInfo::ClickOkBtn, Inside(btnObj));
    Child<Label> NAMED(okBtnLabel, Inside(okButton));
    Click NAMED(closeButton, &PopupPlayerProfileTitleInfo::Close);
};

}  // namespace vyr
