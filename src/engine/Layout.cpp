/*
 * Reads layout files into trees of nodes and looks up values in them. The constructor only lists
 * the files; OfClass parses one when it is first asked for, lays it over a copy of its base and
 * keeps the result. A node holds two sets of values, the second for narrow screens, and Find
 * chooses between them by the present shape.
 */
#include "engine/Layout.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <pugixml.hpp>

#include "core/common/Log.h"
#include "engine/draw/Screen.h"

namespace engine {

namespace {

// Counts from 1: in a text of two lines, an offset in the second has one line end before it and
// gives 2. An offset outside the text is moved to its nearer end.
int LineOf(std::string_view text, ptrdiff_t offset) {
    return 1 + static_cast<int>(std::count(
                   text.begin(), text.begin() + std::clamp<ptrdiff_t>(offset, 0, text.size()), '\n'));
}

void SetValue(LayoutNode& node, bool isNarrow, const std::string& key, const std::string& value) {
    auto& values = node.Values[isNarrow];
    auto old = std::ranges::find(values, key, &std::pair<std::string, std::string>::first);
    if (old == values.end())
        values.emplace_back(key, value);
    else
        old->second = value;
}

// "narrow-width" is the width on narrow screens.
void ReadValues(LayoutNode& node, const pugi::xml_node& element) {
    constexpr std::string_view narrow = "narrow-";
    auto isForNarrow = [&](std::string_view key) { return key.starts_with(narrow); };
    for (const pugi::xml_attribute& value : element.attributes()) {
        if (isForNarrow(value.name())) continue;
        // Plain values go into both sets before a narrow one is looked at, so the order of
        // attributes doesn't matter: gap="30" narrow-gap="12" gives 30 in the first set and 12 in
        // the second.
        for (auto& values : node.Values) values.emplace_back(value.name(), value.value());
    }
    for (const pugi::xml_attribute& value : element.attributes()) {
        if (isForNarrow(value.name())) SetValue(node, true, value.name() + narrow.size(), value.value());
    }
}

LayoutNode Read(const pugi::xml_node& element, const std::string& file, std::string_view text) {
    LayoutNode node;
    node.Kind = element.name();
    node.Name = element.attribute("name") ? element.attribute("name").value() : element.name();
    node.Where = file + ":" + std::to_string(LineOf(text, element.offset_debug()));
    ReadValues(node, element);
    for (const pugi::xml_node& child : element.children()) {
        if (child.type() == pugi::node_element) node.Children.push_back(Read(child, file, text));
    }
    return node;
}

std::unique_ptr<LayoutNode> ReadFile(const std::string& file) {
    std::ifstream stream(file, std::ios::binary);
    std::string text(std::istreambuf_iterator<char>(stream), {});
    pugi::xml_document document;
    // load_buffer parses a copy, so text keeps its line ends for LineOf. A file that can't be
    // opened gives an empty text and fails here too.
    pugi::xml_parse_result result = document.load_buffer(text.data(), text.size());
    if (!result) {
        Log::Error(file + ":" + std::to_string(LineOf(text, result.offset)) + ": " + result.description());
        return nullptr;
    }
    return std::make_unique<LayoutNode>(Read(document.document_element(), file, text));
}

// --- bases

void MarkInherited(LayoutNode& node) {
    node.IsInherited = true;
    for (LayoutNode& child : node.Children) MarkInherited(child);
}

// These arrange the parts, not the element itself. With a Contents in the base, gap="20" at the
// root therefore goes to that node, while width stays with the whole.
bool IsOfContents(std::string_view key) {
    constexpr std::string_view keys[] = {"flow", "gap", "align", "columns", "padding"};
    return std::find(std::begin(keys), std::end(keys), key) != std::end(keys);
}

LayoutNode* FindContents(LayoutNode& node) {
    if (node.Kind == "Contents") return &node;
    for (LayoutNode& child : node.Children) {
        if (LayoutNode* found = FindContents(child)) return found;
    }
    return nullptr;
}

// What a file says goes over what its base says: values by their key, elements by their name. New elements
// stand where the base has its <Contents>, or else behind its own.
void Overlay(LayoutNode& base, const LayoutNode& own) {
    // New elements go into this node's own list, which doesn't move the node, so the pointer holds
    // through the loop.
    LayoutNode* contents = FindContents(base);
    for (bool isNarrow : {false, true}) {
        for (const auto& [key, value] : own.Values[isNarrow]) {
            if (key != "base" && key != "as")
                SetValue(contents && IsOfContents(key) ? *contents : base, isNarrow, key, value);
        }
    }
    base.Where = own.Where;
    for (const LayoutNode& child : own.Children) {
        const std::string* replaced = child.Find("as");
        // A Row without a name can't be told from another Row, so it is added as new.
        bool isNamed = !child.IsBox() || child.Find("name");
        auto* there =
            isNamed ? const_cast<LayoutNode*>(base.FindChild(replaced ? *replaced : child.Name)) : nullptr;
        if (!there) {
            (contents ? *contents : base).Children.push_back(child);
            continue;
        }
        Overlay(*there, child);
        // Renamed after merging: it keeps its place and the base's values, under the new name.
        if (replaced) there->Kind = child.Kind, there->Name = child.Name;
        there->IsInherited = false;
    }
}

}  // namespace

// --- one element

const std::string* LayoutNode::Find(std::string_view key) const {
    constexpr float ratio = 1.56f;
    // 4:3 is 1.33 and narrow, 16:9 is 1.78 and not. One set is enough to search, as plain values
    // were put into both.
    bool isNarrow = Engine::Get<Layouts>().Shape() < ratio;
    for (const auto& [name, value] : Values[isNarrow]) {
        if (name == key) return &value;
    }
    return nullptr;
}

bool LayoutNode::IsBox() const { return !Kind.empty() && Kind[0] >= 'A' && Kind[0] <= 'Z'; }

const LayoutNode* LayoutNode::FindChild(std::string_view name) const {
    for (const LayoutNode& child : Children) {
        if (child.Name == name) return &child;
        // Only boxes are searched through: what stands in a member belongs to that member.
        if (!child.IsBox()) continue;
        if (const LayoutNode* found = child.FindChild(name)) return found;
    }
    return nullptr;
}

// --- the files

Layouts::Layouts() {
    std::error_code error;  // there may be no such folder
    for (const auto& entry :
         std::filesystem::recursive_directory_iterator(Engine::AssetPath("layouts"), error)) {
        if (entry.path().extension() != ".xml") continue;
        std::string file = entry.path().string();
        auto [there, isNew] = _files.emplace(entry.path().stem().string(), File{file});
        if (!isNew) Log::Error(file + " has the same name as " + there->second.Path);
    }
}

const LayoutNode* Layouts::OfClass(std::string_view name) {
    auto found = _files.find(name);
    if (found == _files.end()) return nullptr;
    File& file = found->second;
    // Marked before reading, so a broken file is logged once and not tried again. Bases that name
    // each other in a circle also end here: the second call gets the node as it stands.
    if (!std::exchange(file.IsRead, true)) {
        file.Node = ReadFile(file.Path);
        if (file.Node) AddBase(*file.Node);
    }
    return file.Node.get();
}

float Layouts::Shape() const {
    return _otherShape.value_or(float(Screen::Width()) / float(Screen::Height()));
}

void Layouts::AddBase(LayoutNode& node) {
    const std::string* name = node.Find("base");
    if (!name) return;
    const LayoutNode* base = OfClass(*name);
    if (!base) return Log::Error(node.Where + ": there is no layout \"" + *name + "\" to be its base");
    // A copy, since the base may serve other files too. All of it is marked as inherited; Overlay
    // takes the mark from the elements that this file mentions itself.
    LayoutNode whole = *base;
    MarkInherited(whole);
    Overlay(whole, node);
    whole.Kind = whole.Name = node.Name;
    node = std::move(whole);
}

}  // namespace engine
