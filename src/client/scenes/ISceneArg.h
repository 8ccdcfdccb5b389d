// What a screen is told when it opens. Any of the structs in SceneArgs.h converts to it; {} is none.
//
//   GameManager::ChangeScene(SceneType::LobbyGacha, SceneLobbyGachaArg{scheduleId});
//
// The scene flow keeps the latest for each scene: the screen and others read it there, and may change it.
//
//   if (SceneLobbyGachaArg* arg = GetSceneArg<SceneLobbyGachaArg>()) Show(arg->InitScheduleId);
#pragma once
#include <memory>
#include <type_traits>
#include <utility>

#include "data/enums/SceneType.h"

namespace vyr {

class ISceneArg {
  public:
    ISceneArg() = default;
    template <class Arg>
    requires std::is_same_v<decltype(Arg::Scene), const SceneType> ISceneArg(Arg arg)
        : _scene(Arg::Scene), _value(std::make_shared<Arg>(std::move(arg))) {}

    explicit operator bool() const { return _value != nullptr; }
    SceneType Scene() const { return _scene; }  // the screen that it is for
    template <class Arg>
    Arg* As() const {  // none when it is for another screen
        return _value && _scene == Arg::Scene ? static_cast<Arg*>(_value.get()) : nullptr;
    }

  private:
    SceneType _scene{};
    std::shared_ptr<void> _value;
};

// Keeps what the scene opens with, instead of what it had before.
void SetSceneArg(SceneType scene, ISceneArg arg);
const ISceneArg& FindSceneArg(SceneType scene);
template <class Arg>
Arg* GetSceneArg() {  // none when the screen was opened without
    return FindSceneArg(Arg::Scene).template As<Arg>();
}
// Uses up one value of it, because what it asks for happens once: TakeArg(&SceneLobbyOnAir::ShowReplayEndPopup)
template <class Arg, class Value>
Value TakeArg(Value Arg::*value) {
    Arg* arg = GetSceneArg<Arg>();
    return arg ? std::exchange(arg->*value, Value()) : Value();
}

}  // namespace vyr
