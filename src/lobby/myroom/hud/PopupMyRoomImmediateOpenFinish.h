// Ends the preparation of a room at once, for rubies. The price falls as time passes.
#pragma once
#include "data/records/MyRoomInstances.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class Price;

class PopupMyRoomImmediateOpenFinish : public PopupBase {
  public:
    struct Values {
        uint8_t roomId = 0;
        std::function<void()> refresh;  // the room is open, or about to be
    };
    void SetDetail(const Values& values);
    void ShowDetail() override;

  private:
    const MyRoomInstance* Room() const;  // or none
    int32_t SecondsLeft() const;
    void SetRemainTime();
    Routine CoSetRemainTime();
    void End();
    void ClickOkBtn();

    Values _values;
    RoutineHandle _coSetRemainTime;

    Child<Label> NAMED(remainTimeLabel);
    Click NAMED(okBtn, &PopupMyRoomImmediateOpenFinish::ClickOkBtn);
    Child<Label> NAMED(okLabel, Inside(okBtn));
    Child<Price> NAMED(price, Inside(okBtn));
    Click NAMED(closeButton, &PopupMyRoomImmediateOpenFinish::Close);
};

}  // namespace vyr
