// All topics of the help that the player may see. The list comes back when the chosen page closes.
#pragma once
#include "data/enums/HelpType.h"
#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Grid;
class Label;
class ScrollView;
}  // namespace engine

namespace vyr {

class PopupHelpListObj;

class PopupHelpList : public PopupBase {
  public:
    void InitDetail() override;
    void ShowDetail() override;
    void AfterCloseDetail() override;
    void ClickObj(HelpType type, int32_t id);

  private:
    HelpType _currentHelpType{};
    int32_t _currentHelpId = 0;
    Rows<PopupHelpListObj> _rows;

    Child<Label> NAMED(titleLabel);
    Click NAMED(closeButton, &PopupHelpList::Close);
    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(objGrid, Inside(scrollView));
    Template<PopupHelpListObj> NAMED(objPref, Inside(objGrid));
};

class PopupHelpListObj : public Component {
  public:
    void Set(PopupHelpList* list, int index, HelpType type);

  private:
    void ClickSelf();

    Ref<PopupHelpList> _list;
    HelpType _helpType{};
    int32_t _helpId = 0;

    Click NAMED(button, &PopupHelpListObj::ClickSelf);
    Child<Label> NAMED(numLabel, Inside(button));
    Child<Label> NAMED(nameLabel, Inside(button));
};

}  // namespace vyr
