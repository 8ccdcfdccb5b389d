// The best player of the match: he rushes in, and tells what he did.
#pragma once
#include <functional>
#include <vector>

#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Widget;
}  // namespace engine

namespace vyr {

class CommonUnitAnimator;
class FallingPaper;
class PopupBattleResultMvpRecordObj;
class VyrBattleUnitRecord;
struct ResultLineup;

class PopupBattleResultMvp : public PopupBase {
  public:
    struct Values {
        int32_t unitClassId = 0;
        int32_t schoolId = 0;
        const VyrBattleUnitRecord* record = nullptr;  // none: nothing is told
        std::vector<uint16_t> bestRecords;            // of the squad
        bool hasBonus = false;
        bool isWon = true;
        std::function<void()> closed;
    };
    // The one of the squad; `closed` comes at once when the others have him.
    static void Show(const ResultLineup& lineup, bool hasBonus, std::function<void()> closed);

    void SetDetail(const Values& values);
    void ShowDetail() override;
    void AfterCloseDetail() override;
    bool IsShowBlind() const override { return false; }

  private:
    void SetFigure(CommonUnitAnimator& figure);
    void SetRecords();
    void SetShadow(int index, float angle);
    Routine CoShow();
    Routine CoRushIn();
    Routine CoShowRecord();

    Values _values;

    Children<Sprite> NAMED(lines, 6);  // they fly by behind him
    Child<FallingPaper> NAMED(paper);
    Child<Object> NAMED(unitObj);
    Children<CommonUnitAnimator> NAMED(shadowAnimators, 3, Inside(unitObj));
    Child<CommonUnitAnimator> NAMED(mainUnitAnimator, Inside(unitObj));
    Child<Widget> NAMED(mvpRecord);
    Child<Sprite> NAMED(mvpTextSprite, Inside(mvpRecord));
    Child<Sprite> NAMED(mvpBonusTextSprite, Inside(mvpRecord));
    Child<Sprite> NAMED(positionSprite, Inside(mvpRecord));
    Child<Label> NAMED(nameLabel, Inside(mvpRecord));
    Child<Sprite> NAMED(lineSprite, Inside(mvpRecord));
    Child<Widget> NAMED(recordWidget, Inside(mvpRecord));
    Children<PopupBattleResultMvpRecordObj> NAMED(recordObjs, 5, Inside(recordWidget));
    Click NAMED(nextButton, &PopupBattleResultMvp::Close);
};

class PopupBattleResultMvpRecordObj : public Component {
  public:
    void Set(const std::string& text, int32_t count, bool isMax, bool isFault);

  private:
    Child<Label> NAMED(textLabel);
    Child<Label> NAMED(countLabel);
};

}  // namespace vyr
