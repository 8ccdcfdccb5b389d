/*
 * Writes JSON straight into a string, and reads it from a flat list of nodes. In both classes
 * Field names a member, and a Value or a Begin with its End handles what stands behind the name.
 * The reader's constructor parses the whole text into Document; the later calls only move through
 * its nodes, with the stack Open telling where they are. A Begin that returns true needs its End,
 * and one that returns false must have none, or the brackets and the stack get out of step.
 */
#include "core/common/JsonFields.h"

#include <cmath>
#include <nlohmann/json.hpp>

#include "core/common/Numbers.h"
#include "core/common/Utf8.h"

namespace engine {

// ---- writing ----

void JsonWriter::Put(std::string_view text) {
    // The flag says that a value stands before this one on the same level.
    if (_needsComma) _out += ',';
    _out += text;
    _needsComma = true;
}

void JsonWriter::PutQuoted(std::string_view text) {
    // The library does the escaping. Bytes that are no valid UTF-8 are replaced, where its default
    // would be to throw.
    Put(nlohmann::json(text).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace));
}

bool JsonWriter::Field(std::string_view name) {
    PutQuoted(name);
    _out += ':';
    // The value belongs right behind the colon, without a comma.
    _needsComma = false;
    return true;
}

void JsonWriter::Value(bool& value) { Put(value ? "true" : "false"); }
void JsonWriter::Value(int64_t& value) { Put(std::to_string(value)); }
void JsonWriter::Value(uint64_t& value) { Put(std::to_string(value)); }
// JSON has no infinity and no NaN, so they are written as null.
void JsonWriter::Value(float& value) { Put(std::isfinite(value) ? ToText(value) : "null"); }
void JsonWriter::Value(double& value) { Put(std::isfinite(value) ? ToText(value) : "null"); }
// Null and empty stay apart: one is null, the other "".
void JsonWriter::Value(Text& value) { value.IsNull() ? Put("null") : PutQuoted(value.Get()); }
void JsonWriter::Value(DateTime& value) { PutQuoted(value.Format("MM/dd/yyyy HH:mm:ss")); }
void JsonWriter::Value(TimeSpan& value) { PutQuoted(value.ToString()); }
void JsonWriter::Value(const EnumTable&, int64_t& value) { Put(std::to_string(value)); }

// What is absent becomes a null, with no bracket to close. After an opening bracket the flag is
// cleared, as the first value inside takes no comma.
bool JsonWriter::Begin(bool isThere, char mark) {
    Put(isThere ? std::string_view(&mark, 1) : "null");
    if (isThere) _needsComma = false;
    return isThere;
}

void JsonWriter::End(char mark) {
    // Not through Put, which would set a comma before the closing bracket.
    _out += mark;
    _needsComma = true;
}

// ---- reading ----

// One value. The values inside it follow it; in an object each stands behind its name.
struct JsonReader::Node {
    enum Type { Null, Bool, Signed, Unsigned, Real, String, Object, List };
    Type Kind;
    uint32_t End = 0;    // the node after this one and all that is inside it
    uint32_t Count = 0;  // of the values inside it
    // Kind tells which one counts: Fraction for Real, Text (an index into Texts) for String, Whole
    // for Bool, Signed and Unsigned. Unsigned keeps the bits of a uint64_t in Whole.
    union {
        int64_t Whole;
        double Fraction;
        size_t Text;
    };
};

// The parser's calls arrive in the order of the text and append one node each, names included.
// {"a":[1,2],"b":3} gives seven: the object (End 7, Count 4), "a", the list (End 5, Count 2), 1,
// 2, "b" and 3. Jumping to End thus skips a value with all that it holds. Parsing leaves Open
// empty, and reading starts with it afresh.
struct JsonReader::Document : nlohmann::json_sax<nlohmann::json> {
    static constexpr size_t MaxDepth = 100;

