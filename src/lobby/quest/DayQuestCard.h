// A mission of a day, as a card with its reward.
#pragma once
#include "data/tables/GuideQuestInfo.h"
#include "lobby/quest/QuestRow.h"

namespace vyr {

class CommonEffect;

class DayQuestCard : public Component {
  public:
    using Quest = QuestRow::Quest;

    void Init(std::function<void(DayQuestCard&)> clicked);
    // Without a quest its day is not open yet, or it has not begun.
    void Set(const GuideQuestInfo::QuestData& data, const Quest& quest, bool isDayOpen);
    const Quest& GetQuest() const { return _quest; }
    int32_t QuestClassId() const { return _classId; }

  private:
    void ShowRewards(const std::vector<RewardGoodFixed>& rewards);
    void PlayReady();
    void ClickButton();
    void ClickHelp();

    Quest _quest;
    int32_t _classId = 0;
    Array<int32_t> _helpPictures;
    std::function<void(DayQuestCard&)> _clicked;
    std::vector<Ref<CommonItemIcon>> _icons;
    Ref<CommonEffect> _readyEffect;

    Child<Sprite> NAMED(readySprite, StartsOff);
    Child<Label> NAMED(titleLabel);
    Children<Object> NAMED(iconObjs, 2);
    Children<Label> NAMED(countLabels, 2);
    Child<Label> NAMED(progressLabel);
    Child<Sprite> NAMED(coverSprite, StartsOff);
    Child<Label> NAMED(lockLabel, StartsOff);  // the level that opens it
    Click NAMED(takeButton, &DayQuestCard::ClickButton);
    Click NAMED(goButton, &DayQuestCard::ClickButton);
    Click NAMED(closedButton, &DayQuestCard::ClickButton,
                StartsOff);  // its day has not come yet, or what it leads to is closed
    Child<Label> NAMED(stateLabel, StartsOff);
    Click NAMED(helpButton, &DayQuestCard::ClickHelp);
};

}  // namespace vyr
