// The other matches of the day, or those of the day before until the bets begin.
#pragma once
#include <memory>
#include <vector>

#include "data/records/OnAirInstances.h"
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class LobbyOnAirManager;
class RowList;

class LobbyOnAirGameList : public Component {
  public:
    void Init(LobbyOnAirManager* manager);
    void Refresh();
    void TimeCheck();

  private:
    std::vector<std::shared_ptr<const OnAirGameResult>> _prevGameResultList;  // or …
    std::vector<std::shared_ptr<const OnAirGameLeagueInstance>> _gameList;

    Child<RowList> NAMED(gameRows);
};

}  // namespace vyr
