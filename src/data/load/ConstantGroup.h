// A group of constants out of a constant document. Each names its element where it is declared:
//
//   struct ShopData : ConstantGroup {
//       using ConstantGroup::ConstantGroup;
//       Array<int32_t> CONSTANT(ResetPrices);
//   };
//
// Under the group's element stand sections, one for each type of value, and in them an element for each
// constant. One that is missing is 0, or no list.
#pragma once
#include <string>

#include "core/common/Collections.h"
#include "core/common/XElement.h"

namespace vyr {
using namespace engine;

class ConstantGroup {
  public:
    ConstantGroup() = default;
    ConstantGroup(const XElement& category, const char* name)
        : _element(category ? category.Element(name) : XElement()) {}
    ConstantGroup(const ConstantGroup&) {}  // the element is only there while the group is made
    ConstantGroup& operator=(const ConstantGroup&) { return *this; }

  protected:
    template <class T>
    T Read(const char* name) const;

  private:
    std::string_view TextOf(const char* name, const char* section) const;

    XElement _element;
};

#define CONSTANT(name) name = Read<decltype(name)>(#name)

}  // namespace vyr
