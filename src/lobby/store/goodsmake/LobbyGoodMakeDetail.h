// One recipe: at the left what it makes, at the right what that takes, materials or players.
#pragma once
#include <functional>
#include <memory>

#include "data/enums/GameEnums.h"
#include "data/records/RecordNames.h"
#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class Countdown;
class GoodsMakeInfo;
class LobbyGoodMakeDetailType;
class LobbyGoodMakeDetailTypeCoach;
class LobbyGoodMakeDetailTypeEquipment;
class LobbyGoodMakeDetailTypeNormal;
class LobbyGoodMakeDetailTypeSkill;
class LobbyGoodMakeDetailTypeUnit;
class LobbyGoodMakeMaterial;
class LobbyGoodMakeOverall;
enum class LanguageKey : int32_t;

class LobbyGoodMakeDetail : public Component {
  public:
    void Init(std::function<void()> ended);  // its time is over, and the player knows
    void Set(std::shared_ptr<GoodsMakeScheduleInstance> schedule);
    void Show();

    // ---- for the two kinds of recipes ----
    const GoodsMakeScheduleInstance& CurrentSchedule() const { return *_currentSchedule; }
    const GoodsMakeInfo& CurrentInfo() const { return *_currentInfo; }
    bool IsMaxMake() const;  // the player has made it as often as he may
    void RefreshMaxCount();
    void ShowTarget();  // and how much of it the player has
    // Whether it can be made now. If not, the player is told why.
    bool Check(bool hasAll, LanguageKey lack) const;

  private:
    LobbyGoodMakeDetailType& GetDetail(GoodType type) const;
    void ShowEnd();

    std::function<void()> _ended;
    std::shared_ptr<GoodsMakeScheduleInstance> _currentSchedule;
    const GoodsMakeInfo* _currentInfo = nullptr;

    Child<Object> NAMED(detailObj);
    Children<LobbyGoodMakeDetailType> NAMED(
        detailTypes,  // one for each kind of good
        Each<LobbyGoodMakeDetailTypeNormal, LobbyGoodMakeDetailTypeUnit, LobbyGoodMakeDetailTypeSkill,
             LobbyGoodMakeDetailTypeEquipment, LobbyGoodMakeDetailTypeCoach>(),
        Inside(detailObj));
    Child<Label> NAMED(titleLabel);
    Child<Label> NAMED(textLabel);
    Child<Object> NAMED(remainTimeObj);
    Child<Countdown> NAMED(remainTime, Inside(remainTimeObj));
    Child<LobbyGoodMakeMaterial> NAMED(makeMaterial);
    Child<LobbyGoodMakeOverall> NAMED(makeOverall);
};

}  // namespace vyr
