// The player's new level: the stamina that it brings, and one after the other the contents that are open now.
// Each level is shown once:
//
//   if (MyPlayer()->HasNewLevel()) PopupPlayerLevelUp::Show({.closed = end});
#pragma once
#include <deque>
#include <functional>

#include "data/enums/GameEnums.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {

class CommonUnitAnimator;
class FallingPaper;

class PopupPlayerLevelUp : public PopupBase {
  public:
    struct Values {
        std::function<void()> closed;
    };
    static void Show(Values values);
    void SetDetail(const Values& values);
    void InitDetail() override;
    void ShowDetail() override;
    void AfterCloseDetail() override;
    void PressBackKey() override { ClickOk(); }

  private:
    void ShowFigures();
    void ShowNextContent();
    void ClickOk() { _contents.empty() ? Close() : ShowNextContent(); }

    std::function<void()> _closed;
    std::deque<OpenContentType> _contents;  // not shown yet

    Child<FallingPaper> NAMED(paper);
    Children<CommonUnitAnimator> NAMED(figures, 6);  // of the player's best, who celebrate
    Children<Label> NAMED(stepLabels, 6);            // of the steps on which they stand
    Child<Label> NAMED(titleLabel);
    Child<Label> NAMED(levelLabel);
    Child<Label> NAMED(levelNumLabel);
    Child<Label> NAMED(staminaLabel);
    Child<Label> NAMED(staminaTextLabel);
    Child<Label> NAMED(staminaNumLabel);
    Child<Object> NAMED(unitLevel);  // where no new content shows
    Child<Label> NAMED(unitLevelNumLabel, Inside(unitLevel));
    Child<Object> NAMED(content);
    Child<Picture> NAMED(contentPicture, Inside(content));
    Child<Sprite> NAMED(openSprite, Inside(content));
    Child<Label> NAMED(openLabel, Inside(openSprite));
    Child<Label> NAMED(contentNameLabel, Inside(content));
    Child<Label> NAMED(contentTextLabel, Inside(content));
    Click NAMED(okButton, &PopupPlayerLevelUp::ClickOk);
    Child<Label> NAMED(okLabel, Inside(okButton));
};

}  // namespace vyr
