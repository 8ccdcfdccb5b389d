// A player in a ranking or among opponents: rank, face, name, strength and points. His face opens his profile.
//
//   struct PopupPvPSeasonRankingObj : RankedPlayerObj {};  // each list has a layout of its own
//   row.Set(*player, RankContentType::Pvp);
//   mine->Set(RankedPlayerObj::Me(BattleType::Pvp), RankContentType::Pvp);
#pragma once
#include "data/enums/GameEnums.h"
#include "data/records/RankInstances.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonLeaderIcon;

class RankedPlayerObj : public Component {
  public:
    // The player himself, with the squad that he last had in such matches.
    static PlayerPvpTargetInstance Me(BattleType type);

    void Set(const PlayerPvpTargetInstance& player, RankContentType content);
    void SetPoint(const std::string& picture, std::string_view text);  // something else in its place

    void OnWake() override;

  private:
    std::string RankText(int32_t ranking) const;

    bool hasWords = Authored("hasWords", false);      // "Rank 3", not "3"
    bool hasProfile = Authored("hasProfile", true);
    bool hasMedal = Authored("hasMedal", true);
    uint32_t _playerId = 0;
    bool _isBot = false;
    Ref<CommonLeaderIcon> _leaderIcon;

    Beside<Sprite> NAMED(_ground);
    Child<Sprite> NAMED(medalSprite, StartsOff);
    Child<Label> NAMED(rankingLabel);
    Child<Widget> NAMED(leaderIconObj);
    Child<Label> NAMED(levelLabel);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(atkLabel);
    Child<Label> NAMED(defLabel);
    Child<Sprite> NAMED(pointSprite);
    Child<Label> NAMED(pointLabel);
};

}  // namespace vyr
