// A study under way: how long it still takes, others who may help, and for the player's own bonuses an end at
// once, for rubies.
#pragma once
#include "lobby/clan/research/ClanBuffKind.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace vyr {

class ClanBuffStep;

class PopupClanBuffStudyingHelp : public PopupBase {
  public:
    struct Values {
        ClanBuffKind kind;
        int32_t classId = 0;
        std::function<void(int32_t classId)> finish, requestHelp;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void ShowDetail() override;

  private:
    Routine CoRefresh();
    void Refresh();
    int32_t NeededRubies() const;
    void ClickFinishLevelUpBtn();
    void FinishLevelUp();
    void ClickRequestHelpBtn();

    Values _values;
    RoutineHandle _coRefresh;

    Child<Label> NAMED(clanBuffNameLabel);
    Child<ClanBuffStep> NAMED(step);
    Child<ProgressBar> NAMED(timeProgress);
    Child<Label> NAMED(remainTimeLabel);
    Child<Object> NAMED(mineObj);
    Child<Label> NAMED(needCountTextLabel, Inside(mineObj));
    Child<Label> NAMED(needCountLabel, Inside(mineObj));
    Child<Label> NAMED(haveCountTextLabel, Inside(mineObj));
    Child<Label> NAMED(haveCountLabel, Inside(mineObj));
    Click NAMED(requestHelpButton, &PopupClanBuffStudyingHelp::ClickRequestHelpBtn);
    Click NAMED(finishLevelUpButton, &PopupClanBuffStudyingHelp::ClickFinishLevelUpBtn);
    Click NAMED(closeButton, &PopupClanBuffStudyingHelp::Close);
};

}  // namespace vyr
