// Lets a ticket win the next match of the daily stage. It costs a try, too.
#pragma once
#include "client/Gains.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Sprite;
}

namespace vyr {

class PopupDailyStageSkipTicket : public PopupBase {
  public:
    // Reads the record and the player's stock at the time of the call, so the opener has no values
    // to hand over.
    void ShowDetail() override;

  private:
    void ClickOkBtn();
    // ClickOkBtn passes it to Ask as the handler of the answer, so its parameter has to fit.
    void ResultDailyStageStart(const Gains& gains);

    Beside<Sprite> NAMED(_frame);
    Child<Label> NAMED(textLabel);
    Child<Label> NAMED(ticketNowLabel);
    Child<Label> NAMED(ticketAfterLabel);
    // Off when the try is free, and its two labels with it. Keep it above them, as they name it in
    // Inside.
    Child<Object> NAMED(rubyObj);
    Child<Label> NAMED(rubyNowLabel, Inside(rubyObj));
    Child<Label> NAMED(rubyAfterLabel, Inside(rubyObj));
    Child<Label> NAMED(challengeTextLabel);
    Child<Label> NAMED(challengeNowLabel);
    Child<Label> NAMED(challengeAfterLabel);
    Click NAMED(closeButton, &PopupDailyStageSkipTicket::Close);
    Click NAMED(cancelButton, &PopupDailyStageSkipTicket::Close);
    Click NAMED(okButton, &PopupDailyStageSkipTicket::ClickOkBtn);
};

}  // namespace vyr