    struct Place {
        uint32_t Node;
        uint32_t Next;  // the value whose turn it is
    };
    std::vector<Node> Nodes;
    std::vector<std::string> Texts;
    std::vector<Place> Open;  // while parsing and while reading: the objects and lists that we are in

    uint32_t Size() const { return static_cast<uint32_t>(Nodes.size()); }
    // End is right at once for a plain value; Finish corrects it for objects and lists. The
    // reference holds only until the next Add, which may move the nodes.
    Node& Add(Node::Type kind) {
        if (!Open.empty()) Nodes[Open.back().Node].Count++;
        Nodes.push_back({kind, Size() + 1, 0, {0}});
        return Nodes.back();
    }
    bool AddText(std::string& text) {
        Add(Node::String).Text = Texts.size();
        Texts.push_back(std::move(text));
        return true;
    }
    bool Begin(Node::Type kind) {
        if (Open.size() == MaxDepth) throw FormatError("the JSON text nests too deeply");
        Add(kind);
        Open.push_back({Size() - 1, 0});
        return true;
    }
    bool Finish() {
        // Everything inside has been added by now, so the next free index is the end.
        Nodes[Open.back().Node].End = Size();
        Open.pop_back();
        return true;
    }

    // In these calls true lets the parser go on, and false would stop it.
    bool null() override { return Add(Node::Null), true; }
    bool boolean(bool value) override { return Add(Node::Bool).Whole = value, true; }
    bool number_integer(int64_t value) override { return Add(Node::Signed).Whole = value, true; }
    bool number_unsigned(uint64_t value) override {
        // Whatever fits into int64_t is kept as Signed, so Unsigned means a value above INT64_MAX.
        bool isSmall = value <= static_cast<uint64_t>(INT64_MAX);
        return Add(isSmall ? Node::Signed : Node::Unsigned).Whole = static_cast<int64_t>(value), true;
    }
    bool number_float(double value, const std::string&) override {
        return Add(Node::Real).Fraction = value, true;
    }
    bool string(std::string& value) override { return AddText(value); }
    bool binary(nlohmann::json::binary_t&) override { return false; }
    bool start_object(size_t) override { return Begin(Node::Object); }
    bool key(std::string& name) override { return AddText(name); }
    bool end_object() override { return Finish(); }
    bool start_array(size_t) override { return Begin(Node::List); }
    bool end_array() override { return Finish(); }
    bool parse_error(size_t position, const std::string&, const nlohmann::detail::exception&) override {
        // Throwing here ends the constructor, so no reader exists with half a document.
        throw FormatError("the text is no JSON from byte " + std::to_string(position) + " on");
    }
};

JsonReader::JsonReader(std::string_view text) : _document(std::make_unique<Document>()) {
    nlohmann::json::sax_parse(text, _document.get());
}

JsonReader::~JsonReader() = default;

// Outside all objects and lists this is the root. Elsewhere the turn passes to the value's End at
// once, so the parent goes on behind it however much of it gets read.
const JsonReader::Node& JsonReader::Next() {
    if (_document->Open.empty()) return _document->Nodes[0];
    uint32_t& next = _document->Open.back().Next;
    const Node& node = _document->Nodes[next];
    next = node.End;
    return node;
}

// Goes from name to name, starting at the first each time, so the members may stand in another
// order than the fields. Of two members with the same name the first one is taken. An object must
// be open.
bool JsonReader::Field(std::string_view name) {
    Document::Place& place = _document->Open.back();
    const std::vector<Node>& nodes = _document->Nodes;
    for (uint32_t at = place.Node + 1; at < nodes[place.Node].End; at = nodes[at + 1].End) {
        if (_document->Texts[nodes[at].Text] != name) continue;
        place.Next = at + 1;
        return true;
    }
    return false;
}

