// A clan that can be joined, in a list: what it says of itself, and a way to its members and into it.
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

class ClanMark;
class ClanTag;
enum class LanguageKey : int32_t;

class LobbyClanClanInfoObj : public Component {
  public:
    using Action = std::function<void(uint32_t clanId)>;

    void Init(Action showInfo, Action join);
    void Set(const ClanInstance& clan, LanguageKey joinText, bool canJoin);

  private:
    void ClickInfoDetailBtn() { _showInfo(_clanId); }
    void ClickJoinBtn() { _join(_clanId); }

    uint32_t _clanId = 0;
    Action _showInfo, _join;

    Child<ClanMark> NAMED(clanMark);
    Child<Label> NAMED(clanNameLabel);
    Child<ClanTag> NAMED(clanStateTag);
    Child<Label> NAMED(clanDescriptionLabel);
    Child<Label> NAMED(clanMemberCountLabel);
    Child<Label> NAMED(clanNeedLevelLabel);
    Click NAMED(clanInfoDetailButton, &LobbyClanClanInfoObj::ClickInfoDetailBtn);
    Click NAMED(clanJoinButton, &LobbyClanClanInfoObj::ClickJoinBtn);
    Child<Label> NAMED(clanJoinBtnLabel, Inside(clanJoinButton));
};

}  // namespace vyr
