// A player in the ranking of the daily match.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonLeaderIcon;
class PlayerPvpTargetInstance;
class UnitInstance;

class LobbyGameDailyRankingObj : public Component {
  public:
    void Init();
    void Set(const PlayerPvpTargetInstance& player);
    // The player before his first match of the season, with the strongest unit of his squad, if it has any.
    void SetWithoutRank(const UnitInstance* unit, int32_t atkPower);

  private:
    Ref<CommonLeaderIcon> _icon;

    Beside<Sprite> NAMED(_ground);
    Child<Sprite> NAMED(rankingSprite);
    Child<Label> NAMED(rankingLabel);
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(levelLabel);
    Child<Label> NAMED(atkLabel);
    Child<Label> NAMED(pointLabel);
};

}  // namespace vyr
