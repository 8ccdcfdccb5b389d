// Begins to research the next level of a bonus: what it will do, how long that takes, what it costs.
#pragma once
#include "lobby/clan/research/ClanBuffKind.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class ClanBuffStep;

class PopupClanBuffStudy : public PopupBase {
  public:
    struct Values {
        ClanBuffKind kind;
        int32_t classId = 0;
        std::function<void(int32_t classId, uint8_t nextLevel)> study;
    };
    void SetDetail(const Values& values);

  private:
    void ClickStudyBtn();

    Values _values;
    uint8_t _nextClanBuffLevel = 0;
    int32_t _price = 0;

    Child<Label> NAMED(clanBuffNameLabel);
    Child<Label> NAMED(clanBuffTimeLabel);
    Child<ClanBuffStep> NAMED(step);
    Child<Label> NAMED(clanBuffInfoTitleLabel);
    Child<Label> NAMED(clanBuffInfoTextLabel);
    Child<SalePrice> NAMED(price);
    Click NAMED(studyButton, &PopupClanBuffStudy::ClickStudyBtn);
    Click NAMED(closeButton, &PopupClanBuffStudy::Close);
};

}  // namespace vyr