// A null changes nothing. Floating-point fields take every kind of number, integer fields only
// whole ones: even 1.0 is refused.
template <class T>
void JsonReader::ReadNumber(T& value) {
    const Node& node = Next();
    // Only the sign and the upper half can fail: -1 for a uint64_t, or a value above INT64_MAX for
    // an int64_t.
    bool fits = node.Kind == Node::Signed ? std::is_signed_v<T> || node.Whole >= 0
                                          : node.Kind == Node::Unsigned && !std::is_signed_v<T>;
    // Back to uint64_t first; read as signed, the largest value would become -1.
    if (std::is_floating_point_v<T> && node.Kind == Node::Unsigned)
        value = static_cast<T>(static_cast<uint64_t>(node.Whole));
    else if (std::is_floating_point_v<T> && node.Kind == Node::Real)
        value = static_cast<T>(node.Fraction);
    else if (fits)
        value = static_cast<T>(node.Whole);
    else if (node.Kind != Node::Null)
        throw FormatError("a JSON value is no number that its field can hold");
}

void JsonReader::Value(int64_t& value) { ReadNumber(value); }
void JsonReader::Value(uint64_t& value) { ReadNumber(value); }
void JsonReader::Value(float& value) { ReadNumber(value); }
void JsonReader::Value(double& value) { ReadNumber(value); }
void JsonReader::Value(const EnumTable&, int64_t& value) { ReadNumber(value); }

void JsonReader::Value(bool& value) {
    const Node& node = Next();
    if (node.Kind == Node::Bool)
        value = node.Whole;
    else if (node.Kind != Node::Null)
        throw FormatError("a JSON value is neither true nor false");
}

void JsonReader::Value(Text& value) {
    const Node& node = Next();
    switch (node.Kind) {
        // Unlike for numbers, a null overwrites the old value here.
        case Node::Null: value = Text(); break;
        case Node::String: value = _document->Texts[node.Text]; break;
        // A whole number is taken as its digits: 12 reads as "12".
        case Node::Signed: value = std::to_string(node.Whole); break;
        default: throw FormatError("a JSON value is no text");
    }
}

void JsonReader::Value(DateTime& value) {
    Text text;
    Value(text);
    // A null leaves the date as it is.
    if (!text.IsNull()) value = DateTime::Parse(text.Get());
}

void JsonReader::Value(TimeSpan& value) {
    Text text;
    Value(text);
    if (text.IsNull()) return;
    std::optional<TimeSpan> span = TimeSpan::TryParse(text.Get());
    if (!span) throw FormatError("\"" + text.Get() + "\" is no length of time");
    value = *span;
}

bool JsonReader::Begin(int kind, size_t& count) {
    const Node& node = Next();
    // Nothing is opened for a null, so no End may follow.
    if (node.Kind == Node::Null) return false;
    if (node.Kind != kind)
        throw FormatError(kind == Node::List ? "a JSON value is no list" : "a JSON value is no object");
    // The index is found from the node's address, since Next has already moved the parent on.
    uint32_t at = static_cast<uint32_t>(&node - _document->Nodes.data());
    // An object counts names and values, so half of them are its members. The caller must take no
    // more than this count, as Next does not stop at the end.
    count = kind == Node::List ? node.Count : node.Count / 2;
    _document->Open.push_back({at, at + 1});
    return true;
}

bool JsonReader::BeginObject(bool) {
    size_t count;
    return Begin(Node::Object, count);
}
bool JsonReader::BeginList(bool, size_t& count) { return Begin(Node::List, count); }
bool JsonReader::BeginMap(bool, size_t& count) { return Begin(Node::Object, count); }
void JsonReader::EndObject() { _document->Open.pop_back(); }
void JsonReader::EndList() { _document->Open.pop_back(); }
void JsonReader::EndMap() { _document->Open.pop_back(); }

// Name and value are neighbours, and both are fetched by Next, so each Key has to be followed by
// reading its value.
void JsonReader::Key(std::string& key) { key = _document->Texts[Next().Text]; }

}  // namespace engine
