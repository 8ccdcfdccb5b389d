// Names and values of a record's fields, for log texts and JSON. A record lists its fields once
// (FIELDS in SerializeData.h); a visitor then writes or reads them all.
#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "core/common/Collections.h"
#include "core/common/DateTime.h"
#include "core/common/Enum.h"
#include "core/common/Text.h"

namespace engine {

// One set of calls serves both directions: a writer takes the values it is handed, a reader stores
// into the same references. The templates below make the calls in a fixed order: Field or Key,
// then one value, which may itself be an object, list or map between its Begin and End.
class FieldVisitor {
  public:
    virtual ~FieldVisitor() = default;
    // The templates ask this before they store anything back, so a visitor that answers false
    // leaves numbers, lists and maps as they were.
    virtual bool IsReading() const = 0;

    virtual bool Field(std::string_view name) = 0;  // begins a field; false: leave it as it is
    virtual void Value(bool& value) = 0;
    virtual void Value(int64_t& value) = 0;
    virtual void Value(uint64_t& value) = 0;
    virtual void Value(float& value) = 0;
    virtual void Value(double& value) = 0;
    virtual void Value(Text& value) = 0;
    virtual void Value(DateTime& value) = 0;
    virtual void Value(TimeSpan& value) = 0;
    // The value travels as 64 bits with its table, so that the visitor can use names without
    // knowing the enumeration's type.
    virtual void Value(const EnumTable& table, int64_t& value) = 0;

    // Each answers whether there is one; a writer is told, a reader finds out. Only then an End follows.
    virtual bool BeginObject(bool isThere) = 0;
    virtual void EndObject() = 0;
    // A writer is given the count; a reader sets it, and the list is then resized to it.
    virtual bool BeginList(bool isThere, size_t& count) = 0;  // then so many values
    virtual void EndList() = 0;
    virtual bool BeginMap(bool isThere, size_t& count) = 0;  // then so many keys, each with its value
    virtual void Key(std::string& key) = 0;
    virtual void EndMap() = 0;
};

// Gives the names in the list that FIELDS was called with, one after another.
class FieldNames {
  public:
    // Keeps only a view, so the list's text must live as long as this object.
    explicit FieldNames(std::string_view list) : _rest(list) {}
    std::string_view Next();

