// What gives an object its behaviour. A component declares what its scene must contain:
//
//   struct ScoreBoard : Component {
//       Child<Label> NAMED(timeLabel);
//       Click NAMED(openButton, &ScoreBoard::ClickOpen);
//       float delay = Authored("delay", 0.5f);
//       void OnWake() override;
//   };
//   COMPONENT(vyr::ScoreBoard)     // in the .cpp, outside of any namespace
//
// Parents wake before their children, so that owners are there for them. A screen sets up its children in OnReady:
// then all that is switched on below it has woken. Its own values belong into OnWake, what repeats at each showing
// into OnEnable.
//
// The members are described in Wires.h, routines in Routine.h.
#pragma once
#include "engine/Authored.h"
#include "engine/Object.h"
#include "engine/Ref.h"
#include "engine/Routine.h"
#include "engine/Wires.h"

namespace engine {

class Component : public Referable {
  public:
    virtual ~Component();

    Object* GetObject() const { return _object; }
    const ComponentType& GetType() const { return *_type; }
    std::string Path() const;  // of its object, with the class: "Battle/scoreBoard (ScoreBoard)"

    void On() { _object->On(); }
    void Off() { _object->Off(); }
    void SetActive(bool active) { _object->SetActive(active); }
    bool IsActive() const { return _object->IsActive(); }  // its object; its own switch is IsEnabled

    // The component's own switch: without it there are no steps, drawing or touches, but routines go on.
    void SetEnabled(bool enabled);
    bool IsEnabled() const { return _isEnabled; }
    bool IsRunning() const { return _isRunning; }  // awake, active and enabled

    void Destroy();  // this component alone

    // Runs the routine up to its first wait and goes on with it in later frames, until it ends, is
    // stopped, or this component's object is switched off. On an inactive object it does nothing.
    // The handle may be put into a member first, so that the routine finds it there and may replace it.
    RoutineHandle StartRoutine(Routine routine);
    void StartRoutine(RoutineHandle& handle, Routine routine);
    // Lambdas are handed over uncalled, because they must live as long as the routine.
    RoutineHandle StartRoutine(std::function<Routine()> routine);
    void StartRoutine(RoutineHandle& handle, std::function<Routine()> routine);
    void StopRoutines();

    template <class T>
    T* GetComponent() const {
        return _object->GetComponent<T>();
    }

    // The hooks. An exception that leaves one is logged with the path and ends that call only.
    virtual void OnWake() {}          // once, when it first becomes active; all declared members are there
    virtual void OnReady() {}         // once, after those below have woken and become ready themselves
    virtual void OnEnable() {}        // whenever it begins to run, also after OnWake
    virtual void OnDisable() {}       // whenever it ceases to
    virtual void OnParentChange() {}  // its object, or one above, has another parent
    virtual void OnStep() {}          // once a frame
    virtual void OnAnimate() {}       // once a frame, after all steps, routines and tweens
    virtual void OnLateStep() {}      // once a frame, after everything has moved
    virtual void OnDestroy() {}       // if it ever woke
    // Takes over what was set on a pattern, but no run-time state.
    virtual void OnCopy(const Component& original) {}

  protected:
    Component();  // only objects make components

  private:
    friend class Builder;
    friend class Engine;
    friend class Object;
    friend class Routines;
    friend class Wire;
    friend struct RoutinePromise;
    void Call(void (Component::*hook)(), const char* name);  // logs what it throws
    void RefreshRunning();
    void BecomeReady();
    void Finish();  // its last hooks

    Object* _object;
    const ComponentType* _type = nullptr;
    Wire* _wires = nullptr;
    RoutinePromise* _frames = nullptr;  // suspended member routines, whoever runs them
    int _routineCount = 0;
    bool _isEnabled = true, _isRunning = false, _isAwake = false, _isReady = false, _isStepped = false;
};

class ComponentType {
  public:
    std::string_view Name;                   // without namespaces
    Component* (*Make)() = nullptr;          // none for abstract classes
    bool (*Is)(const Component&) = nullptr;  // also of derived classes
    bool HasStep = false, HasAnimate = false, HasLateStep = false;

    // Whether the class has a hook of its own, public or not.
    template <class T>
    static constexpr bool HasOwnStep =
        !requires { requires std::is_same_v<decltype(&T::OnStep), void (Component::*)()>; };
    template <class T>
    static constexpr bool HasOwnAnimate =
        !requires { requires std::is_same_v<decltype(&T::OnAnimate), void (Component::*)()>; };
    template <class T>
    static constexpr bool HasOwnLateStep =
        !requires { requires std::is_same_v<decltype(&T::OnLateStep), void (Component::*)()>; };

    template <class T>
    static ComponentType Describe(std::string_view name) {
        ComponentType type;
        type.Name = name.substr(name.rfind(':') + 1);
        if constexpr (!std::is_abstract_v<T>) type.Make = []() -> Component* { return new T; };
        type.Is = [](const Component& component) { return dynamic_cast<const T*>(&component) != nullptr; };
        type.HasStep = HasOwnStep<T>;
        type.HasAnimate = HasOwnAnimate<T>;
        type.HasLateStep = HasOwnLateStep<T>;
        return type;
    }
};

}  // namespace engine

// Makes the class known to those who declare it with a forward declaration only. A missing one shows as
// an undefined TypeOf<...> when the program is linked.
#define COMPONENT(...)                                                    \
    template <>                                                           \
    const ::engine::ComponentType& engine::TypeOf<__VA_ARGS__>() {        \
        static const ::engine::ComponentType type =                       \
            ::engine::ComponentType::Describe<__VA_ARGS__>(#__VA_ARGS__); \
        return type;                                                      \
    }
