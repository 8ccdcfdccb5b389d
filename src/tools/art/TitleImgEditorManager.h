// A tool that shows a picture of the title as the title does: ./play --scene "title image"
#pragma once
#include "engine/Component.h"

namespace engine {
class Sprite;
class TextInput;
}  // namespace engine

namespace vyr {
using namespace engine;

class InterfaceCamera;

class TitleImgEditorManager : public Component {
  public:
    void OnReady() override;

  private:
    void ClickShow();

    Child<InterfaceCamera> NAMED(uiCamera);
    Child<Object> NAMED(rootObj);
    Child<Sprite> NAMED(titleImgObj, Inside(rootObj), StartsOff);
    Child<TextInput> NAMED(idInput, Inside(rootObj));
    Click NAMED(showButton, &TitleImgEditorManager::ClickShow, Inside(rootObj));
};

}  // namespace vyr