  private:
    std::string_view _rest;
};

template <class T>
concept HasFields = requires(T& record, FieldVisitor& visitor) { record.VisitFields(visitor); };

[[noreturn]] void ThrowNarrow();

// Declared ahead of FieldKind, whose specialisations call it for their items and so nest to any
// depth.
template <class T>
void Visit(FieldVisitor& visitor, T& value);

// The text form of a map key. A pair joins its two parts, so (5, 3) becomes "5,3", and KeyFromText
// has to read that form back.
template <class K>
std::string KeyText(const K& key) {
    if constexpr (std::is_convertible_v<const K&, std::string>)
        return key;
    else if constexpr (std::is_enum_v<K>)
        return EnumName(key);
    else if constexpr (std::is_arithmetic_v<K>)
        return std::to_string(key);
    else
        return KeyText(key.first) + "," + KeyText(key.second);
}

// Has no general body: a key type that is not a named enumeration needs a specialisation of its
// own, like those in FieldVisitor.cpp.
template <class K>
K KeyFromText(const std::string& text);
template <NamedEnum K>
K KeyFromText(const std::string& text) {
    return ParseEnum<K>(text);
}

// Widens to 64 bits of the same signedness, so that visitors need only two integer overloads.
template <class T>
void VisitNumber(FieldVisitor& visitor, T& value) {
    using Wide = std::conditional_t<std::is_signed_v<T>, int64_t, uint64_t>;
    Wide wide = static_cast<Wide>(value);
    visitor.Value(wide);
    if (!visitor.IsReading()) return;
    // Casting there and back shows whether the number fits: 300 read for a uint8_t becomes 44,
    // which differs, so it throws before the field is changed.
    if (static_cast<Wide>(static_cast<T>(wide)) != wide) ThrowNarrow();
    value = static_cast<T>(wide);
}

// Chooses by type how a field is visited. This general form takes numbers, enumerations, records
// and the types that have a Value overload of their own; the specialisations below take strings,
// holders and containers.
template <class T>
struct FieldKind {
    static void Visit(FieldVisitor& visitor, T& value) {
        // bool has to be caught here, because it also counts as integral and would otherwise go
        // out as a number.
        if constexpr (std::is_same_v<T, bool> || std::is_floating_point_v<T>) {
            visitor.Value(value);
        } else if constexpr (std::is_integral_v<T>) {
            VisitNumber(visitor, value);
        } else if constexpr (std::is_enum_v<T>) {
            int64_t number = static_cast<int64_t>(value);
            visitor.Value(EnumTableOf<T>(), number);
            if (visitor.IsReading()) value = static_cast<T>(number);
        } else if constexpr (HasFields<T>) {
            // A reader may still find no object here; the record then keeps its values and no End
            // follows.
            if (!visitor.BeginObject(true)) return;
            value.VisitFields(visitor);
            visitor.EndObject();
        } else {
            visitor.Value(value);
        }
    }
};

template <>
struct FieldKind<std::string> {
    static void Visit(FieldVisitor& visitor, std::string& value) {
        // The content is moved into the Text, so it has to be put back for a writer too. A
        // std::string has no null state, hence OrEmpty.
        Text text(std::move(value));
        visitor.Value(text);
        value = text.OrEmpty();
    }
};

template <class Wire, class E>
struct FieldKind<As<Wire, E>> {
    // Visited just like a plain E; the width in Wire plays no part here.
    static void Visit(FieldVisitor& visitor, As<Wire, E>& value) {
        E member = value;
        FieldKind<E>::Visit(visitor, member);
        value = member;
    }
};

// A record without named fields shows its own text.
template <class T>
void VisitRecord(FieldVisitor& visitor, T& record) {
    // Only the branch that fits is compiled, so a type needs either VisitFields or ToString.
    if constexpr (HasFields<T>) {
        record.VisitFields(visitor);
    } else {
        Text text(record.ToString());
        visitor.Value(text);
    }
}

// Pointers and std::optional: there or not.
template <class Holder>
struct HolderFields {
    static void Visit(FieldVisitor& visitor, Holder& value) {
        if (!visitor.BeginObject(static_cast<bool>(value))) {
            // What was read as absent also clears a value that was there before.
            if (visitor.IsReading()) value = {};
            return;
        }
        // Reading fills a new object instead of the old one. Other shared_ptr owners keep theirs
        // unchanged, and fields that are not read have their defaults, not earlier values.
        if (visitor.IsReading()) value = MakeNew(value);
        VisitRecord(visitor, *value);
        visitor.EndObject();
    }

  private:
    // The argument only selects the overload by its type; its value is not used. T must be default
    // constructible.
    template <class T>
    static std::shared_ptr<T> MakeNew(const std::shared_ptr<T>&) {
        return std::make_shared<T>();
    }
    template <class T>
    static std::unique_ptr<T> MakeNew(const std::unique_ptr<T>&) {
        return std::make_unique<T>();
    }
    template <class T>
    static T MakeNew(const std::optional<T>&) {
        return T();
    }
};
template <class T>
struct FieldKind<std::shared_ptr<T>> : HolderFields<std::shared_ptr<T>> {};
template <class T>
struct FieldKind<std::unique_ptr<T>> : HolderFields<std::unique_ptr<T>> {};
template <class T>
struct FieldKind<std::optional<T>> : HolderFields<std::optional<T>> {};

template <class Items>
struct ListFields {
    static void Visit(FieldVisitor& visitor, Items& items) {
        size_t count = items.size();
        if (!visitor.BeginList(!IsNull(items), count)) {
            if (visitor.IsReading()) items = {};
            return;
        }
        if (visitor.IsReading()) {
            // Emptied first, so that resize makes every item anew and nothing of the old items
            // shows through.
            items.clear();
            items.resize(count);
        }
        // By reference, so that a reader's values land in the list itself. The engine:: is needed
        // because the plain name would find this struct's own Visit.
        for (auto& item : items) engine::Visit(visitor, item);
        visitor.EndList();
    }

