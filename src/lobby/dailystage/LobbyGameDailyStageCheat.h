// For developers: plays a match between any two schools that meet on some day, without the server.
#pragma once
#include "data/records/StageInstances.h"
#include "engine/Component.h"

namespace engine {
class TextInput;
}

namespace vyr {
using namespace engine;

class LobbyGameDailyStageSelectTeam;

class LobbyGameDailyStageCheat : public Component {
  public:
    void Init(LobbyGameDailyStageSelectTeam* selectTeam);

  private:
    void ClickCheatListBtn();
    void ClickSetSchoolBtn(int team);
    void StartCheatBattle(int32_t selectSchoolId, DailyStageInstance::BattlePower overall);
    int GetDailyStageMatchIndex() const;  // of the two schools; -1: they never meet

    Ref<LobbyGameDailyStageSelectTeam> _selectTeam;
    std::array<int32_t, 2> _schoolIds{};
    int _normalIdx = 0;  // of the real pair of today

    Click NAMED(cheatShowBtn, &LobbyGameDailyStageCheat::ClickCheatListBtn);
    Child<Object> NAMED(cheatGroup, StartsOff);
    Children<TextInput> NAMED(schoolInputs, 2, Inside(cheatGroup));
    Clicks NAMED(setSchoolButtons, 2, &LobbyGameDailyStageCheat::ClickSetSchoolBtn, Inside(cheatGroup));
};

}  // namespace vyr
