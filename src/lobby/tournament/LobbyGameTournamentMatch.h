// The tournament that the player is in: its bracket, what each round brings, his squad, and the way to the next
// match.
#pragma once
#include <memory>

#include "data/records/RecordNames.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class Picture;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {

class CommonCoachIcon;
class CommonEffect;
class LobbyGameTournamentManager;
class LobbyGameTournamentMatchRewardObj;
class LobbyGameTournamentWin;
class StepTrack;
class TournamentBracket;
class TournamentInfo;

class LobbyGameTournamentMatch : public Component {
  public:
    void Init(LobbyGameTournamentManager* manager);
    void Show();
    void Hide() { Off(); }
    void Refresh();
    void RefreshProperty();
    void ResetCheck();  // whether another tournament can be chosen
    void ShowWinnerEffect();
    bool CloseWin();  // false: it does not show

  private:
    void ShowSquad(const DeckInstance& deck);
    void ShowGoldenBall(const TournamentInstance& tournament, bool isWon);
    Routine CoPlaySetEffect();
    void ShowRound(const TournamentInstance& tournament, const TournamentInfo& info);
    void ShowRewards(const TournamentInfo& info, int32_t round);
    Routine CoShowWinnerEffect();

    void ClickResetBtn();
    void ClickReadyBtn();
    void ClickSchoolChangeBtn();
    void ClickCoachChangeBtn();
    void ClickTeamChangeBtn();
    void EditDeck();    // a copy, which the server gets when it was changed
    void ChangeDeck();
    void SquadBackRefresh();

    Ref<LobbyGameTournamentManager> _manager;
    std::shared_ptr<DeckInstance> _edited;
    Rows<LobbyGameTournamentMatchRewardObj> _rewardObjList;
    RoutineHandle _coSetEffect, _coWinnerEffect;
    Ref<CommonEffect> _setEffect, _winnerEffect, _winnerLoopEffect;

    Child<Object> NAMED(viewObj);  // hidden behind the show of a victory
    Child<TournamentBracket> NAMED(bracket, Inside(viewObj));
    Child<Sprite> NAMED(tournamentMarkSprite, Inside(viewObj));
    Child<Sprite> NAMED(trophySprite, Inside(viewObj));
    Child<Picture> NAMED(tournamentWinner, Inside(viewObj));  // the school of the champion
    Child<Label> NAMED(currentRoundLabel, Inside(viewObj));
    Child<Sprite> NAMED(setSprite, Inside(viewObj));  // of two matches in a round the first

    Child<Label> NAMED(tournamentPropertyCountLabel, Inside(viewObj));
    Child<Picture> NAMED(schoolTexture, Inside(viewObj));
    Child<Label> NAMED(schoolNameLabel, Inside(viewObj));
    Child<CommonCoachIcon> NAMED(coachIcon, Inside(viewObj));
    Click NAMED(schoolChangeButton, &LobbyGameTournamentMatch::ClickSchoolChangeBtn, Inside(viewObj));
    Click NAMED(coachChangeButton, &LobbyGameTournamentMatch::ClickCoachChangeBtn, Inside(viewObj));
    Click NAMED(teamChangeButton, &LobbyGameTournamentMatch::ClickTeamChangeBtn, Inside(viewObj));

    Child<Object> NAMED(rewardRow, Inside(viewObj));
    Template<LobbyGameTournamentMatchRewardObj> NAMED(rewardPattern, Inside(rewardRow));
    Child<StepTrack> NAMED(rewardSteps, Inside(viewObj));

    Child<Label> NAMED(challengeCountLabel, Inside(viewObj));
    Click NAMED(resetButton, &LobbyGameTournamentMatch::ClickResetBtn, Inside(viewObj));
    Click NAMED(readyButton, &LobbyGameTournamentMatch::ClickReadyBtn, Inside(viewObj));
    Child<LobbyGameTournamentWin> NAMED(win, StartsOff);
};

}  // namespace vyr
