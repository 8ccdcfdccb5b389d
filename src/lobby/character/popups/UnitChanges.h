// Every value of a player that rises by something, before and after it.
//
//   changes->Show(*unit, after);
#pragma once
#include "ui/Rows.h"

namespace engine {
class Grid;
class ScrollView;
}  // namespace engine

namespace vyr {

class CommonStatObj3;
class UnitInstance;

class UnitChanges : public Component {
  public:
    void Show(const UnitInstance& before, const UnitInstance& after);

  private:
    Rows<CommonStatObj3> _rows;

    Beside<Widget> NAMED(_widget);  // the rows are as wide
    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(statGrid, Inside(scrollView));
    Template<CommonStatObj3> NAMED(statPattern, Inside(statGrid));
};

}  // namespace vyr
