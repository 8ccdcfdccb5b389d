// The tournament: the player chooses a cup, one a day, and then plays its rounds one by one.
#pragma once
#include "lobby/shell/LobbyScene.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class Countdown;
class LobbyGameTournamentLevel;
class LobbyGameTournamentMatch;

// Owns both panels and is handed to each through Init, so that they can ask it to switch. They
// don't call each other.
class LobbyGameTournamentManager : public LobbyScene {
  public:
    // Which panel to show. It isn't stored: the panel that is on is the state.
    CLASS_ENUM(State, int32_t, SelectLevel, Match)

    SceneType Type() const override { return SceneType::LobbyGameTournament; }
    ShowLobbyContainerType ShowLobbyMenuType() const override { return ShowLobbyContainerType::None; }
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "TOURNAMENT"; }
    HelpType GetHelpType() const override { return HelpType::Tournament; }
    bool HasGround() const override { return true; }
    void InitDetail() override;
    void BackDetail() override;
    void TimeLineEndAction() override;

    // Also sets the ground and the title. Asking for Match without a tournament shows the cups.
    void UpdateState(State state);
    // To be called again whenever MatchDate may have changed or a day has passed: the countdown
    // and the look of the reset button both hang on it.
    void StartRemainTimeCheck();
    void StartTournamentEffect();  // a new tournament has begun
    // Static, as it needs only the player's data; both panels write it on their own label.
    static std::string ChallengeCountText();

  private:
    Routine CoTournamentEffect();
    void ClickStoreBtn();

    Child<Sprite> NAMED(groundSprite, Inside(rootObj));
    Child<Object> NAMED(titleObj, Inside(rootObj));
    Child<Label> NAMED(titleLabel, Inside(titleObj));
    Child<Countdown> NAMED(resetRemainTimeLabel, Inside(titleObj));
    Click NAMED(storeButton, &LobbyGameTournamentManager::ClickStoreBtn, Inside(rootObj));
    Child<LobbyGameTournamentLevel> NAMED(selectLevel, Inside(rootObj));
    Child<LobbyGameTournamentMatch> NAMED(match, Inside(rootObj));
};

}  // namespace vyr
