// The cups to choose from. Each needs a victory in the one before it.
#pragma once
#include <functional>

#include "ui/Rows.h"

namespace engine {
class Label;
class ScrollView;
class Sprite;
}  // namespace engine

namespace vyr {

class LobbyGameTournamentLevelObj;
class LobbyGameTournamentManager;
class TournamentInfo;

// The manager calls Show each time this panel comes up, which fills the cards anew and so judges
// again which cups are open.
class LobbyGameTournamentLevel : public Component {
  public:
    // Needed before the first tap that starts or continues a tournament, as both end in a call to
    // the manager.
    void Init(LobbyGameTournamentManager* manager) { _manager = manager; }
    void Show();
    void Hide() { Off(); }

  private:
    // Comes from open cards only. It still checks the player's level and the day's try, which a
    // card doesn't show.
    void ClickObj(const TournamentInfo& info);
    void AskToStart(const TournamentInfo& info);
    void ResetTournament(int32_t classId);
    void ResultTournamentReset();
    void ShowMatch();

    Ref<LobbyGameTournamentManager> _manager;
    Rows<LobbyGameTournamentLevelObj> _objList;

    Child<ScrollView> NAMED(levelView);
    Child<Grid> NAMED(levelRow, Inside(levelView));
    Template<LobbyGameTournamentLevelObj> NAMED(levelPattern, Inside(levelRow));
    Child<Label> NAMED(challengeCountLabel);
};

class LobbyGameTournamentLevelObj : public Component {
  public:
    // Worked out by StateOf in Set; it picks both the text on the card and the answer to a tap.
    CLASS_ENUM(OpenState, int32_t, Open, NeedStageClear, NeedPrevTournamentClear)

    void Set(const TournamentInfo& info, std::function<void(const TournamentInfo&)> clickAction);

  private:
    OpenState StateOf(const TournamentInfo& info) const;
    void ClickSelf();

    // Null until Set, which therefore has to come before ClickSelf can run.
    const TournamentInfo* _info = nullptr;
    std::function<void(const TournamentInfo&)> _clickAction;
    OpenState _state{};

    Click NAMED(cardButton, &LobbyGameTournamentLevelObj::ClickSelf);
    Child<Sprite> NAMED(divisionSprite);
    Child<Sprite> NAMED(lockSprite);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(roundLabel);
    Child<Label> NAMED(lockLabel);
};

}  // namespace vyr
