// Who speaks: the player's leader in a small frame, with the team's level.
#pragma once
#include <cstdint>
#include <functional>

#include "data/records/RecordNames.h"
#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class CommonLeaderIcon;

class ChatSpeaker : public Component {
  public:
    void SetClickAction(std::function<void()> action);
    // Ids that no table has give the usual picture; level 0 is not known.
    void Set(int32_t leaderUnitClassId, int32_t outlineClassId, int32_t level);
    void Set(const ClanMemberInstance* member);  // none: who has left

  private:
    CommonLeaderIcon& Icon();

    Ref<CommonLeaderIcon> _icon;
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(levelLabel);
};

// Of what a player wears: 0 when that has run out.
int32_t GetWornClassId(const std::shared_ptr<PlayerTitleItemInstance>& item);

}  // namespace vyr
