#include "engine/Layout.h"

#include <fstream>
#include <iterator>
#include <pugixml.hpp>

#include "core/common/Log.h"

namespace engine {

namespace {

int LineOf(std::string_view text, ptrdiff_t offset) {
    return 1 + static_cast<int>(std::count(
                   text.begin(), text.begin() + std::clamp<ptrdiff_t>(offset, 0, text.size()), '\n'));
}

LayoutNode Read(const pugi::xml_node& element, const std::string& file, std::string_view text) {
    LayoutNode node;
    node.Name = element.name();
    node.Where = file + ":" + std::to_string(LineOf(text, element.offset_debug()));
    for (const pugi::xml_attribute& value : element.attributes())
        node.Values.emplace_back(value.name(), value.value());
    for (const pugi::xml_node& child : element.children()) {
        if (child.type() == pugi::node_element) node.Children.push_back(Read(child, file, text));
    }
    return node;
}

std::unique_ptr<LayoutNode> Load(std::string_view name) {
    std::string file = Engine::AssetPath("layouts/" + std::string(name) + ".xml");
    std::ifstream stream(file, std::ios::binary);
    if (!stream) return nullptr;
    std::string text(std::istreambuf_iterator<char>(stream), {});
    pugi::xml_document document;
    pugi::xml_parse_result result = document.load_buffer(text.data(), text.size());
    if (!result) {
        Log::Error(file + ":" + std::to_string(LineOf(text, result.offset)) + ": " + result.description());
        return nullptr;
    }
    return std::make_unique<LayoutNode>(Read(document.document_element(), file, text));
}

}  // namespace

const std::string* LayoutNode::Find(std::string_view key) const {
    for (const auto& [name, value] : Values) {
        if (name == key) return &value;
    }
    return nullptr;
}

const LayoutNode* LayoutNode::FindChild(std::string_view name) const {
    for (const LayoutNode& child : Children) {
        if (child.Name == name) return &child;
    }
    return nullptr;
}

const LayoutNode* Layouts::OfClass(std::string_view name) {
    auto found = std::lower_bound(_byClass.begin(), _byClass.end(), name,
                                  [](const auto& entry, std::string_view n) { return entry.first < n; });
    if (found == _byClass.end() || found->first != name)
        found = _byClass.emplace(found, std::string(name), Load(name));
    return found->second.get();
}

}  // namespace engine
