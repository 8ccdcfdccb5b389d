// What a piece of gear raises, and by how much.
#pragma once
#include "ui/Rows.h"

namespace engine {
class ScrollView;
}

namespace vyr {

class CommonStatObj;

class GearStats : public Component {
  public:
    void Show(int32_t equipmentClassId);

  private:
    Rows<CommonStatObj> _rows;

    Beside<Widget> NAMED(_widget);  // the rows are as wide
    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(statGrid, Inside(scrollView));
    Template<CommonStatObj> NAMED(statPattern, Inside(statGrid));
};

}  // namespace vyr
