// Chooses the school for which a squad plays.
//
//   PopupManager::Show<PopupDeckSchoolSelect>({.deck = deck, .changed = Bound(this, &Page::Refresh)});
#pragma once
#include <memory>

#include "data/records/RecordNames.h"
#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Picture;
class ScrollView;
}  // namespace engine

namespace vyr {

class PopupDeckSchoolSelectObj;
class SchoolInfo;

class PopupDeckSchoolSelect : public PopupBase {
  public:
    struct Values {
        // Shared with the caller, who sees the new school in it as soon as the change is
        // confirmed. It must be set, for SetDetail reads its school at once.
        std::shared_ptr<DeckInstance> deck;
        // May be empty. It runs at closing, and only after a confirmed change.
        std::function<void()> changed;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void CloseDetail() override;

  private:
    void ClickObj(int32_t schoolClassId);
    void ClickChangeBtn();
    void ChangeSchool();

    Values _values;
    // The marked school, which the deck does not have until ChangeSchool runs.
    int32_t _selectSchoolClassId = 0;
    // Tells a closing after a confirmed change from one by the close button.
    bool _isChanged = false;
    Rows<PopupDeckSchoolSelectObj> _objs;

    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(grid, Inside(scrollView));
    Template<PopupDeckSchoolSelectObj> NAMED(objPattern, Inside(grid));
    Click NAMED(changeButton, &PopupDeckSchoolSelect::ClickChangeBtn);
    Click NAMED(closeButton, &PopupDeckSchoolSelect::Close);
};

// Keeps only the id of its school, not the SchoolInfo, and leaves its mark to the popup: a tap
// reports the id, and the popup then calls SetSelect on every card.
class PopupDeckSchoolSelectObj : public Component {
  public:
    void Init(const SchoolInfo& info, std::function<void(int32_t schoolClassId)> clickAction);
    int32_t SchoolClassId() const { return _schoolClassId; }
    void SetSelect(bool isSelected);

    void OnWake() override;

  private:
    int32_t _schoolClassId = 0;
    std::function<void(int32_t)> _clickAction;

    Beside<TouchBox> NAMED(_touches);
    Child<Picture> NAMED(schoolTexture);
    Child<Label> NAMED(nameLabel);
    Child<Sprite> NAMED(selectSprite, StartsOff);
    Child<Sprite> NAMED(checkSprite, StartsOff);
};

}  // namespace vyr
