// Picks from sequences and shuffles lists, without a generator of one's own if need be.
#pragma once
#include "core/common/Collections.h"
#include "core/common/SeededRandom.h"

namespace vyr::EnumerableExtensions {

template <class Items>
typename Items::value_type GetRandomSelect(const Items& enumerable) {  // the default value when it is empty
    if constexpr (requires { enumerable.IsNull(); }) {
        if (enumerable.IsNull()) engine::ThrowNull("enumerable");
    }
    if (enumerable.size() == 0) return {};
    return *std::next(enumerable.begin(),
                      engine::SharedRandom().Next(static_cast<int64_t>(enumerable.size())));
}

template <class Items>
void Shuffle(Items& list, engine::SeededRandom* randomParam = nullptr) {
    engine::SeededRandom& random = randomParam ? *randomParam : engine::SharedRandom();
    for (int64_t n = static_cast<int64_t>(list.size()); n > 1; n--)
        std::swap(list[random.Next(n)], list[n - 1]);
}

}  // namespace vyr::EnumerableExtensions
