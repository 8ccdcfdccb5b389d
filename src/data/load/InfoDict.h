// The rows of one data table by their class id, in the order of the document.
#pragma once
#include <memory>
#include <string_view>

#include "core/common/Collections.h"

namespace vyr {
using namespace engine;

[[noreturn]] void ThrowNoRow(std::string_view table, int32_t classId);

template <class T>
class InfoDict : public Dict<int32_t, const T*> {
    using Rows = Dict<int32_t, const T*>;

  public:
    InfoDict() : Rows(Present) {}
    InfoDict(std::string_view name, std::shared_ptr<const void> owner)
        : Rows(Present), _name(name), _owner(std::move(owner)) {}

    const T* At(int32_t classId) const {  // a missing row is a KeyError that names it
        const T* row = Find(classId);
        if (!row) ThrowNoRow(_name, classId);
        return row;
    }
    const T* Find(int32_t classId) const {  // none when there is no such row
        const T* const* row = Rows::Find(classId);
        return row ? *row : nullptr;
    }

  private:
    std::string_view _name;
    std::shared_ptr<const void> _owner;
};

// What a step of the load adds to a row that it has just read, before anybody else sees it.
template <class T>
T& WhileLoading(const T* row) {
    return const_cast<T&>(*row);
}

}  // namespace vyr
