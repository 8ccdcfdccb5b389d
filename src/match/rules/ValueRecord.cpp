/*
 * Builds one line of log text from a record's fields. A single flag carries over from call to call
 * and tells whether the next piece needs a comma before it, so names, values and brackets have to
 * arrive in the order of the visit.
 */
#include "match/rules/ValueRecord.h"

#include "core/common/Numbers.h"

namespace vyr {

void PairText::Put(std::string_view text) {
    if (_needsComma) _out += ", ";
    _out += text;
    _needsComma = true;
}

bool PairText::Field(std::string_view name) {
    Put(name);
    _out += ':';
    _needsComma = false;
    return true;
}

void PairText::Key(std::string& key) { Field(key); }

// An absent one leaves its place empty but still counts as a value: A absent and B 1 give "A:,
// B:1".
bool PairText::Begin(bool isThere) {
    Put(isThere ? "(" : "");
    _needsComma = !isThere;
    return isThere;
}

void PairText::End() {
    _out += ')';
    _needsComma = true;
}

void PairText::Value(bool& value) { Put(value ? "True" : "False"); }
void PairText::Value(int64_t& value) { Put(std::to_string(value)); }
void PairText::Value(uint64_t& value) { Put(std::to_string(value)); }
void PairText::Value(float& value) { Put(ToText(value)); }
void PairText::Value(double& value) { Put(ToText(value)); }
void PairText::Value(Text& value) { Put(value.OrEmpty()); }
void PairText::Value(DateTime& value) { Put(value.ToString()); }
void PairText::Value(TimeSpan& value) { Put(value.ToString()); }
// A number the table has no name for is shown as it is.
void PairText::Value(const EnumTable& table, int64_t& value) {
    const EnumTable::Member* member = table.FindValue(value);
    Put(member ? std::string(member->Name) : std::to_string(value));
}

}  // namespace vyr
