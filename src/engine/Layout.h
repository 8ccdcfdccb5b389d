// The layout files, read once: what Authored and the builder look into.
#pragma once
#include <map>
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
    // Also one that stands in boxes.
    const LayoutNode* FindChild(std::string_view name) const;
    bool IsBox() const;  // <Row>, <Text> and so on: no declared member

    std::string Kind, Name, Where;  // the element, what it is called, its file and line
    std::vector<std::pair<std::string, std::string>> Values;
    std::vector<LayoutNode> Children;
    bool IsInherited = false;  // from a base, whose members need not be there
};

class Layouts : public Service {
  public:
    Layouts();
    // None when the class has no file. One that can't be read is logged with its line.
    const LayoutNode* OfClass(std::string_view name);

  private:
    struct File {
        std::string Path;
        std::unique_ptr<LayoutNode> Node;
        bool IsRead = false;
    };
    void AddBase(LayoutNode& node);
    std::map<std::string, File, std::less<>> _files;  // by their name without folder
};

// The nodes that speak of one object, the first before the others.
using LayoutScope = std::vector<const LayoutNode*>;

}  // namespace engine
