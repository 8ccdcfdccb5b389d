// A member with what he has earned, and what the player may do with him: leave himself, or change the role of
// others and remove them.
#pragma once
#include <functional>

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

class LobbyClanWithClanShowTypeMemberListObj : public Component {
  public:
    struct Actions {
        std::function<void()> leave;
        std::function<void(uint32_t playerId)> changeType, kick;
    };
    void Init(Actions actions);
    void Set(const ClanMemberInstance& member);

  private:
    void ClickLeftBtn() { _actions.leave(); }
    void ClickChangeMemberTypeBtn() { _actions.changeType(_playerId); }
    void ClickKickBtn() { _actions.kick(_playerId); }

    uint32_t _playerId = 0;
    Actions _actions;
    Ref<CommonLeaderIcon> _leaderIcon;

    Beside<Sprite> NAMED(_ground);
    Child<Object> NAMED(leaderIconObj);
    Child<Label> NAMED(nameLabel);
    Child<ClanTag> NAMED(memberTypeTag);
    Child<Object> NAMED(dateObj);
    Child<Label> NAMED(dateLabel, Inside(dateObj));
    Child<Label> NAMED(weekClanExpLabel);
    Child<Label> NAMED(totalClanExpLabel);
    Click NAMED(leftButton, &LobbyClanWithClanShowTypeMemberListObj::ClickLeftBtn);
    Click NAMED(changeMemberTypeButton, &LobbyClanWithClanShowTypeMemberListObj::ClickChangeMemberTypeBtn);
    Click NAMED(kickButton, &LobbyClanWithClanShowTypeMemberListObj::ClickKickBtn);
};

}  // namespace vyr
