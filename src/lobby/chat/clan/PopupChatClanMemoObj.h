// An entry of the clan's board: what a member has written, or a line about who came, left or has another role.
#pragma once
#include "data/records/RecordNames.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class PopupChatMessageObj;

class PopupChatClanMemoObj : public Component {
  public:
    void Set(const ClanMemoInstance& memo);
    void UpdateRegistTime();

  private:
    void SetNormalMemo(const ClanMemoInstance& memo);
    void SetBasicMemo(const ClanMemoInstance& memo);

    Beside<Widget> NAMED(_area);
    Child<PopupChatMessageObj> NAMED(messageObj);
    Child<Object> NAMED(basicObj);
    Child<Label> NAMED(basicLabel, Inside(basicObj));
};

}  // namespace vyr
