// Enumerations that know the names of their members: data files, text keys and logs use them.
//
//   ENUM(StoreType, int32_t, None, Google, Apple = 2, OneStore = 6)
//
// In a class: CLASS_ENUM. Values may be numbers or earlier members.
#pragma once
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#define ENUM(Name, Type, ...)               \
    enum class Name : Type { __VA_ARGS__ }; \
    constexpr ::engine::EnumSource EnumSourceOf(Name) { return {#Name, #__VA_ARGS__}; }

#define CLASS_ENUM(Name, Type, ...)         \
    enum class Name : Type { __VA_ARGS__ }; \
    friend constexpr ::engine::EnumSource EnumSourceOf(Name) { return {#Name, #__VA_ARGS__}; }

namespace engine {

struct EnumSource {
    std::string_view Type;
    std::string_view Members;
};

// The members of one enumeration. Values are kept as 64 bits, whatever their type.
class EnumTable {
  public:
    struct Member {
        std::string_view Name;
        int64_t Value;
    };

    explicit EnumTable(EnumSource source);
    std::string_view Type() const { return _type; }
    const std::vector<Member>& Members() const { return _members; }  // in the order of their declaration
    const Member* FindValue(int64_t value) const;                    // the first one declared with it
    // A member name in any letter case or a decimal value, with white space around; several names
    // parted by commas combine their values.
    std::optional<int64_t> Parse(std::string_view text) const;

  private:
    const Member* FindName(std::string_view name) const;

    std::string_view _type;
    std::vector<Member> _members;
    std::vector<uint32_t> _byName;   // sorted, letter case ignored
    std::vector<uint32_t> _byValue;  // sorted; equal values in the order of their declaration
};

template <class E>
concept NamedEnum = std::is_enum_v<E> && requires { EnumSourceOf(E{}); };

template <NamedEnum E>
const EnumTable& EnumTableOf() {
    static const EnumTable table(EnumSourceOf(E{}));
    return table;
}

[[noreturn]] void ThrowNoMember(const EnumTable& table, std::string_view text);

template <NamedEnum E>
std::string_view EnumTypeName() {
    return EnumSourceOf(E{}).Type;
}

template <NamedEnum E>
std::optional<E> TryParseEnum(std::string_view text) {
    std::optional<int64_t> value = EnumTableOf<E>().Parse(text);
    if (!value || !std::in_range<std::underlying_type_t<E>>(*value)) return std::nullopt;
    return static_cast<E>(*value);
}

template <NamedEnum E>
E ParseEnum(std::string_view text) {
    std::optional<E> value = TryParseEnum<E>(text);
    if (!value) ThrowNoMember(EnumTableOf<E>(), text);
    return *value;
}

// The member's name; of a value without a member its decimal form.
template <NamedEnum E>
std::string EnumName(E value) {
    const EnumTable::Member* member = EnumTableOf<E>().FindValue(static_cast<int64_t>(value));
    return member ? std::string(member->Name) : std::to_string(static_cast<int64_t>(value));
}

template <NamedEnum E>
bool IsEnumMember(E value) {
    return EnumTableOf<E>().FindValue(static_cast<int64_t>(value)) != nullptr;
}

// All members in the order of their declaration.
template <NamedEnum E>
const std::vector<E>& EnumMembers() {
    static const std::vector<E> members = [] {
        std::vector<E> list;
        for (const EnumTable::Member& member : EnumTableOf<E>().Members())
            list.push_back(static_cast<E>(member.Value));
        return list;
    }();
    return members;
}

// An enumeration that is sent or stored as a number of another width.
template <class Wire, class E>
class As {
  public:
    constexpr As() = default;
    constexpr As(E value) : _value(value) {}
    constexpr operator E() const { return _value; }
    constexpr E Get() const { return _value; }

  private:
    E _value{};
};

}  // namespace engine
