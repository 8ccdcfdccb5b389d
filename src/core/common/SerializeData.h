// The one binary form of packets, records and match notices, read and written in a buffer that the caller
// owns, at an index that moves on. Numbers are little-endian and follow each other without gaps.
//
// A record lists its fields once, in the order of the wire:
//
//   struct Prize : SerializeData {
//       int32_t ClassId = 0;
//       Text Name;                              // may be absent, which differs from empty
//       As<uint8_t, StoreType> Store{};         // an enumeration sent as one byte
//       List<std::shared_ptr<Coin>> Coins;
//       FIELDS(ClassId, Name, Store, Coins)     // after those of a base: FIELDS_AFTER(Base, ...)
//   };
//
// The form is chosen by the exact type; a type without a form does not compile. Every read is checked
// against the bytes that are left, and a count before anything is allocated for it.
#pragma once
#include <bit>
#include <cstring>
#include <memory>
#include <span>

#include "core/common/Collections.h"
#include "core/common/DateTime.h"
#include "core/common/Enum.h"
#include "core/common/FieldVisitor.h"
#include "core/common/Text.h"

namespace vyr {
using namespace engine;

static_assert(std::endian::native == std::endian::little);

using Bytes = std::span<uint8_t>;
using ConstBytes = std::span<const uint8_t>;

class ISerializeData {
  public:
    virtual ~ISerializeData() = default;
    virtual void Serialize(Bytes buffer, int32_t& index) const = 0;
    virtual void Deserialize(ConstBytes buffer, int32_t& index) = 0;
};

[[noreturn]] void ThrowPastEnd(int32_t index, size_t size, size_t length);
[[noreturn]] void ThrowBadCount(int32_t count);

// Moves the index past so many bytes and answers the first of them.
inline uint8_t* TakeBytes(Bytes buffer, int32_t& index, size_t size) {
    if (index < 0 || size > buffer.size() || static_cast<size_t>(index) > buffer.size() - size) {
        ThrowPastEnd(index, size, buffer.size());
    }
    uint8_t* at = buffer.data() + index;
    index += static_cast<int32_t>(size);
    return at;
}
inline const uint8_t* TakeBytes(ConstBytes buffer, int32_t& index, size_t size) {
    return TakeBytes(Bytes(const_cast<uint8_t*>(buffer.data()), buffer.size()), index, size);
}

// The form of one type: Write, Read, and the fewest bytes that a value takes.
template <class T>
struct Wire;

class SerializeData : public ISerializeData {
  public:
    template <class T>
    static void Serialize(Bytes buffer, int32_t& index, const T& value) {
        Wire<T>::Write(buffer, index, value);
    }
    template <class T>
    static void Deserialize(ConstBytes buffer, int32_t& index, T& value) {
        Wire<T>::Read(buffer, index, value);
    }

