// Routines: functions that wait in the middle and go on in a later frame.
//
//   Routine ScoreBoard::CoShow(float delay) {
//       co_await Seconds(delay);
//       co_await CoFadeIn();                  // costs no frame of its own
//       while (_isOpen) co_await NextFrame();
//   }
//   StartRoutine(_show, CoShow(0.5f));        // RoutineHandle _show; never _show = ...
//
// A routine outlives its call: its parameters are taken by value, objects and components as Ref<T>. One that
// stops itself runs on to its next wait; what it holds is released there, so release locks before calling
// back.
#pragma once
#include <coroutine>
#include <exception>
#include <functional>
#include <span>
#include <string_view>
#include <type_traits>

namespace engine {

class Component;
class Referable;
struct RoutinePromise;

// A started routine. It may be copied and kept for longer than the routine lives.
class RoutineHandle {
  public:
    bool IsRunning() const;
    explicit operator bool() const { return IsRunning(); }
    void Stop();  // frees what its scope guards hold; those who wait for it go on
    friend bool operator==(RoutineHandle, RoutineHandle) = default;

  private:
    friend class Routines;
    uint64_t _id = 0;
};

// What a routine waits for.
class Wait {
  public:
    enum class Kind : uint8_t { Frame, Seconds, RealSeconds, Until, Routine, EndOfFrame };

    Wait() = default;
    Wait(RoutineHandle routine) : _kind(Kind::Routine), _routine(routine) {}
    Wait(Kind kind, float seconds) : _kind(kind), _seconds(seconds) {}
    explicit Wait(std::function<bool()> until) : _kind(Kind::Until), _until(std::move(until)) {}

  private:
    friend class Routines;
    friend struct WaitAwaiter;
    bool IsMet() const;  // there is nothing to wait for

    Kind _kind = Kind::Frame;
    float _seconds = 0;
    RoutineHandle _routine;
    std::function<bool()> _until;
};

inline Wait NextFrame() { return Wait(); }
inline Wait EndOfFrame() { return Wait(Wait::Kind::EndOfFrame, 0); }  // after the picture is drawn
inline Wait Seconds(float seconds) { return Wait(Wait::Kind::Seconds, seconds); }  // of the game's time
inline Wait RealSeconds(float seconds) { return Wait(Wait::Kind::RealSeconds, seconds); }
Wait Until(std::function<bool()> condition);  // tested at once, then once a frame
Wait While(std::function<bool()> condition);

// A called routine that nobody has started yet. Start it on a component, wait for it, or step it by hand and
// pass its waits on:
//
//   while (routine.Next()) co_await routine.GetWait();
class [[nodiscard]] Routine {
  public:
    using promise_type = RoutinePromise;

    Routine() = default;
    explicit Routine(RoutinePromise* promise);
    Routine(Routine&& other) noexcept;
    Routine& operator=(Routine&& other) noexcept;
    ~Routine() { Reset(); }

    bool Next();  // runs it up to its next wait; false when it has ended. Its errors come out here.
    const Wait& GetWait() const;
    // It waits for nothing: it has not begun, has ended, or what it waited for has gone.
    bool IsReady() const;
    bool HasEnded() const { return !_promise; }
    void Reset();

  private:
    friend class Routines;
    friend struct CallAwaiter;
    friend struct RoutinePromise;
    RoutinePromise* _promise = nullptr;
};

struct WaitAwaiter {
    RoutinePromise* self;
    Wait wait;
    bool await_ready() const { return wait.IsMet(); }
    void await_suspend(std::coroutine_handle<>);
    void await_resume() const {}
};

struct CallAwaiter {
    RoutinePromise* self;
    Routine called;
    bool await_ready() const { return called.HasEnded(); }
    void await_suspend(std::coroutine_handle<>);
    void await_resume();
};

struct RoutinePromise {
    RoutinePromise() = default;
    // The first parameter of a member routine is its object.
    template <class First, class... Rest>
    explicit RoutinePromise(First& first, Rest&...) {
        if constexpr (std::is_base_of_v<Component, First>) Bind(first);
    }
    ~RoutinePromise();

