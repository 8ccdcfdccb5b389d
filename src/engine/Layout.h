// The layout files, read once: what Authored and the builder look into.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/Engine.h"

namespace engine {

class LayoutNode {
  public:
    const std::string* Find(std::string_view key) const;
    const LayoutNode* FindChild(std::string_view name) const;

    std::string Name, Where;  // the element's name; its file and line
    std::vector<std::pair<std::string, std::string>> Values;
    std::vector<LayoutNode> Children;
};

class Layouts : public Service {
  public:
    // None when the class has no file. One that can't be read is logged with its line.
    const LayoutNode* OfClass(std::string_view name);

  private:
    std::vector<std::pair<std::string, std::unique_ptr<LayoutNode>>> _byClass;  // sorted by name
};

// The nodes that speak of one object, the first before the others.
using LayoutScope = std::vector<const LayoutNode*>;

}  // namespace engine
