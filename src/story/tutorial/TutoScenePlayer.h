// Plays the steps of the tutorial on one screen, one after the other: talks, buttons to press, pictures and
// effects. The talk before a button stays until that is pressed.
#pragma once
#include <list>
#include <memory>

#include "core/common/Collections.h"
#include "engine/Component.h"
#include "story/tutorial/TutoButton.h"
#include "story/tutorial/TutoObjectData.h"

namespace engine {
class Picture;
}

namespace vyr {

class CommonEffect;

class TutoScenePlayer : public Component {
  public:
    Routine Play(const TutorialInfo::TutoDataScene* scene);
    void Clear();  // all that it shows; what is lifted lies where it was
    bool HasGivenUp() const { return _hasGivenUp; }  // a button never came
    const Object* Target() const { return _button.Control.Get(); }  // what the player is to press, or none

  private:
    using Chat = TutorialInfo::SceneActionChat;
    using EffectData = TutorialInfo::SceneActionChatEffectData;

    Routine CoPlayAction(const TutorialInfo::SceneAction* action);
    Routine CoPlayChat(const Chat* action);
    Routine CoPlayImage(const TutorialInfo::SceneActionImg* action);
    Routine CoPlayEffect(const EffectData* data);
    Routine CoWaitForTouch();
    void HidePictures();

    Routine CoWaitForRest();
    Routine CoWaitForPress(const Chat* action);
    void Lift(const Chat& action);
    void PutBack();
    void ShowPointer(const EffectData& data);
    CommonEffect* EffectOf(Dict<int32_t, Ref<CommonEffect>>& effects, int32_t effectId);

    TutoButton _button;
    bool _isPressed = false, _hasGivenUp = false;
    std::list<TutoObjectData> _lifted;
    Dict<int32_t, Ref<CommonEffect>> _touchEffects{Present}, _effects{Present};
    Dict<int32_t, Ref<Picture>> _pictures{Present};
};

}  // namespace vyr