    using ISerializeData::Deserialize;
    using ISerializeData::Serialize;
};

// All bytes of a record, however many. It is written once if there are no more than so many.
std::vector<uint8_t> ToBytes(const ISerializeData& record, size_t likelySize = 4096);

// A record written without the presence byte before it.
template <class T>
struct Inline {
    T Value;
    T* operator->() { return &Value; }
    const T* operator->() const { return &Value; }
    void VisitFields(FieldVisitor& visitor) { Value.VisitFields(visitor); }
};

#define FIELDS(...)                                                       \
    void Serialize(::vyr::Bytes buffer, int32_t& index) const override {  \
        ::vyr::WriteFields(buffer, index __VA_OPT__(, ) __VA_ARGS__);     \
    }                                                                     \
    void Deserialize(::vyr::ConstBytes buffer, int32_t& index) override { \
        ::vyr::ReadFields(buffer, index __VA_OPT__(, ) __VA_ARGS__);      \
    }                                                                     \
    NAMED_FIELDS(__VA_ARGS__)

#define FIELDS_AFTER(Base, ...)                                           \
    void Serialize(::vyr::Bytes buffer, int32_t& index) const override {  \
        Base::Serialize(buffer, index);                                   \
        ::vyr::WriteFields(buffer, index __VA_OPT__(, ) __VA_ARGS__);     \
    }                                                                     \
    void Deserialize(::vyr::ConstBytes buffer, int32_t& index) override { \
        Base::Deserialize(buffer, index);                                 \
        ::vyr::ReadFields(buffer, index __VA_OPT__(, ) __VA_ARGS__);      \
    }                                                                     \
    NAMED_FIELDS_AFTER(Base, __VA_ARGS__)

// Only names and values, for what is never sent in binary form, or writes itself.
#define NAMED_FIELDS(...)                                                       \
    void VisitFields(::engine::FieldVisitor& visitor) {                         \
        ::engine::VisitNamed(visitor, #__VA_ARGS__ __VA_OPT__(, ) __VA_ARGS__); \
    }                                                                           \
    template <class TakeFields>                                                 \
    void WithFields(TakeFields takeFields) {                                    \
        takeFields(__VA_ARGS__);                                                \
    }
#define NAMED_FIELDS_AFTER(Base, ...)                                           \
    void VisitFields(::engine::FieldVisitor& visitor) {                         \
        Base::VisitFields(visitor);                                             \
        ::engine::VisitNamed(visitor, #__VA_ARGS__ __VA_OPT__(, ) __VA_ARGS__); \
    }

// Lists from outside may hold places without a record, which nobody wants to meet.
template <class Message>
void DropAbsentRecords(Message& message) {
    auto drop = []<class Field>(Field& field) {
        if constexpr (requires {
                          typename Field::value_type::element_type;
                          field.Items();
                      })
            if (!field.IsNull()) std::erase(field.Make(), nullptr);
    };
    auto dropAll = [drop](auto&... fields) { (drop(fields), ...); };
    if constexpr (requires { message.WithFields(dropAll); }) message.WithFields(dropAll);
}

template <class... Fields>
void WriteFields(Bytes buffer, int32_t& index, const Fields&... fields) {
    (Wire<Fields>::Write(buffer, index, fields), ...);
}
template <class... Fields>
void ReadFields(ConstBytes buffer, int32_t& index, Fields&... fields) {
    (Wire<Fields>::Read(buffer, index, fields), ...);
}

// ---- numbers and moments ----

template <class T>
requires(std::is_arithmetic_v<T> && !std::is_same_v<T, bool> && !std::is_same_v<T, char> &&
         !std::is_same_v<T, char16_t> && !std::is_same_v<T, wchar_t> &&
         !std::is_same_v<T, char32_t>) struct Wire<T> {
    static constexpr size_t MinSize = sizeof(T);
    static void Write(Bytes buffer, int32_t& index, T value) {
        std::memcpy(TakeBytes(buffer, index, sizeof(T)), &value, sizeof(T));
    }
    static void Read(ConstBytes buffer, int32_t& index, T& value) {
        std::memcpy(&value, TakeBytes(buffer, index, sizeof(T)), sizeof(T));
    }
};

template <>
struct Wire<bool> {
    static constexpr size_t MinSize = 1;
    static void Write(Bytes buffer, int32_t& index, bool value) { *TakeBytes(buffer, index, 1) = value; }
    static void Read(ConstBytes buffer, int32_t& index, bool& value) {
        value = *TakeBytes(buffer, index, 1) == 1;
    }
};

// A character takes four bytes, of which the last two are left as they are.
template <>
struct Wire<char16_t> {
    static constexpr size_t MinSize = 4;
    static void Write(Bytes buffer, int32_t& index, char16_t value) {
        std::memcpy(TakeBytes(buffer, index, 4), &value, 2);
    }
    static void Read(ConstBytes buffer, int32_t& index, char16_t& value) {
        std::memcpy(&value, TakeBytes(buffer, index, 4), 2);
    }
};

template <class W, class E>
struct Wire<As<W, E>> {
    static constexpr size_t MinSize = sizeof(W);
    static void Write(Bytes buffer, int32_t& index, As<W, E> value) {
        Wire<W>::Write(buffer, index, static_cast<W>(value.Get()));
    }
    static void Read(ConstBytes buffer, int32_t& index, As<W, E>& value) {
        W number;
        Wire<W>::Read(buffer, index, number);
        value = static_cast<E>(number);
    }
};

template <>
struct Wire<DateTime> {
    static constexpr size_t MinSize = 8;
    static void Write(Bytes buffer, int32_t& index, DateTime value) {
        Wire<int64_t>::Write(buffer, index, value.Ticks());
    }
    static void Read(ConstBytes buffer, int32_t& index, DateTime& value);
};

template <>
struct Wire<TimeSpan> {
    static constexpr size_t MinSize = 8;
    static void Write(Bytes buffer, int32_t& index, TimeSpan value) {
        Wire<int64_t>::Write(buffer, index, value.Ticks());
    }
    static void Read(ConstBytes buffer, int32_t& index, TimeSpan& value) {
        int64_t ticks;
        Wire<int64_t>::Read(buffer, index, ticks);
        value = TimeSpan(ticks);
    }
};

// ---- texts ----

template <>
struct Wire<Text> {
    static constexpr size_t MinSize = 4;
    static void Write(Bytes buffer, int32_t& index, const Text& value);
    static void Read(ConstBytes buffer, int32_t& index, Text& value);
};

template <>
struct Wire<std::string> {  // never written as absent; an absent one reads as empty
    static constexpr size_t MinSize = 4;
    static void Write(Bytes buffer, int32_t& index, const std::string& value);
    static void Read(ConstBytes buffer, int32_t& index, std::string& value);
};

// ---- nested records: a presence byte, then the record ----

template <class T>
concept Record = std::is_base_of_v<ISerializeData, T>;

template <Record T>
struct Wire<T> {
    static constexpr size_t MinSize = 1;
    static void Write(Bytes buffer, int32_t& index, const T& value) {
        Wire<bool>::Write(buffer, index, true);
        value.Serialize(buffer, index);
    }
    static void Read(ConstBytes buffer, int32_t& index, T& value) {
        bool isThere;
        Wire<bool>::Read(buffer, index, isThere);
        value = T();
        if (isThere) value.Deserialize(buffer, index);
    }
};

template <class T>
struct Wire<Inline<T>> {
    static constexpr size_t MinSize = 1;
    static void Write(Bytes buffer, int32_t& index, const Inline<T>& value) {
        value.Value.Serialize(buffer, index);
    }
    static void Read(ConstBytes buffer, int32_t& index, Inline<T>& value) {
        value.Value.Deserialize(buffer, index);
    }
};

template <class Holder, class T>
struct HolderWire {
    static constexpr size_t MinSize = 1;
    static void Write(Bytes buffer, int32_t& index, const Holder& value) {
        Wire<bool>::Write(buffer, index, static_cast<bool>(value));
        if (value) value->Serialize(buffer, index);
    }
    static void Read(ConstBytes buffer, int32_t& index, Holder& value) {
        bool isThere;
        Wire<bool>::Read(buffer, index, isThere);
        value = {};
        if (!isThere) return;
        if constexpr (std::is_same_v<Holder, std::optional<T>>)
            value.emplace();
        else if constexpr (std::is_same_v<Holder, std::shared_ptr<T>>)
            value = std::make_shared<T>();
        else
            value = std::make_unique<T>();
        value->Deserialize(buffer, index);
    }
};
template <class T>
struct Wire<std::shared_ptr<T>> : HolderWire<std::shared_ptr<T>, T> {};
template <class T>
struct Wire<std::unique_ptr<T>> : HolderWire<std::unique_ptr<T>, T> {};
template <Record T>
struct Wire<std::optional<T>> : HolderWire<std::optional<T>, T> {};

template <class T>
struct IsNested : std::bool_constant<Record<T>> {};
template <class T>
struct IsNested<std::shared_ptr<T>> : std::true_type {};
template <class T>
struct IsNested<std::unique_ptr<T>> : std::true_type {};

// ---- lists and maps: a count, -1 for an absent one, then the elements ----

inline void WriteCount(Bytes buffer, int32_t& index, bool isNull, size_t count) {
    Wire<int32_t>::Write(buffer, index, isNull ? -1 : static_cast<int32_t>(count));
}

// Refuses a count for which not enough bytes are left.
int32_t ReadCount(ConstBytes buffer, int32_t& index, size_t minSize);

// Walks numbers that lie at an odd address in a buffer.
template <class T>
class PackedNumbers {
  public:
    using iterator_category = std::random_access_iterator_tag;
    using value_type = T;
    using difference_type = std::ptrdiff_t;
    using pointer = const T*;
    using reference = T;

    explicit PackedNumbers(const uint8_t* at) : _at(at) {}
    T operator*() const {
        T value;
        std::memcpy(&value, _at, sizeof(T));
        return value;
    }
    PackedNumbers& operator++() {
        _at += sizeof(T);
        return *this;
    }
    friend difference_type operator-(PackedNumbers a, PackedNumbers b) {
        return (a._at - b._at) / static_cast<difference_type>(sizeof(T));
    }
    friend bool operator==(PackedNumbers a, PackedNumbers b) = default;

  private:
    const uint8_t* _at;
};

template <class T, class Items>
struct SequenceWire {
    static constexpr size_t MinSize = 4;
    // Numbers move as one block.
    static constexpr bool IsBlock =
        std::is_arithmetic_v<T> && !std::is_same_v<T, bool> && !std::is_same_v<T, char16_t>;

    static void Write(Bytes buffer, int32_t& index, const Items& items) {
        WriteCount(buffer, index, items.IsNull(), items.size());
        if constexpr (IsBlock) {
            size_t size = items.size() * sizeof(T);
            uint8_t* at = TakeBytes(buffer, index, size);
            if (size) std::memcpy(at, items.data(), size);
        } else {
            for (const T& item : items) Wire<T>::Write(buffer, index, item);
        }
    }

    static void Read(ConstBytes buffer, int32_t& index, Items& items) {
        int32_t count = ReadCount(buffer, index, Wire<T>::MinSize);
        if (count < 0) {
            // A list takes a damaged count as none at all, an array does not.
            if (count != -1 && std::is_same_v<Items, Array<T>>) ThrowBadCount(count);
            items = count == -1 ? Items() : Items(Present);
            return;
        }
        if constexpr (IsBlock) {
            size_t size = static_cast<size_t>(count) * sizeof(T);
            const uint8_t* at = TakeBytes(buffer, index, size);
            bool isAligned = reinterpret_cast<uintptr_t>(at) % alignof(T) == 0;
            if (isAligned)
                items = Items(reinterpret_cast<const T*>(at), reinterpret_cast<const T*>(at + size));
            else
                items = Items(PackedNumbers<T>(at), PackedNumbers<T>(at + size));
        } else {
            auto& plain = items.Make();
            plain.clear();
            plain.resize(static_cast<size_t>(count));
            for (T& item : plain) Wire<T>::Read(buffer, index, item);
        }
    }
};
template <class T>
struct Wire<List<T>> : SequenceWire<T, List<T>> {};
template <class T>
struct Wire<Array<T>> : SequenceWire<T, Array<T>> {};

template <class A, class B>
struct Wire<std::pair<A, B>> {
    static constexpr size_t MinSize = Wire<A>::MinSize + Wire<B>::MinSize;
    static void Write(Bytes buffer, int32_t& index, const std::pair<A, B>& pair) {
        Wire<A>::Write(buffer, index, pair.first);
        Wire<B>::Write(buffer, index, pair.second);
    }
    static void Read(ConstBytes buffer, int32_t& index, std::pair<A, B>& pair) {
        Wire<A>::Read(buffer, index, pair.first);
        Wire<B>::Read(buffer, index, pair.second);
    }
};

// A list of pairs has no absent form: writing one is an error, and any count below 1 reads as empty.
template <>
struct Wire<List<std::pair<int32_t, int32_t>>> {
    using Pair = std::pair<int32_t, int32_t>;
    static constexpr size_t MinSize = 4;
    static void Write(Bytes buffer, int32_t& index, const List<Pair>& pairs);
    static void Read(ConstBytes buffer, int32_t& index, List<Pair>& pairs);
};

template <class T>
struct Wire<HashSet<T>> {
    static constexpr size_t MinSize = 4;
    static void Write(Bytes buffer, int32_t& index, const HashSet<T>& set) {
        WriteCount(buffer, index, set.IsNull(), set.size());
        for (const T& item : set) Wire<T>::Write(buffer, index, item);
    }
    static void Read(ConstBytes buffer, int32_t& index, HashSet<T>& set) {
        int32_t count = ReadCount(buffer, index, Wire<T>::MinSize);
        set = count == -1 ? HashSet<T>() : HashSet<T>(Present);
        for (int32_t i = 0; i < count; i++) {
            T item{};
            Wire<T>::Read(buffer, index, item);
            set.Add(std::move(item));
        }
    }
};

// Records under unsigned keys are written without them: each knows its own id.
template <class K, class V>
inline constexpr bool IsKeyedById = IsNested<V>::value &&
                                    (std::is_same_v<K, uint32_t> || std::is_same_v<K, uint64_t>);

template <class V>
auto IdOf(const V& value) {
    if constexpr (requires { value.Id(); }) {
        return value.Id();
    } else {
        if (!value) ThrowNull("a record that should say its own key");
        if constexpr (requires { value->Id(); })
            return value->Id();
        else
            return value->Id;
    }
}

template <class K, class V>
struct Wire<Dict<K, V>> {
    static constexpr size_t MinSize = 4;
    static constexpr size_t EntrySize = [] {
        if constexpr (IsKeyedById<K, V>)
            return Wire<V>::MinSize;
        else
            return Wire<K>::MinSize + Wire<V>::MinSize;
    }();

    static void Write(Bytes buffer, int32_t& index, const Dict<K, V>& dict) {
        WriteCount(buffer, index, dict.IsNull(), dict.size());
        for (const auto& [key, value] : dict) {
            if constexpr (!IsKeyedById<K, V>) Wire<K>::Write(buffer, index, key);
            Wire<V>::Write(buffer, index, value);
        }
    }
    static void Read(ConstBytes buffer, int32_t& index, Dict<K, V>& dict) {
        int32_t count = ReadCount(buffer, index, EntrySize);
        dict = count == -1 ? Dict<K, V>() : Dict<K, V>(Present);
        if (count > 0) dict.reserve(static_cast<size_t>(count));
        for (int32_t i = 0; i < count; i++) {
            K key{};
            V value{};
            if constexpr (!IsKeyedById<K, V>) Wire<K>::Read(buffer, index, key);
            Wire<V>::Read(buffer, index, value);
            if constexpr (IsKeyedById<K, V>) key = IdOf(value);
            dict.Add(std::move(key), std::move(value));
        }
    }
};

// ---- the rare ones ----

// Bits that may be absent. On the wire an empty one still takes a byte.
class BitArray {
  public:
    BitArray() = default;
    explicit BitArray(int32_t length) : _bits(static_cast<size_t>(length)) {}
    bool IsNull() const { return _bits.IsNull(); }
    int32_t Count() const { return _bits.Count(); }
    bool Get(int32_t index) const { return _bits[index]; }
    void Set(int32_t index, bool value) { _bits[index] = value; }
    friend bool operator==(const BitArray&, const BitArray&) = default;

  private:
    Array<bool> _bits;
};

template <>
struct Wire<BitArray> {
    static constexpr size_t MinSize = 4;
    static void Write(Bytes buffer, int32_t& index, const BitArray& bits);
    static void Read(ConstBytes buffer, int32_t& index, BitArray& bits);
};

struct NetEndPoint {
    Array<uint8_t> Address;  // 4 bytes, or 16
    int32_t Port = 0;
    friend bool operator==(const NetEndPoint&, const NetEndPoint&) = default;
    NAMED_FIELDS(Address, Port)
};

template <>
struct Wire<NetEndPoint> {
    static constexpr size_t MinSize = 8;
    static void Write(Bytes buffer, int32_t& index, const NetEndPoint& point);
    static void Read(ConstBytes buffer, int32_t& index, NetEndPoint& point);
};

}  // namespace vyr
