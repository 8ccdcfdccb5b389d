// An event for some days, with missions on each of them and a reward for all.
#pragma once
#include "lobby/quest/DayQuestScreen.h"

namespace engine {
class Picture;
}

namespace vyr {

class CommonItemIcon;
class Countdown;
class QuestMissionEventInfo;
struct Gains;
struct QuestMissionEventScheduleInstance;

// Unlike the guide missions it offers no choice: the first reward of the table is the one shown.
class LobbyQuestMissionEventManager : public DayQuestScreen {
  public:
    SceneType Type() const override { return SceneType::LobbyQuestMissionEvent; }
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "MISSION EVENT"; }
    HelpType GetHelpType() const override { return HelpType::QuestMissionEvent; }
    void InitDetail() override;

  protected:
    const Days& GetDays() const override;
    int32_t DayProgress() const override;
    bool IsFinished() const override;
    Quest FindQuest(int32_t classId) const override;
    // The id of the schedule, not the index of the event in the table; 0 when no event runs. The
    // base class passes it on when a mission's reward is taken.
    uint32_t EventId() const override;
    void ShowFinalReward() override;
    void TakeFinalReward() override;
    LanguageKey FinalRewardLock() const override;

  private:
    void ResultFinish(const Gains& gains);
    // Called by leftTime when the event's time is over.
    void End();

    std::shared_ptr<QuestMissionEventScheduleInstance> _schedule;  // none: no event runs
    // Null until InitDetail, so GetDays must not be called earlier. It points into the table or to
    // a shared empty entry and is not owned here.
    const QuestMissionEventInfo* _info = nullptr;
    // Built in InitDetail inside rewardIconObj; ShowFinalReward needs it.
    Ref<CommonItemIcon> _icon;

    Child<Picture> NAMED(posterTexture, Inside(rootObj));
    Child<Object> NAMED(rewardIconObj, Inside(rootObj));
    Child<Label> NAMED(rewardLabel, Inside(rootObj));
    Child<Label> NAMED(eventLabel, Inside(rootObj));
    Child<Countdown> NAMED(leftTime, Inside(rootObj));
};

}  // namespace vyr
