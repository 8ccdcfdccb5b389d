// A face key of an animation, with the fields that change it.
#pragma once
#include <functional>

#include "engine/Component.h"

namespace engine {
class Label;
class TextInput;
}  // namespace engine

namespace vyr {
using namespace engine;

// A forward declaration is enough here, as Set takes the key by reference only.
struct EyeData;

// Has no EyeData among its fields, only an index and two callbacks. The index is the first
// argument of both callbacks, so that their receiver can tell which key is meant.
class VyrUnitFaceAniInfoObj : public Component {
  public:
    using ChangeAction = std::function<void(int index, float time, int32_t faceId)>;
    using DeleteAction = std::function<void(int index)>;

    void Set(int index, const EyeData& key, ChangeAction changeAction, DeleteAction deleteAction);

  private:
    void ClickChange();
    void ClickDelete();
    void EmptyInputs();

    Child<Label> NAMED(indexText);
    Child<Label> NAMED(faceAniTimeText);
    Child<Label> NAMED(faceAniIdText);
    // A time and a face id are what a ChangeAction takes besides the index.
    Child<TextInput> NAMED(changeTimeInput);
    Child<TextInput> NAMED(changeFaceIdInput);
    Click NAMED(changeButton, &VyrUnitFaceAniInfoObj::ClickChange);
    Click NAMED(deleteButton, &VyrUnitFaceAniInfoObj::ClickDelete);
    int _index = 0;
    ChangeAction _changeAction;
    DeleteAction _deleteAction;
};

}  // namespace vyr
