// Elements of an XML document. An element is a light handle; it lives as long as its document.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace vyr {

class XElement {
  public:
    XElement() = default;
    explicit XElement(void* node) : _node(node) {}
    explicit operator bool() const { return _node != nullptr; }
    friend bool operator==(XElement a, XElement b) = default;

    std::string_view Name() const;
    std::string_view Value() const;                           // its own text
    const char* Attribute(const char* name) const;            // none when it is missing
    std::vector<std::string> AttributeNames() const;          // in their order
    XElement Element(const char* name) const;                 // the first child element of that name
    XElement FirstElement(const char* name = nullptr) const;  // of any name without one
    XElement NextElement(const char* name = nullptr) const;   // the next one beside it
    XElement Parent() const;                                  // none for the root

    // for (XElement row : e.Elements("Row")): child elements in their order, all without a name
    class Range;
    Range Elements(const char* name = nullptr) const;

    XElement AddElement(const char* name) const;
    void SetAttribute(const char* name, std::string_view value) const;
    void SetValue(std::string_view value) const;
    void Remove() const;
    std::string ToString() const;

  private:
    void* _node = nullptr;
};

class XElement::Range {
  public:
    class Iterator {
      public:
        Iterator(XElement element, const char* name) : _element(element), _name(name) {}
        XElement operator*() const { return _element; }
        Iterator& operator++() {
            _element = _element.NextElement(_name);
            return *this;
        }
        friend bool operator==(const Iterator& a, const Iterator& b) { return a._element == b._element; }

      private:
        XElement _element;
        const char* _name;
    };

    Range(XElement first, const char* name) : _first(first), _name(name) {}
    Iterator begin() const { return {_first, _name}; }
    Iterator end() const { return {XElement(), _name}; }

  private:
    XElement _first;
    const char* _name;
};

inline XElement::Range XElement::Elements(const char* name) const { return Range(FirstElement(name), name); }

class XDocument {
  public:
    // A DataError names the source and the line of what cannot be read.
    static XDocument Parse(std::string text, std::string_view source = "text");
    static XDocument Load(const std::string& path);

    XDocument();  // empty
    ~XDocument();
    XDocument(XDocument&&) noexcept;
    XDocument& operator=(XDocument&&) noexcept;

    XElement Root() const;
    XElement AddRoot(const char* name);
    std::string ToString() const;

  private:
    struct Content;
    std::unique_ptr<Content> _content;
};

}  // namespace vyr
