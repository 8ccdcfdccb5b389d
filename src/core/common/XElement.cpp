#include "core/common/XElement.h"

#include <pugixml.hpp>

#include <cstring>
#include <fstream>
#include <sstream>

#include "core/common/Errors.h"

namespace vyr {

namespace {

pugi::xml_node NodeOf(void* node) { return pugi::xml_node(static_cast<pugi::xml_node_struct*>(node)); }

XElement ElementFrom(pugi::xml_node node, const char* name) {
    while (node && (node.type() != pugi::node_element || (name && std::strcmp(node.name(), name) != 0))) {
        node = node.next_sibling();
    }
    return XElement(node.internal_object());
}

}  // namespace

struct XDocument::Content {
    std::string Text;  // parsed in place
    pugi::xml_document Document;
};

std::string_view XElement::Name() const { return NodeOf(_node).name(); }
std::string_view XElement::Value() const { return NodeOf(_node).child_value(); }

const char* XElement::Attribute(const char* name) const {
    if (!_node) engine::ThrowNull("the element");
    pugi::xml_attribute next(static_cast<pugi::xml_attribute_struct*>(_nextAttribute));
    pugi::xml_attribute attribute = NodeOf(_node).attribute(name, next);
    _nextAttribute = next.internal_object();
    return attribute ? attribute.value() : nullptr;
}

XElement XElement::Element(const char* name) const { return FirstElement(name); }
XElement XElement::FirstElement(const char* name) const {
    if (!_node) engine::ThrowNull("the element");
    return ElementFrom(NodeOf(_node).first_child(), name);
}
XElement XElement::NextElement(const char* name) const { return ElementFrom(NodeOf(_node).next_sibling(), name); }

XElement XElement::AddElement(const char* name) const { return XElement(NodeOf(_node).append_child(name).internal_object()); }

void XElement::SetAttribute(const char* name, std::string_view value) const {
    pugi::xml_node node = NodeOf(_node);
    pugi::xml_attribute attribute = node.attribute(name);
    if (!attribute) attribute = node.append_attribute(name);
    attribute.set_value(std::string(value).c_str());
}

void XElement::SetValue(std::string_view value) const { NodeOf(_node).text().set(std::string(value).c_str()); }

void XElement::Remove() const { NodeOf(_node).parent().remove_child(NodeOf(_node)); }

std::string XElement::ToString() const {
    std::ostringstream out;
    NodeOf(_node).print(out, "  ");
    return out.str();
}

XDocument::XDocument() : _content(std::make_unique<Content>()) {}
XDocument::~XDocument() = default;
XDocument::XDocument(XDocument&&) noexcept = default;
XDocument& XDocument::operator=(XDocument&&) noexcept = default;

XDocument XDocument::Parse(std::string text, std::string_view source) {
    XDocument document;
    std::string& kept = document._content->Text;
    kept = std::move(text);
    pugi::xml_parse_result result =
        document._content->Document.load_buffer_inplace(kept.data(), kept.size(), pugi::parse_default, pugi::encoding_utf8);
    if (!result) {
        // The text is parsed in place, but line ends before the fault are still there or were only moved.
        size_t end = std::min(static_cast<size_t>(result.offset), kept.size());
        auto line = std::count(kept.begin(), kept.begin() + static_cast<std::ptrdiff_t>(end), '\n') + 1;
        throw engine::DataError(std::string(source) + ":" + std::to_string(line) + ": " + result.description());
    }
    return document;
}

XDocument XDocument::Load(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) throw engine::DataError(path + " cannot be opened");
    std::ostringstream text;
    text << file.rdbuf();
    return Parse(std::move(text).str(), path);
}

XElement XDocument::Root() const { return XElement(_content->Document.document_element().internal_object()); }
XElement XDocument::AddRoot(const char* name) {
    return XElement(_content->Document.append_child(name).internal_object());
}

std::string XDocument::ToString() const {
    std::ostringstream out;
    _content->Document.save(out, "  ");
    return out.str();
}

}  // namespace vyr
