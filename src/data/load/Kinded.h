// A base whose subclasses are told apart by a value: each names its own as "Kind", and
// thing->To<Subclass>() is none when the thing is another one.
#pragma once

namespace vyr {

template <class KindType>
struct Kinded {
    const KindType Type;

    explicit Kinded(KindType type) : Type(type) {}
    virtual ~Kinded() = default;

    template <class T>
    const T* To() const {
        return Type == T::Kind ? static_cast<const T*>(this) : nullptr;
    }
};

}  // namespace vyr
