/*
 * Holds the parts of the field visitors that need no template: cutting up field names, reading map
 * keys from text, and LogText. LogText appends to one string while two flags, _isFirst and
 * _afterName, decide where commas go. Every name, value and opening bracket passes through
 * Separate, which uses up both flags, so they are set again only after that call.
 */
#include "core/common/FieldVisitor.h"

#include "core/common/Numbers.h"

namespace engine {

std::string_view FieldNames::Next() {
    size_t comma = _rest.find(',');
    std::string_view name = Trim(_rest.substr(0, comma));
    _rest = comma == std::string_view::npos ? std::string_view() : _rest.substr(comma + 1);
    // The list is source text, so a qualified name such as Base::Id is cut down to Id.
    if (size_t colon = name.rfind(':'); colon != std::string_view::npos) name.remove_prefix(colon + 1);
    return name;
}

void ThrowNarrow() { throw OverflowError("the number does not fit into its field"); }

template <>
std::string KeyFromText<std::string>(const std::string& text) {
    return text;
}
template <>
uint8_t KeyFromText<uint8_t>(const std::string& text) {
    return ParseInteger<uint8_t>(text);
}
template <>
int32_t KeyFromText<int32_t>(const std::string& text) {
    return ParseInteger<int32_t>(text);
}
template <>
uint32_t KeyFromText<uint32_t>(const std::string& text) {
    return ParseInteger<uint32_t>(text);
}
template <>
uint64_t KeyFromText<uint64_t>(const std::string& text) {
    return ParseInteger<uint64_t>(text);
}
// Undoes what KeyText makes of a pair: "5,3" becomes 5 and 3. The cut is at the first comma.
template <class A, class B>
static std::pair<A, B> PairFromText(const std::string& text) {
    size_t comma = text.find(',');
    if (comma == std::string::npos) throw FormatError("\"" + text + "\" is no pair of numbers");
    return {ParseInteger<A>(text.substr(0, comma)), ParseInteger<B>(text.substr(comma + 1))};
}
template <>
std::pair<int32_t, uint8_t> KeyFromText<std::pair<int32_t, uint8_t>>(const std::string& text) {
    return PairFromText<int32_t, uint8_t>(text);
}
template <>
std::pair<int32_t, int32_t> KeyFromText<std::pair<int32_t, int32_t>>(const std::string& text) {
    return PairFromText<int32_t, int32_t>(text);
}

// The marks are in lower case and may stand anywhere in the name, so "UserLoginKey" is masked by
// "loginkey".
bool LogText::IsSecret(std::string_view name) {
    std::string lower(name);
    for (char& c : lower) c = static_cast<char>(c >= 'A' && c <= 'Z' ? c + 32 : c);
    for (std::string_view mark :
         {"idkey", "loginkey", "accountcode", "tempkey", "token", "password", "socialid", "googleid",
          "facebookid", "appleid", "email", "mailaddress", "secret"}) {
        if (lower.find(mark) != std::string::npos) return true;
    }
    return false;
}

// In "{Id: 3, Name: Mina}" Id follows the bracket and 3 follows its name, so neither gets a comma;
// Name follows a finished value and does.
void LogText::Separate() {
    if (!_isFirst && !_afterName) _out += ", ";
    _isFirst = _afterName = false;
}

void LogText::Put(std::string_view text) {
    Separate();
    _out += text;
}

bool LogText::Field(std::string_view name) {
    Separate();
    _out += name;
    _out += ": ";
    if (IsSecret(name)) {
        _out += "***";
        // The answer false makes VisitNamed skip the value. _afterName stays false, so the next
        // field still gets its comma.
        return false;
    }
    _afterName = true;
    return true;
}

void LogText::Value(bool& value) { Put(value ? "true" : "false"); }
void LogText::Value(int64_t& value) { Put(std::to_string(value)); }
void LogText::Value(uint64_t& value) { Put(std::to_string(value)); }
void LogText::Value(float& value) { Put(ToText(value)); }
void LogText::Value(double& value) { Put(ToText(value)); }
void LogText::Value(Text& value) { Put(value.IsNull() ? "null" : value.Get()); }
void LogText::Value(DateTime& value) { Put(value.ToString()); }
void LogText::Value(TimeSpan& value) { Put(value.ToString()); }
void LogText::Value(const EnumTable& table, int64_t& value) {
    const EnumTable::Member* member = table.FindValue(value);
    // A value without a member of its own, such as a combination of several, shows as its number.
    Put(member ? std::string(member->Name) : std::to_string(value));
}

bool LogText::Begin(bool isThere, char mark) {
    if (!isThere) {
        Put("null");
        // The "null" is complete in itself: no bracket is open, and the caller must not call an
        // End.
        return false;
    }
    Put({&mark, 1});
    // Must come after Put, which clears the flag; otherwise the first item would start with a
    // comma.
    _isFirst = true;
    return true;
}

bool LogText::BeginObject(bool isThere) { return Begin(isThere, '{'); }
bool LogText::BeginList(bool isThere, size_t&) { return Begin(isThere, '['); }
bool LogText::BeginMap(bool isThere, size_t&) { return Begin(isThere, '{'); }

void LogText::EndObject() {
    _out += '}';
    // After an empty "{}" _isFirst is still set; left so, the next item would lack its comma.
    _isFirst = _afterName = false;
}
void LogText::EndList() {
    _out += ']';
    _isFirst = false;
}
void LogText::EndMap() { EndObject(); }

void LogText::Key(std::string& key) {
    Put(key);
    _out += ": ";
    _afterName = true;
}

}  // namespace engine
