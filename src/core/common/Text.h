// A text that may be absent, which differs from an empty one. Where absence means nothing, use std::string.
#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "core/common/Errors.h"

namespace engine {

class Text {
  public:
    Text() = default;
    Text(std::nullptr_t) {}
    Text(const char* value) : _value(value ? value : ""), _isThere(value != nullptr) {}
    Text(std::string value) : _value(std::move(value)), _isThere(true) {}
    Text(std::string_view value) : _value(value), _isThere(true) {}

    bool IsNull() const { return !_isThere; }
    bool IsNullOrEmpty() const { return _value.empty(); }
    const std::string& Get() const {  // an absent one is a NullError
        if (!_isThere) ThrowNull("the text");
        return _value;
    }
    const std::string& OrEmpty() const { return _value; }

    friend bool operator==(const Text& a, const Text& b) = default;
    friend auto operator<=>(const Text& a, const Text& b) = default;

  private:
    std::string _value;  // empty when absent
    bool _isThere = false;
};

}  // namespace engine

template <>
struct std::hash<engine::Text> {
    size_t operator()(const engine::Text& text) const { return std::hash<std::string>()(text.OrEmpty()); }
};
