// Chooses which entries a list shows: a column for each kind of filter, with all its values. Values of one
// column are alternatives, and an empty column lets everything pass.
//
//   _filters->Set(CharacterFilterType::School, {});                  // the columns, in their order
//   PopupManager::Show<PopupCharacterFilter>({.filters = _filters, .refresh = …});
//
// The filters change when they are applied, then `refresh` runs. Closed in another way, all stays as it was.
#pragma once
#include <functional>
#include <memory>

#include "client/rules/UnitOrder.h"
#include "ui/Rows.h"
#include "ui/pieces/PickButton.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Grid;
class ScrollView;
}  // namespace engine

namespace vyr {

class PopupCharacterFilterGroupObj;

class PopupCharacterFilter : public PopupBase {
  public:
    struct Values {
        std::shared_ptr<UnitOrder::Filters> filters;
        std::function<void()> refresh;
        std::string title;  // empty: the usual one
    };
    void SetDetail(const Values& values);
    void CloseDetail() override;

  private:
    void ClickOkBtn();

    Values _values;
    std::shared_ptr<UnitOrder::Filters> _chosen;  // a copy, until it is applied
    bool _isApplied = false;
    Rows<PopupCharacterFilterGroupObj> _groups;

    Child<Label> NAMED(titleLabel);
    Click NAMED(closeButton, &PopupCharacterFilter::Close);
    Child<Object> NAMED(groupRow);
    Template<PopupCharacterFilterGroupObj> NAMED(groupPattern, Inside(groupRow));
    Click NAMED(okButton, &PopupCharacterFilter::ClickOkBtn);
};

// A value, or "all".
class PopupCharacterFilterObj : public PickButton {
  public:
    void SetOn(bool isOn);

    Child<Sprite> NAMED(checkSprite, StartsOff);
};

class PopupCharacterFilterGroupObj : public Component {
  public:
    void Set(std::shared_ptr<UnitOrder::Filters> filters, CharacterFilterType type);

  private:
    void ClickFilter(int index);
    void RefreshFilter();

    std::shared_ptr<UnitOrder::Filters> _filters;
    CharacterFilterType _type{};
    std::vector<int32_t> _filterValues;  // by their buttons, after "all"
    Rows<PopupCharacterFilterObj> _objs;

    Child<Label> NAMED(titleLabel);
    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(filterGrid, Inside(scrollView));
    Template<PopupCharacterFilterObj> NAMED(filterPattern, Inside(filterGrid));
};

}  // namespace vyr