    Routine get_return_object() { return Routine(this); }
    std::suspend_always initial_suspend() const { return {}; }
    std::suspend_always final_suspend() const noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { _error = std::current_exception(); }
    WaitAwaiter await_transform(Wait wait) { return {this, std::move(wait)}; }
    WaitAwaiter await_transform(RoutineHandle other) { return {this, Wait(other)}; }
    CallAwaiter await_transform(Routine routine) { return {this, std::move(routine)}; }

  private:
    friend class Component;
    friend class Routine;
    friend class Routines;
    friend struct CallAwaiter;
    friend struct WaitAwaiter;
    void Bind(Component& self);
    void Unbind();
    bool IsOnStack() const;  // running now, or waiting for one that is
    void Cut();              // ends this routine and those it waits for; its caller goes on
    std::coroutine_handle<RoutinePromise> Handle() {
        return std::coroutine_handle<RoutinePromise>::from_promise(*this);
    }

    Routine* _holder = nullptr;
    RoutinePromise* _caller = nullptr;  // waits for this one
    RoutinePromise* _root = this;       // the one that is stepped
    RoutinePromise* _top = this;        // of the root: the innermost, which goes on next
    const Wait* _wait = nullptr;        // of the root
    Component* _self = nullptr;         // whose member it is: gone with it
    RoutinePromise *_nextOfSelf = nullptr, *_previousOfSelf = nullptr;
    std::exception_ptr _error;
    bool _isRunning = false;  // of the root: on the stack now
    bool _isCut = false;

  protected:
    bool _needsLambda = false;  // made by a lambda that holds something
};

template <class Lambda>
struct LambdaRoutinePromise : RoutinePromise {
    LambdaRoutinePromise() { _needsLambda = !std::is_empty_v<Lambda>; }
};

// Parameters must live as long as the routine: no references, no views, and objects and components as Refs.
template <class T>
inline constexpr bool IsView = std::is_same_v<std::remove_cv_t<T>, std::string_view>;
template <class T, size_t N>
inline constexpr bool IsView<std::span<T, N>> = true;

template <class T>
concept Complete = requires { sizeof(T); };
template <class T>
inline constexpr bool IsComponentPointer = false;
template <class T>
    requires(std::is_class_v<T> && Complete<T>)
inline constexpr bool IsComponentPointer<T*> = std::is_base_of_v<Referable, T>;

template <class T>
inline constexpr bool IsOwnedParameter =
    !std::is_reference_v<T> && !IsView<std::remove_cv_t<T>> && !IsComponentPointer<std::remove_cv_t<T>>;

// The first one may be the object of a member function or a lambda; but no text, container or function.
template <class T>
concept HoldsValues = requires { typename T::value_type; } || requires { typename T::result_type; };
template <class T>
inline constexpr bool IsRoutineOwner =
    std::is_lvalue_reference_v<T> && std::is_class_v<std::remove_cvref_t<T>> &&
    !HoldsValues<std::remove_cvref_t<T>>;

template <class First, class... Rest>
constexpr bool AreRoutineParameters() {
    return (IsOwnedParameter<First> || IsRoutineOwner<First>)&&(IsOwnedParameter<Rest> && ...);
}

// Only lambdas are routines before their type is complete.
template <class First>
struct RoutinePromiseOf {
    using Type = RoutinePromise;
};
template <class First>
    requires(std::is_class_v<std::remove_cvref_t<First>> && !Complete<First>)
struct RoutinePromiseOf<First> {
    using Type = LambdaRoutinePromise<std::remove_cvref_t<First>>;
};

}  // namespace engine

template <class First, class... Rest>
struct std::coroutine_traits<engine::Routine, First, Rest...> {
    static_assert(
        engine::AreRoutineParameters<First, Rest...>(),
        "a routine outlives its call: take its parameters by value, not by reference, string_view or span; "
        "and objects and components as Ref<T>");
    using promise_type = typename engine::RoutinePromiseOf<First>::Type;
};
