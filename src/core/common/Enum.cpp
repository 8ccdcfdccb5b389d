/*
 * Turns the text of an enumeration's declaration into a table that finds members by value or by
 * name. The constructor cuts that text at its commas, numbers the members as C++ does and then
 * sorts two lists of positions, which FindValue and FindName search by halving. Parse relies on
 * FindName. The names are views into the declaration's text, so that text must outlive the table,
 * as the literals from ENUM do.
 */
#include "core/common/Enum.h"

#include "core/common/Errors.h"
#include "core/common/Numbers.h"

namespace engine {

namespace {

char Lower(char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; }

// Only A to Z are folded. When one text is the beginning of the other, the shorter sorts first.
int CompareIgnoringCase(std::string_view a, std::string_view b) {
    size_t length = std::min(a.size(), b.size());
    for (size_t i = 0; i < length; i++) {
        if (int difference = Lower(a[i]) - Lower(b[i])) return difference;
    }
    return a.size() < b.size() ? -1 : a.size() > b.size();
}

// Without a comma the whole text is the part and nothing is left, which ends the loops of both
// callers.
std::string_view TakePart(std::string_view& text) {
    size_t comma = text.find(',');
    std::string_view part = Trim(text.substr(0, comma));
    text = comma == std::string_view::npos ? std::string_view() : text.substr(comma + 1);
    return part;
}

}  // namespace

EnumTable::EnumTable(EnumSource source) : _type(source.Type) {
    int64_t next = 0;
    for (std::string_view rest = source.Members; !rest.empty();) {
        std::string_view part = TakePart(rest);
        if (part.empty()) continue;  // a comma after the last member
        size_t equals = part.find('=');
        if (equals != std::string_view::npos) {
            std::string_view value = Trim(part.substr(equals + 1));
            part = Trim(part.substr(0, equals));
            std::optional<int64_t> number = TryParseInteger<int64_t>(value);
            for (const Member& member : _members) {
                if (!number && member.Name == value) number = member.Value;
            }
            if (!number)
                throw DataError("the value of " + std::string(_type) + "::" + std::string(part) +
                                " is no number");
            next = *number;
        }
        // Counting goes on from the last value: "None, Google, Apple = 2, OneStore = 6" gives 0,
        // 1, 2 and 6.
        _members.push_back({part, next++});
    }
    for (uint32_t i = 0; i < _members.size(); i++) {
        _byName.push_back(i);
        _byValue.push_back(i);
    }
    // FindName must search with this same comparison, or the halving would miss members.
    std::stable_sort(_byName.begin(), _byName.end(), [this](uint32_t a, uint32_t b) {
        return CompareIgnoringCase(_members[a].Name, _members[b].Name) < 0;
    });
    // Stable, so that of several members with one value the first declared stays in front, where
    // lower_bound in FindValue lands.
    std::stable_sort(_byValue.begin(), _byValue.end(),
                     [this](uint32_t a, uint32_t b) { return _members[a].Value < _members[b].Value; });
}

const EnumTable::Member* EnumTable::FindValue(int64_t value) const {
    auto found = std::lower_bound(_byValue.begin(), _byValue.end(), value,
                                  [this](uint32_t i, int64_t v) { return _members[i].Value < v; });
    return found != _byValue.end() && _members[*found].Value == value ? &_members[*found] : nullptr;
}

const EnumTable::Member* EnumTable::FindName(std::string_view name) const {
    auto found = std::lower_bound(
        _byName.begin(), _byName.end(), name,
        [this](uint32_t i, std::string_view n) { return CompareIgnoringCase(_members[i].Name, n) < 0; });
    bool same = found != _byName.end() && CompareIgnoringCase(_members[*found].Name, name) == 0;
    return same ? &_members[*found] : nullptr;
}

// With Google = 1 and Apple = 2, "Google, Apple" gives 1 | 2 = 3. A number needs no member of that
// value; TryParseEnum only checks that the result fits the underlying type.
std::optional<int64_t> EnumTable::Parse(std::string_view text) const {
    if (Trim(text).empty()) return std::nullopt;
    int64_t value = 0;
    do {
        std::string_view part = TakePart(text);
        if (const Member* member = FindName(part)) {
            value |= member->Value;
        } else if (std::optional<int64_t> number = TryParseInteger<int64_t>(part)) {
            value |= *number;
        } else {
            return std::nullopt;
        }
    } while (!text.empty());
    return value;
}

void ThrowNoMember(const EnumTable& table, std::string_view text) {
    throw FormatError("\"" + std::string(text) + "\" is no member of " + std::string(table.Type()));
}

}  // namespace engine
