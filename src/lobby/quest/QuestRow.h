// A mission in a list: what is to be done, how far it is, what it brings, and the way there.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonItemIcon;
struct QuestInstance;
struct RewardGoodFixed;

class QuestRow : public Component {
  public:
    using Quest = std::shared_ptr<QuestInstance>;

    void Init(std::function<void(const Quest&)> take, std::function<void()> back);  // back from the way there
    void Set(const Quest& quest);
    glm::vec3 RewardPosition() const { return iconObjs[0].Position(); }  // in the world
    // What can be taken first, then what can be played, what is locked, and what is done.
    static void Sort(std::vector<Quest>& quests);

  protected:
    virtual void ShowRewards(const std::vector<RewardGoodFixed>& rewards);

  private:
    void ClickButton();
    void ShowState(bool isLocked);

    Quest _quest;
    std::function<void(const Quest&)> _take;
    std::function<void()> _back;
    std::vector<Ref<CommonItemIcon>> _icons;

    Child<Sprite> NAMED(categorySprite);
    Child<Label> NAMED(categoryLabel);
    Child<Label> NAMED(titleLabel);
    Child<ProgressBar> NAMED(progress);
    Child<Label> NAMED(progressLabel);
    Children<Object> NAMED(iconObjs, 3);
    Click NAMED(takeButton, &QuestRow::ClickButton);
    Click NAMED(goButton, &QuestRow::ClickButton);
    Child<Sprite> NAMED(coverSprite, StartsOff);
    Child<Label> NAMED(stateLabel, StartsOff);  // done, or what is missing
};

}  // namespace vyr
