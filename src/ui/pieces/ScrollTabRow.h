// A row of more tabs than there is room for: a finger moves it, and the chosen tab comes into its middle.
//
//   Child<ScrollTabRow> NAMED(tabs);                    // all else as in TabRow.h
//
//   <tabs left="24" right="24" top="12"/>               or, down the side of a screen:
//   <tabs direction="Vertical" flow="Column" left="24" top="24" bottom="24" width="260"/>
#pragma once
#include "ui/pieces/TabRow.h"

namespace engine {
class ScrollView;
}

namespace vyr {

class ScrollTabRow : public TabRow {
  public:
    void Select(int index) override;

  private:
    Beside<ScrollView> NAMED(_view);
};

}  // namespace vyr
