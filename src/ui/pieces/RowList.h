// A list of any length that says so when it is empty.
//
//   Child<RowList> NAMED(mailList);
//   mailList->dragPanel->Init<MailRow>(nullptr, [this](int index, MailRow& row) { row.Set(_mails[index]); });
//   mailList->SetCount(_mails.Count(), true);
//
// Its line is set in the layout: <mailList><emptyLabel key="NoMail"/></mailList>.
#pragma once
#include "core/client/QzDragPanel.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class RowList : public Component {
  public:
    void SetCount(int count, bool refreshPosition);

    Child<Sprite> NAMED(emptySprite);
    Child<Label> NAMED(emptyLabel);
    Child<QzDragPanel> NAMED(dragPanel);
};

}  // namespace vyr
