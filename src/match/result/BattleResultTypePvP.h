// The result of a match against another player's squad: what the own one did.
#pragma once
#include "match/result/BattleResultType.h"
#include "match/result/ResultLineup.h"

namespace engine {
class Sprite;
}

namespace vyr {

class BattleResultFanCoins;
class BattleResultSquad;
class BattleResultTypeRecord;
class FallingPaper;

class BattleResultTypePvP : public BattleResultType {
  public:
    // Leaving by the back key takes the same way as the next button, so both end in the lobby
    // chosen by battle type.
    void EscapeDetail() override { ClickNextBtn(); }

  protected:
    void ShowDetail() override;

  private:
    void ShowDefeat();
    Routine CoPlayShow();
    void LockButtons(bool isLocked);
    void ClickRecordBtn();
    // Handed to the record as its close action; it undoes the Off in ClickRecordBtn.
    void HideRecord() { result->On(); }
    void ClickNextBtn();

    // A member and not a local, since CoPlayShow still needs it after ShowDetail has returned.
    ResultLineup _lineup;

    Beside<Sprite> NAMED(_ground);
    Child<FallingPaper> NAMED(paper);
    Child<Object> NAMED(result);
    Child<BattleResultSquad> NAMED(squad, Inside(result));
    Child<BattleResultFanCoins> NAMED(fanCoins, Inside(result));
    Click NAMED(recordButton, &BattleResultTypePvP::ClickRecordBtn, Inside(result));
    Click NAMED(nextButton, &BattleResultTypePvP::ClickNextBtn, Inside(result));
    // Stands outside result, so it can show while result is off.
    Child<BattleResultTypeRecord> NAMED(battleRecord, StartsOff);
};

}  // namespace vyr
