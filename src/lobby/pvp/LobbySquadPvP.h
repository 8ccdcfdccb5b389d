// Matches against stored squads, on the squad screen: first the view of the season with its opponents, then the
// own squad, from which the match starts. The squad that defends is formed from the header.
#pragma once
#include "data/enums/GameEnums.h"
#include "data/enums/ResultCode.h"
#include "lobby/squad/SquadPanel.h"

namespace engine {
class Sprite;
}

namespace vyr {

class LobbySquadPvPInfo;
struct ResponsePvpMatchStart;

class LobbySquadPvP : public SquadPanel {
  public:
    void Begin() override;

  private:
    void ShowInfo();
    void ShowAtkDeck();
    void ClickDefBtn();
    void ShowDefDeck();
    void SaveDefDeck();
    void BackToAtkDeck();

    void GameStart();
    void ResultPvpMatchStart(const ResponsePvpMatchStart& answer);

    bool hasRoomBesideSquad = Authored("hasRoomBesideSquad", true);  // for its button, in the header
    bool _isSettingPvpDefDeck = false;

    Click NAMED(defDeckButton, &LobbySquadPvP::ClickDefBtn);
    Child<LobbySquadPvPInfo> NAMED(info);
};

}  // namespace vyr