  private:
    static bool IsNull(const Items& items) {
        // A std::vector has no IsNull and so always counts as there; a list read as absent leaves
        // it empty.
        if constexpr (requires { items.IsNull(); })
            return items.IsNull();
        else
            return false;
    }
};
template <class T>
struct FieldKind<List<T>> : ListFields<List<T>> {};
template <class T>
struct FieldKind<Array<T>> : ListFields<Array<T>> {};
template <class T>
struct FieldKind<std::vector<T>> : ListFields<std::vector<T>> {};

template <class T>
struct FieldKind<HashSet<T>> {
    static void Visit(FieldVisitor& visitor, HashSet<T>& set) {
        // The set goes through a List, so it looks like a list to the visitor. Writing visits
        // copies of the items.
        List<T> items = set.IsNull() ? List<T>() : List<T>(set.begin(), set.end());
        engine::Visit(visitor, items);
        if (!visitor.IsReading()) return;
        // Keeps an absent set apart from one that is there but empty.
        set = items.IsNull() ? HashSet<T>() : HashSet<T>(Present);
        for (T& item : items) set.Add(std::move(item));
    }
};

template <class K, class V>
struct FieldKind<Dict<K, V>> {
    static void Visit(FieldVisitor& visitor, Dict<K, V>& dict) {
        size_t count = dict.size();
        if (!visitor.BeginMap(!dict.IsNull(), count)) {
            if (visitor.IsReading()) dict = {};
            return;
        }
        if (visitor.IsReading()) {
            // Starts from a fresh map that is there, so entries from before the reading are gone
            // even when the count is 0.
            dict = Dict<K, V>(Present);
            for (size_t i = 0; i < count; i++) {
                std::string key;
                visitor.Key(key);
                V value{};
                // The key must be read before its value, in the same order as the writing branch
                // below gives them.
                engine::Visit(visitor, value);
                dict.Add(KeyFromText<K>(key), std::move(value));
            }
        } else {
            for (auto& [key, value] : dict) {
                // Key takes a reference that a reader may fill, so the writer hands over a text of
                // its own, never the map's key.
                std::string text = KeyText(key);
                visitor.Key(text);
                engine::Visit(visitor, value);
            }
        }
        visitor.EndMap();
    }
};

// As a value, the pair (3, 7) shows in a log as "{Key: 3, Value: 7}"; as a map key it is the text
// "3,7".
template <class A, class B>
struct FieldKind<std::pair<A, B>> {
    static void Visit(FieldVisitor& visitor, std::pair<A, B>& pair) {
        if (!visitor.BeginObject(true)) return;
        if (visitor.Field("Key")) engine::Visit(visitor, pair.first);
        if (visitor.Field("Value")) engine::Visit(visitor, pair.second);
        visitor.EndObject();
    }
};

template <class T>
void Visit(FieldVisitor& visitor, T& value) {
    FieldKind<T>::Visit(visitor, value);
}

// Names and fields are matched by position alone, so both must have the same order. The fold runs
// from left to right, and a refused field has already used up its name, so the ones after it stay
// in step.
template <class... Fields>
void VisitNamed(FieldVisitor& visitor, std::string_view names, Fields&... fields) {
    FieldNames list(names);
    ((visitor.Field(list.Next()) ? Visit(visitor, fields) : void()), ...);
}

// "{Id: 3, Name: Mina, Token: ***}": what the log shows of a record. Secrets are masked by their names,
// also inside nested records.
class LogText : public FieldVisitor {
  public:
    template <HasFields T>
    static std::string Of(const T& record) {
        LogText text;
        // Goes through Visit rather than VisitFields, so that the outermost record gets its braces
        // too. The cast is needed because visitors take references that can be changed.
        Visit(text, const_cast<T&>(record));  // it only reads
        return std::move(text._out);
    }
    static bool IsSecret(std::string_view fieldName);

    bool IsReading() const override { return false; }
    bool Field(std::string_view name) override;
    void Value(bool& value) override;
    void Value(int64_t& value) override;
    void Value(uint64_t& value) override;
    void Value(float& value) override;
    void Value(double& value) override;
    void Value(Text& value) override;
    void Value(DateTime& value) override;
    void Value(TimeSpan& value) override;
    void Value(const EnumTable& table, int64_t& value) override;
    bool BeginObject(bool isThere) override;
    void EndObject() override;
    bool BeginList(bool isThere, size_t& count) override;
    void EndList() override;
    bool BeginMap(bool isThere, size_t& count) override;
    void Key(std::string& key) override;
    void EndMap() override;

  private:
    bool Begin(bool isThere, char mark);
    void Put(std::string_view text);
    void Separate();

    std::string _out;
    // True at the very start and right after an opening bracket, where no comma belongs.
    bool _isFirst = true;
    // True between "name: " and its value, which must follow without a comma.
    bool _afterName = false;
};

}  // namespace engine
