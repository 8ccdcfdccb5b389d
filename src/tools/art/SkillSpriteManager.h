// A tool that packs the pictures of a folder (1.png, 2.png …) into the sheet of a skill that fills the screen, writes
// its row of the table, and plays it as a match does: ./play --scene "skill sprites"
#pragma once
#include "data/tables/SkillSpriteInfo.h"
#include "engine/Component.h"

namespace engine {
class Label;
class TextInput;
}  // namespace engine

namespace vyr {
using namespace engine;

class BattleScreenManager;
class InterfaceCamera;

class SkillSpriteManager : public Component {
  public:
    void OnReady() override;

  private:
    void ClickMakeBtn();
    void ClickPreviewBtn();

    bool IsCheck() const;
    void Make();
    Routine PlaySkillSprites(SkillSpriteInfo skillSpriteData);

    Child<InterfaceCamera> NAMED(uiCamera);
    Child<Object> NAMED(rootObj);
    Child<BattleScreenManager> NAMED(screenManager, Inside(rootObj));
    Child<TextInput> NAMED(resourcePathInput, Inside(rootObj));
    Child<TextInput> NAMED(idInput, Inside(rootObj));
    Child<TextInput> NAMED(defaultFrameTimeInput, Inside(rootObj));
    Click NAMED(makeButton, &SkillSpriteManager::ClickMakeBtn, Inside(rootObj));
    Click NAMED(previewButton, &SkillSpriteManager::ClickPreviewBtn, Inside(rootObj));
    Child<Label> NAMED(stateLabel, Inside(rootObj));
};

}  // namespace vyr
