// Lets a finger pull the bar that a long list draws beside itself. It covers the bar.
//
//   Child<ListScrollBar> NAMED(scrollBarCollider);
//   scrollBarCollider->Init(*list->dragPanel);
#pragma once
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class QzDragPanel;

class ListScrollBar : public Component {
  public:
    void Init(QzDragPanel& list);

  private:
    void Follow();

    Ref<QzDragPanel> _list;

    Beside<TouchBox> NAMED(_touches);
};

}  // namespace vyr
