// Which reward waits at the end of the guide's missions. Whoever closes it without a choice gets the one that
// is marked.
#pragma once
#include "engine/widgets/Grid.h"
#include "ui/pieces/PickButton.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class ScrollView;
}

namespace vyr {

class CommonUnitAnimatorIcon;

struct GuideRewardCard : PickButton {
    Child<CommonUnitAnimatorIcon> NAMED(figure);
    Child<Label> NAMED(factsLabel);
};

class PopupGuideQuestRewardSelect : public PopupBase {
  public:
    struct Values {
        std::function<void()> closed;  // only the first time that it was shown
        std::function<void()> changed;
    };
    void SetDetail(const Values& values) { _values = values; }
    void InitDetail() override;
    void ShowDetail() override;
    void CloseDetail() override;

  private:
    void Mark(int index);
    void RequestChange();
    void ResultChange();
    void ClickInfo();
    void ClickChoose();

    Values _values;
    int _marked = 0;
    bool _isFirstChoice = false;  // which leads to the missions
    std::vector<Ref<GuideRewardCard>> _cards;

    Child<Label> NAMED(infoLabel);
    Child<ScrollView> NAMED(cardView);
    Child<Grid> NAMED(cardRow, Inside(cardView));
    Template<GuideRewardCard> NAMED(cardPattern, Inside(cardRow));
    Click NAMED(infoButton, &PopupGuideQuestRewardSelect::ClickInfo);
    Click NAMED(chooseButton, &PopupGuideQuestRewardSelect::ClickChoose);
    Child<Label> NAMED(chooseLabel, Inside(chooseButton));
    Click NAMED(closeButton, &PopupGuideQuestRewardSelect::Close);
};

}  // namespace vyr
