// The button for substitutions, with how many are left.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class BattleManager;

class BattleMemberChange : public Component {
  public:
    void Init(BattleManager& manager);
    void Show();  // not for those who watch, nor where it makes no sense
    void Hide() { Off(); }
    void SetMyChangeUnitCount(int32_t changeUnitCount, int32_t changeLiberoCount);  // so far
    void MemberChangeAbleCheck(bool isFullAuto);

  private:
    void ClickMemberChange();

    Click NAMED(changeButton, &BattleMemberChange::ClickMemberChange);
    Child<Label> NAMED(countLabel, Inside(changeButton));
    Ref<BattleManager> _manager;
    int32_t _changeUnitCount = 0, _changeLiberoCount = 0;
    bool _canChange = false;
};

}  // namespace vyr
