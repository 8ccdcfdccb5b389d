// A member in a list: the player with level and role, when he was last here, and what he earned this week.
#pragma once
#include <memory>
#include <vector>

#include "data/records/RecordNames.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class ClanTag;
class CommonLeaderIcon;

class LobbyClanMemberInfoObj : public Component {
  public:
    using Member = std::shared_ptr<ClanMemberInstance>;
    // By their role, then by what they earned this week and in all.
    static std::vector<Member> Sort(std::vector<Member> members);

    void Init(bool showLastLoginTimeLabel);
    void Set(const ClanMemberInstance& member);

  private:
    void ClickThumbnail();

    uint32_t _playerId = 0;
    bool _showLastLoginTimeLabel = false;
    Ref<CommonLeaderIcon> _leaderIcon;

    Beside<Sprite> NAMED(_ground);
    Child<Object> NAMED(leaderIconObj);
    Child<Label> NAMED(memberLevelLabel);
    Child<Label> NAMED(memberNameLabel);
    Child<ClanTag> NAMED(memberTypeTag);
    Child<Object> NAMED(lastLoginTimeObj);
    Child<Label> NAMED(lastLoginTimeLabel, Inside(lastLoginTimeObj));
    Child<Label> NAMED(weeklyPointLabel);
};

}  // namespace vyr
