// The other stores, and the way to them: that of each mode has a money of its own.
#pragma once
#include <functional>

#include "data/enums/GameEnums.h"
#include "data/enums/ListOrderTypes.h"
#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class PopupStoreMoveObj : public Component {
  public:
    void Init(std::function<void(ModeStoreType)> clickAction) { _clickAction = std::move(clickAction); }
    void Set(ModeStoreType type);

  private:
    void ClickGoBtn();

    ModeStoreType _type{};
    std::function<void(ModeStoreType)> _clickAction;

    Click NAMED(goButton, &PopupStoreMoveObj::ClickGoBtn);
    Child<Sprite> NAMED(signSprite, Inside(goButton));  // of its money
    Child<Label> NAMED(titleLabel, Inside(goButton));
    Child<Label> NAMED(textLabel, Inside(goButton));
    Child<Object> NAMED(lockObj);
};

class PopupStoreMove : public PopupBase {
  public:
    using Values = ModeStoreType;  // the store where the player is; None: the main one
    void SetDetail(const Values& current);

  private:
    void ClickStoreGoBtn(ModeStoreType type);

    Rows<PopupStoreMoveObj> _objs;

    Child<Object> NAMED(storeGrid);
    Template<PopupStoreMoveObj> NAMED(storePattern, Inside(storeGrid));
    Click NAMED(closeButton, &PopupStoreMove::Close);
};

}  // namespace vyr
