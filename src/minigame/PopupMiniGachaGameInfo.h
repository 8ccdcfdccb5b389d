// How the serve game is played, in three steps.
#pragma once
#include <functional>

#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class PopupMiniGachaGameInfo : public PopupBase {
  public:
    struct Values {
        std::function<void()> close;
    };
    void SetDetail(const Values& values) { _values = values; }
    static std::string Rule(size_t line);  // from 0; "" beyond the last one

    void InitDetail() override;
    void AfterCloseDetail() override;

  private:
    Values _values;
    Children<Label> NAMED(infoLabels, 3);
    Click NAMED(okBtn, &PopupMiniGachaGameInfo::Close);
    Click NAMED(closeButton, &PopupMiniGachaGameInfo::Close);
};

}  // namespace vyr
