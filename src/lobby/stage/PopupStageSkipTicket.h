// Clears a stage with all stars again without playing it: the player chooses how often. Each time costs a
// ticket, and the stage's stamina or a try of its day dungeon.
#pragma once
#include "client/Gains.h"
#include "data/enums/ResultCode.h"
#include "lobby/stage/StageEntrance.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class CountChooser;

class PopupStageSkipTicket : public PopupBase {
  public:
    struct Result {
        int32_t prevExp = 0;              // of the player, before
        int32_t prevTargetGoodCount = 0;  // of the good that is looked for, before
        std::vector<RewardGoodShowData> rewards;
    };
    struct Values {
        StageEntrance entrance;
        RewardGoodFixed targetGood;
        std::function<void(const Result&)> finished;  // when it has closed
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void AfterCloseDetail() override;

  private:
    int32_t Means() const;  // stamina or tries, now
    int32_t CostOfOne() const;
    void ShowCost();

    void ClickOkBtn();
    void ResultSkipTicket(const Gains& gains);
    void ErrorSkipTicket(ResultCode code);

    Values _values;
    Result _before;                 // as it was when the server was asked
    std::optional<Result> _result;  // once the server has agreed

    Child<Label> NAMED(ticketLabel);
    Child<Sprite> NAMED(staminaSprite);
    Child<Label> NAMED(costCaptionLabel);
    Child<Label> NAMED(costLabel);
    Child<CountChooser> NAMED(countChooser);
    Click NAMED(closeButton, &PopupStageSkipTicket::Close);
    Click NAMED(cancelButton, &PopupStageSkipTicket::Close);
    Click NAMED(okButton, &PopupStageSkipTicket::ClickOkBtn);
};

}  // namespace vyr
