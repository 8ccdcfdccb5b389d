// Somebody of a team in the daily stage. A tap on one of the player's own shows the way to their details;
// those who are lent are grey and say so.
#pragma once
#include <functional>
#include <memory>

#include "engine/Component.h"
#include "engine/input/TouchBox.h"

namespace vyr {
using namespace engine;

class CoachInstance;
class CommonCoachIcon;
class CommonUnitIcon;
class CommonUnitObj;
class UnitInstance;

class LobbyGameDailyStageSelectTeamMember : public Component {
  public:
    uint64_t Id() const { return _id; }  // 0: lent, or nobody
    void SetSelect(bool isSelected) { detailButton->SetActive(isSelected); }

  protected:
    virtual void ShowDetail() = 0;

    std::function<void(uint64_t id)> _clickAction;
    uint64_t _id = 0;

  private:
    void ClickDetailBtn() { ShowDetail(); }

    Click NAMED(detailButton, &LobbyGameDailyStageSelectTeamMember::ClickDetailBtn, StartsOff);
};

// On the court.
class LobbyGameDailyStageSelectTeamUnitObj : public LobbyGameDailyStageSelectTeamMember {
  public:
    void Init(std::function<void(uint64_t id)> clickAction);
    void Set(std::shared_ptr<const UnitInstance> unit, int32_t schoolId);

  protected:
    void ShowDetail() override;

  private:
    Child<CommonUnitObj> NAMED(unitObj);
    Child<Object> NAMED(rentalObj);
};

// On the bench.
class LobbyGameDailyStageSelectTeamUnitIcon : public LobbyGameDailyStageSelectTeamMember {
  public:
    void Init(std::function<void(uint64_t id)> clickAction);
    void Set(std::shared_ptr<const UnitInstance> unit, int32_t schoolId);

  protected:
    void ShowDetail() override;

  private:
    Child<CommonUnitIcon> NAMED(icon);
};

class LobbyGameDailyStageSelectTeamCoachIcon : public LobbyGameDailyStageSelectTeamMember {
  public:
    void Init(std::function<void(uint64_t id)> clickAction);
    void Set(std::shared_ptr<const CoachInstance> coach, int32_t schoolId);

  protected:
    void ShowDetail() override;

  private:
    Child<CommonCoachIcon> NAMED(icon);
};

}  // namespace vyr
