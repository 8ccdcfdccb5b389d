#include "core/common/XElement.h"

#include <pugixml.hpp>

#include <atomic>
#include <cstring>
#include <sstream>

#include "core/common/Errors.h"
#include "core/common/Files.h"
#include "core/common/XReads.h"

namespace vyr {

namespace {

pugi::xml_node NodeOf(void* node) { return pugi::xml_node(static_cast<pugi::xml_node_struct*>(node)); }

XElement ElementFrom(pugi::xml_node node, const char* name) {
    while (node && (node.type() != pugi::node_element || (name && std::strcmp(node.name(), name) != 0))) {
        node = node.next_sibling();
    }
    return XElement(node.internal_object());
}

// Rows are asked for many attributes, often for some that they lack, and documents have ten thousands of
// rows. So the attributes of the elements asked last are kept by their names. What changes a document starts
// a new edition, in which none of this holds.
std::atomic<uint32_t> edition = 1;

class AttributeIndex {
  public:
    static AttributeIndex& Of(void* node) {
        AttributeIndex& index = indexes[reinterpret_cast<uintptr_t>(node) / 64 % std::size(indexes)];
        uint32_t now = edition.load(std::memory_order_relaxed);
        if (index._node != node || index._edition != now) index.Fill(node, now);
        return index;
    }

    const char* Find(const char* name) {
        // Mostly they are asked for in the order in which they stand.
        if (_next < _count && IsSame(_names[_next], name)) return ValueOf(_next);
        for (uint8_t slot = SlotOf(name); _slots[slot]; slot = (slot + 1) % SlotCount) {
            if (IsSame(_names[_slots[slot] - 1], name)) return ValueOf(_slots[slot] - 1);
        }
        return _count < MaxCount ? nullptr : FindAmongMany(name);
    }

  private:
    static constexpr uint8_t MaxCount = 64;  // further ones are searched for
    static constexpr uint8_t SlotCount = 128;

    static bool IsSame(const char* a, const char* b) { return *a == *b && std::strcmp(a, b) == 0; }
    static uint8_t SlotOf(const char* name) {
        size_t length = std::strlen(name);
        if (length == 0) return 0;
        auto letter = [name](size_t at) { return static_cast<unsigned char>(name[at]); };
        return static_cast<uint8_t>(
            (length * 41 + letter(0) * 7u + letter(length / 2) * 13u + letter(length - 1)) % SlotCount);
    }

    void Fill(void* node, uint32_t now) {
        _node = node;
        _edition = now;
        _count = _next = 0;
        std::memset(_slots, 0, sizeof _slots);
        for (pugi::xml_attribute a = NodeOf(node).first_attribute(); a && _count < MaxCount;
             a = a.next_attribute()) {
            _names[_count] = a.name();
            _attributes[_count] = a.internal_object();
            uint8_t slot = SlotOf(_names[_count]);
            while (_slots[slot]) slot = (slot + 1) % SlotCount;
            _slots[slot] = ++_count;
        }
    }

    const char* ValueOf(uint8_t at) {
        _next = at + 1;
        return pugi::xml_attribute(_attributes[at]).value();
    }
    const char* FindAmongMany(const char* name) const {
        pugi::xml_attribute attribute = NodeOf(_node).attribute(name);
        return attribute ? attribute.value() : nullptr;
    }

    void* _node;
    uint32_t _edition;
    uint8_t _count;
    uint8_t _next;              // the one after the last one found
    uint8_t _slots[SlotCount];  // places of names + 1
    const char* _names[MaxCount];
    pugi::xml_attribute_struct* _attributes[MaxCount];

    static thread_local AttributeIndex indexes[4];  // a row and the elements in it
};
constinit thread_local AttributeIndex AttributeIndex::indexes[4] = {};

}  // namespace

struct XDocument::Content {
    std::string Text;  // parsed in place
    pugi::xml_document Document;
    ~Content() { edition++; }
};

std::string_view XElement::Name() const { return NodeOf(_node).name(); }
std::string_view XElement::Value() const { return NodeOf(_node).child_value(); }

const char* XElement::Attribute(const char* name) const {
    if (!_node) engine::ThrowNull("the element");
    XReads::Attribute(*this, name);
    return AttributeIndex::Of(_node).Find(name);
}

std::vector<std::string> XElement::AttributeNames() const {
    std::vector<std::string> names;
    for (pugi::xml_attribute attribute : NodeOf(_node).attributes()) names.emplace_back(attribute.name());
    return names;
}

XElement XElement::Element(const char* name) const { return FirstElement(name); }
XElement XElement::FirstElement(const char* name) const {
    if (!_node) engine::ThrowNull("the element");
    XReads::Child(*this, name);
    return ElementFrom(NodeOf(_node).first_child(), name);
}
XElement XElement::NextElement(const char* name) const {
    return ElementFrom(NodeOf(_node).next_sibling(), name);
}

XElement XElement::Parent() const {
    pugi::xml_node parent = NodeOf(_node).parent();
    return XElement(parent.type() == pugi::node_element ? parent.internal_object() : nullptr);
}

XElement XElement::AddElement(const char* name) const {
    return XElement(NodeOf(_node).append_child(name).internal_object());
}

void XElement::SetAttribute(const char* name, std::string_view value) const {
    pugi::xml_node node = NodeOf(_node);
    pugi::xml_attribute attribute = node.attribute(name);
    if (!attribute) attribute = node.append_attribute(name);
    edition++;
    attribute.set_value(std::string(value).c_str());
}

void XElement::SetValue(std::string_view value) const {
    NodeOf(_node).text().set(std::string(value).c_str());
}

void XElement::Remove() const {
    edition++;
    NodeOf(_node).parent().remove_child(NodeOf(_node));
}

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
    pugi::xml_parse_result result = document._content->Document.load_buffer_inplace(
        kept.data(), kept.size(), pugi::parse_default, pugi::encoding_utf8);
    if (!result) {
        // The text is parsed in place, but line ends before the fault are still there or were only moved.
        size_t end = std::min(static_cast<size_t>(result.offset), kept.size());
        auto line = std::count(kept.begin(), kept.begin() + static_cast<std::ptrdiff_t>(end), '\n') + 1;
        throw engine::DataError(std::string(source) + ":" + std::to_string(line) + ": " +
                                result.description());
    }
    return document;
}

XDocument XDocument::Load(const std::string& path) {
    std::optional<std::string> text = engine::ReadTextFile(path);
    if (!text) throw engine::DataError(path + " is missing");
    return Parse(std::move(*text), path);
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
