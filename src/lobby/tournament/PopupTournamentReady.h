// Before a match of the tournament: the round, the opponents, what a win brings, and whether there is a match
// left today.
#pragma once
#include <memory>

#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {

class CommonItemIcon;
class MatchTeams;
class TournamentInfo;
class TournamentInstance;

class PopupTournamentReady : public PopupBase {
  public:
    struct Values {
        std::function<void()> backRefresh;  // back from the squad screen
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void ShowDetail() override;

  private:
    void ShowOpponent(const TournamentInstance& tournament);
    void ShowSquad();
    void ShowRewards(const TournamentInfo& info, int32_t round);
    void ClickStartBtn();
    void BackRefreshAction();

    Values _values;

    Child<Picture> NAMED(bgTexture);
    Child<Label> NAMED(levelLabel);
    Child<Label> NAMED(roundLabel);
    Child<Label> NAMED(remainCountLabel);
    Child<MatchTeams> NAMED(teams);
    Children<CommonItemIcon> NAMED(rewardIcons, 12);
    Click NAMED(closeButton, &PopupTournamentReady::Close);
    Click NAMED(cancelButton, &PopupTournamentReady::Close);
    Click NAMED(startButton, &PopupTournamentReady::ClickStartBtn);
};

}  // namespace vyr
