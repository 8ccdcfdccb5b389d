// All members of the clan, the player himself first. Leaders change roles here and remove members.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "data/enums/ResultCode.h"
#include "data/records/RecordNames.h"
#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class LobbyClanManager;
class RowList;
enum class LanguageKey : int32_t;

class LobbyClanWithClanShowTypeMemberList : public Component {
  public:
    void Init(LobbyClanManager& manager);
    void Show();

  private:
    void Refresh();
    void ClickLeftBtn();
    void Leave();
    void ClickChangeMemberTypeBtn(uint32_t playerId);
    void ClickKickBtn(uint32_t playerId);
    void Kick(uint32_t playerId);
    void ErrorAction(ResultCode code);

    Ref<LobbyClanManager> _manager;
    std::vector<std::shared_ptr<ClanMemberInstance>> _members;

    Child<Label> NAMED(countLabel);
    Child<RowList> NAMED(memberRows);
};

}  // namespace vyr
