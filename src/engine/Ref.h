// References to objects and components that may go away at any time.
//
// A Ref answers none from the moment its target is destroyed. Using an empty one throws an error that
// names it. It is two numbers: it may be copied, kept and dropped by any thread; only the game's thread
// may look behind it.
#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <typeinfo>

namespace engine {

// What a Ref can point to: objects and components. Each takes a slot in one table; a slot used again
// has a new generation.
class Referable {
  public:
    Referable(const Referable&) = delete;
    Referable& operator=(const Referable&) = delete;
    bool IsDestroyed() const { return _slot == 0; }

  protected:
    Referable();
    ~Referable() { Forget(); }
    void Forget();  // from now on all references answer none

  private:
    friend class AnyRef;
    uint32_t _slot;
};

struct RefSlot {
    Referable* Target = nullptr;
    uint32_t Generation = 0;
};

class AnyRef {
  public:
    AnyRef() = default;
    explicit AnyRef(const Referable* target);
    Referable* Get() const {
        return _slots[_slot].Generation == _generation ? _slots[_slot].Target : nullptr;
    }
    uint64_t Key() const { return uint64_t{_generation} << 32 | _slot; }  // never given to two targets

  private:
    friend class Referable;
    static RefSlot* _slots;  // the first one is for empty references
    uint32_t _slot = 0;
    uint32_t _generation = 0;
};

[[noreturn]] void ThrowEmptyRef(const std::type_info& type, bool wasSet);

// Equal are references to the same target, alive or not, so that they can be keys; all empty ones that
// never had a target are equal. With a pointer or nullptr a dead one compares as none.
template <class T>
class Ref {
  public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : _ref(target) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(const Ref<U>& other) : _ref(other.Any()) {}

    T* Get() const { return static_cast<T*>(_ref.Get()); }
    T* operator->() const { return &**this; }
    T& operator*() const {
        T* target = Get();
        if (!target) ThrowEmptyRef(typeid(T), _ref.Key() != 0);
        return *target;
    }
    operator T*() const { return Get(); }
    AnyRef Any() const { return _ref; }

    friend bool operator==(const Ref& a, const Ref& b) { return a._ref.Key() == b._ref.Key(); }
    friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a.Get(); }

  private:
    AnyRef _ref;
};

}  // namespace engine

template <class T>
struct std::hash<engine::Ref<T>> {
    size_t operator()(const engine::Ref<T>& ref) const noexcept {
        return std::hash<uint64_t>()(ref.Any().Key());
    }
};
