// A tool that lays a unit's large picture over the faint one behind it, and saves how: ./play --scene "unit backdrop"
#pragma once
#include "data/tables/UnitBackInfo.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Material;
class Picture;
}  // namespace engine

namespace vyr {
using namespace engine;

class InterfaceCamera;
class UnitBackEditorController;

class UnitBackEditorManager : public Component {
  public:
    void OnReady() override;
    void OnStep() override;

  private:
    void ClickLoadButton();
    void ClickSaveButton();
    void ClickFitWButton() { Fit(true); }
    void ClickFitHButton() { Fit(false); }
    void Fit(bool keepsWidth);
    void Refresh();

    Child<InterfaceCamera> NAMED(uiCamera);
    Child<Object> NAMED(rootObj);
    Child<Object> NAMED(panel, Inside(rootObj));
    Child<Picture> NAMED(backTexture, Inside(panel));
    Child<Picture> NAMED(frontTexture, Inside(panel));
    Child<UnitBackEditorController> NAMED(controller, Inside(rootObj));
    Click NAMED(loadButton, &UnitBackEditorManager::ClickLoadButton, Inside(rootObj));
    Click NAMED(fitWButton, &UnitBackEditorManager::ClickFitWButton, Inside(rootObj));
    Click NAMED(fitHButton, &UnitBackEditorManager::ClickFitHButton, Inside(rootObj));
    Click NAMED(saveButton, &UnitBackEditorManager::ClickSaveButton, Inside(rootObj));
    Child<Label> NAMED(imageText, Inside(rootObj));
    Child<Label> NAMED(messageLabel, Inside(rootObj));

    UnitBackInfo _values;  // as they are shown
    std::shared_ptr<Material> _mat;
};

}  // namespace vyr
