// Lists that may be absent, and maps and sets that are walked in the order in which their entries came.
//
// Where a list is never absent, use std::vector. An absent one is walked as if it were empty; asking it
// for an element is an error, and adding to it makes it present.
#pragma once
#include <algorithm>
#include <cstdint>
#include <deque>
#include <functional>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "core/common/Errors.h"

namespace engine {

struct PresentTag {};
inline constexpr PresentTag Present;  // List<int> list(Present): there, and empty

// An absent list has no items: whatever adds some goes through Make or a constructor that sets
// `_isThere`. So walking and counting need no check for absence. Lists of bool use a deque,
// because std::vector<bool> could not hand out a T&.
template <class T>
class Sequence {
  public:
    using Storage = std::conditional_t<std::is_same_v<T, bool>, std::deque<bool>, std::vector<T>>;
    using value_type = T;

    Sequence() = default;
    // Lets callers pass or return nullptr for an absent list.
    Sequence(std::nullptr_t) {}
    explicit Sequence(PresentTag) : _isThere(true) {}
    Sequence(std::initializer_list<T> items) : _items(items), _isThere(true) {}
    Sequence(Storage items) : _items(std::move(items)), _isThere(true) {}
    template <class Iterator>
    Sequence(Iterator first, Iterator last) : _items(first, last), _isThere(true) {}

    bool IsNull() const { return !_isThere; }
    bool IsNullOrEmpty() const { return _items.empty(); }
    bool empty() const { return _items.empty(); }
    size_t size() const { return _items.size(); }
    int32_t Count() const { return static_cast<int32_t>(_items.size()); }

    // The index is signed, so that a negative one is reported as such instead of wrapping round to
    // a huge number.
    T& operator[](int64_t index) { return _items[Check(index)]; }
    const T& operator[](int64_t index) const { return _items[Check(index)]; }
    T& front() { return (*this)[0]; }
    const T& front() const { return (*this)[0]; }
    // On an empty list this asks for index -1 and so ends in the index error.
    T& back() { return (*this)[static_cast<int64_t>(size()) - 1]; }
    const T& back() const { return (*this)[static_cast<int64_t>(size()) - 1]; }

    auto begin() { return _items.begin(); }
    auto end() { return _items.end(); }
    auto begin() const { return _items.begin(); }
    auto end() const { return _items.end(); }
    auto data() { return _items.data(); }
    auto data() const { return _items.data(); }

    void push_back(T item) { Make().push_back(std::move(item)); }
    template <class... Args>
    T& emplace_back(Args&&... args) {
        return Make().emplace_back(std::forward<Args>(args)...);
    }
    template <class Position>
    auto insert(Position position, T item) {
        return Make().insert(position, std::move(item));
    }
    template <class Position, class Iterator>
    auto insert(Position position, Iterator first, Iterator last) {
        return Make().insert(position, first, last);
    }
    // Erasing does not go through Make: erasing the empty range of an absent list leaves it
    // absent.
    template <class Position>
    auto erase(Position position) {
        return _items.erase(position);
    }
    template <class Position>
    auto erase(Position first, Position last) {
        return _items.erase(first, last);
    }
    void RemoveAt(int64_t index) { _items.erase(_items.begin() + Check(index)); }
    void pop_back() { RemoveAt(static_cast<int64_t>(size()) - 1); }
    // An absent list is present and empty after this.
    void clear() { Make().clear(); }
    void resize(size_t count) { Make().resize(count); }
    void reserve(size_t count) {
        // A deque has no reserve. An absent list stays absent.
        if constexpr (!std::is_same_v<T, bool>) _items.reserve(count);
    }
    bool Contains(const T& item) const { return std::find(begin(), end(), item) != end(); }

    // The plain container behind it; asking for it makes the list present.
    Storage& Make() {
        _isThere = true;
        return _items;
    }
    const Storage& Items() const { return _items; }

    // Compares `_isThere` too, so an absent list differs from one that is present and empty.
    friend bool operator==(const Sequence&, const Sequence&) = default;

  private:
    size_t Check(int64_t index) const {
        // Absence is checked first; otherwise it would be reported as a wrong index.
        if (!_isThere) ThrowNull("the list");
        if (index < 0 || index >= static_cast<int64_t>(_items.size())) ThrowIndex(index, size());
        return static_cast<size_t>(index);
    }

    Storage _items;
    bool _isThere = false;
};

template <class T>
class List : public Sequence<T> {
  public:
    using Sequence<T>::Sequence;
};

// Sized once. On the wire it differs from a list only in what a damaged count does.
template <class T>
class Array : public Sequence<T> {
  public:
    using Sequence<T>::Sequence;
    // Array<int>(3) has three zeros, while Array<int>{3} has the single item 3.
    explicit Array(size_t count) : Sequence<T>(typename Sequence<T>::Storage(count)) {}
};

// Strings are hashed as views, so a literal or a string_view finds a std::string key without
// building one. For other keys std::hash may return a number unchanged; folding and multiplying
// spread its bits, since Locate drops the lowest seven.
template <class K>
uint64_t HashOf(const K& key) {
    if constexpr (std::is_convertible_v<const K&, std::string_view>) {
        return std::hash<std::string_view>()(key);
    } else {
        uint64_t hash = std::hash<K>()(key);
        return (hash ^ (hash >> 32)) * 0x9E3779B97F4A7C15ull;
    }
}
// The factor 31 makes the order count, so that (1, 2) and (2, 1) get different hashes as a rule.
template <class A, class B>
uint64_t HashOf(const std::pair<A, B>& key) {
    return (HashOf(key.first) * 31 + HashOf(key.second)) * 0x9E3779B97F4A7C15ull;
}

[[noreturn]] void ThrowMissingKey();
[[noreturn]] void ThrowRepeatedKey();

// What Dict and HashSet share: the entries in the order in which they came, and an index over them, once
// there are more than a few.
// A removed entry leaves a gap, which goes when the table grows. Entries may be removed, but not added,
// while the table is walked; references to entries last until the next one is added.
template <class Entry, class Key, const Key& (*KeyOf)(const Entry&)>
class OrderedTable {
  public:
    // Keeps an index into `_entries` instead of a pointer. Removing leaves that vector's size
    // alone, so a walk can go on after the entry it stands on was removed.
    template <class Table, class Value>
    class Iterator {
      public:
        using iterator_category = std::forward_iterator_tag;
        using value_type = Entry;
        using difference_type = std::ptrdiff_t;
        using pointer = Value*;
        using reference = Value&;

        Iterator() = default;
        // Skipping here lets a walk begin at the first entry that is left, even when the table
        // starts with gaps.
        Iterator(Table* table, size_t at) : _table(table), _at(at) { SkipGaps(); }
        Value& operator*() const { return *_table->_entries[_at]; }
        Value* operator->() const { return &*_table->_entries[_at]; }
        Iterator& operator++() {
            _at++;
            SkipGaps();
            return *this;
        }
        Iterator operator++(int) {
            Iterator before = *this;
            ++*this;
            return before;
        }
        friend bool operator==(const Iterator& a, const Iterator& b) { return a.Place() == b.Place(); }

      private:
        void SkipGaps() {
            while (_at < _table->_entries.size() && !_table->_entries[_at]) _at++;
        }
        // Cut to the present size, so a loop still ends if the table is cleared during the walk:
        // positions 3 and 5 both become 0. A default iterator counts as 0.
        size_t Place() const { return _table ? std::min(_at, _table->_entries.size()) : 0; }

        Table* _table = nullptr;
        size_t _at = 0;
    };

    OrderedTable(const OrderedTable&) = default;
    OrderedTable(OrderedTable&& other) noexcept { *this = std::move(other); }
    // Entries cannot be assigned, because their keys are constant.
    OrderedTable& operator=(const OrderedTable& other) { return *this = OrderedTable(other); }
    // The count is exchanged along with the vectors, because a moved-from table with a stale count
    // would claim entries it no longer has. The other table keeps its `_isThere`.
    OrderedTable& operator=(OrderedTable&& other) noexcept {  // the other one is empty then
        _entries = std::exchange(other._entries, {});
        _slots = std::exchange(other._slots, {});
        _count = std::exchange(other._count, 0);
        _isThere = other._isThere;
        return *this;
    }

    bool IsNull() const { return !_isThere; }
    bool empty() const { return _count == 0; }
    size_t size() const { return _count; }
    int32_t Count() const { return static_cast<int32_t>(_count); }

    template <class K>
    bool Contains(const K& key) const {
        return Locate(key) != None;
    }

    // Other entries keep their index, so the order and references to them hold. A key that is
    // removed and added again comes last in the walk.
    template <class K>
    bool Remove(const K& key) {
        size_t at = Locate(key);
        if (at == None) return false;
        _entries[at].reset();  // its slot in the index stays, so that later ones are still found
        _count--;
        return true;
    }

    void Clear() {
        _entries.clear();
        _slots.clear();
        _count = 0;
        _isThere = true;
    }

    // May move the entries, which ends references to them. It also builds the index ahead when the
    // count is above MostWithoutIndex.
    void reserve(size_t count) {
        if (count > _entries.capacity()) Rebuild(count);
    }

  protected:
    OrderedTable() = default;
    explicit OrderedTable(PresentTag) : _isThere(true) {}

    static constexpr size_t None = static_cast<size_t>(-1);

    // Without an index it compares the entries one by one. With one it starts at the slot that the
    // hash gives and goes on to the next, wrapping at the end, until the key or a free slot is
    // met. Append keeps at least half of the slots free, so the search ends.
    template <class K>
    size_t Locate(const K& key) const {
        if (_slots.empty()) {
            for (size_t at = 0; at < _entries.size(); at++) {
                if (_entries[at] && KeyOf(*_entries[at]) == key) return at;
            }
            return None;
        }
        size_t mask = _slots.size() - 1;
        for (size_t slot = HashOf(key) >> 7 & mask; _slots[slot]; slot = (slot + 1) & mask) {
            size_t at = _slots[slot] - 1;
            // The slot of a removed entry leads to a gap, which is passed over like a different
            // key.
            if (_entries[at] && KeyOf(*_entries[at]) == key) return at;
        }
        return None;
    }

    // The key must not be there yet.
    Entry& Append(Entry entry) {
        _isThere = true;
        // The ninth entry brings the first index: 9 * 4 = 36 is rounded up to 64 slots. The next
        // rebuild comes with the 33rd, as 33 * 2 exceeds 64. Gaps count towards this limit but not
        // towards the new size, so a table with many removals may come out no larger, or without
        // an index.
        if (_entries.size() >= MostWithoutIndex && (_entries.size() + 1) * 2 > _slots.size())
            Rebuild(_count + 1);
        _entries.emplace_back(std::in_place, std::move(entry));
        // After the entry is stored, because PutSlot reads the key from its place in `_entries`.
        if (!_slots.empty()) PutSlot(_entries.size() - 1);
        _count++;
        return *_entries.back();
    }

    auto Begin() { return Iterator<OrderedTable, Entry>(this, 0); }
    auto End() { return Iterator<OrderedTable, Entry>(this, _entries.size()); }
    auto Begin() const { return Iterator<const OrderedTable, const Entry>(this, 0); }
    auto End() const { return Iterator<const OrderedTable, const Entry>(this, _entries.size()); }

    // Gaps are empty optionals. Open to derived classes, so that Dict can reach the values.
    std::vector<std::optional<Entry>> _entries;

  private:
    static constexpr size_t MostWithoutIndex = 8;

    // The entry at `at` must not be a gap. The mask works as a remainder because the number of
    // slots is a power of two.
    void PutSlot(size_t at) {
        size_t mask = _slots.size() - 1;
        size_t slot = HashOf(KeyOf(*_entries[at])) >> 7 & mask;
        while (_slots[slot]) slot = (slot + 1) & mask;
        _slots[slot] = static_cast<uint32_t>(at + 1);
    }

    // Drops the gaps, makes room for `count` entries and builds the index anew. Entries are moved
    // into a new vector, since their constant keys rule out shifting them by assignment.
    void Rebuild(size_t count) {
        count = std::max(count, _count);
        if (_count != _entries.size() || count > _entries.capacity()) {
            std::vector<std::optional<Entry>> kept;
            kept.reserve(std::max(count, _entries.capacity()));
            for (std::optional<Entry>& entry : _entries) {
                if (entry) kept.emplace_back(std::in_place, std::move(*entry));
            }
            _entries.swap(kept);
        }
        _slots.clear();
        // So few entries are searched directly, and an empty `_slots` tells Locate to do so.
        if (count <= MostWithoutIndex) return;
        size_t slots = 8;
        while (slots < count * 4) slots *= 2;
        _slots.resize(slots);
        // No gaps are left here: had there been any, the copy above would have removed them.
        for (size_t at = 0; at < _entries.size(); at++) PutSlot(at);
    }

    // 0 marks a free slot, hence the + 1. Empty while there is no index.
    std::vector<uint32_t> _slots;  // index of an entry + 1
    // Without the gaps, so it may be less than the size of `_entries`.
    size_t _count = 0;
    bool _isThere = false;
};

template <class K, class V>
const K& KeyOfPair(const std::pair<const K, V>& entry) {
    return entry.first;
}

// Keys are constant in the entries, because changing one in place would leave the index pointing
// at it under its old hash.
template <class K, class V>
class Dict : public OrderedTable<std::pair<const K, V>, K, &KeyOfPair<K, V>> {
    using Entry = std::pair<const K, V>;
    using Table = OrderedTable<Entry, K, &KeyOfPair<K, V>>;

  public:
    using key_type = K;
    using mapped_type = V;

    Dict() = default;
    Dict(std::nullptr_t) {}
    explicit Dict(PresentTag tag) : Table(tag) {}
    // A key that is repeated in the list throws, as Add does.
    Dict(std::initializer_list<Entry> entries) : Table(Present) {
        for (const Entry& entry : entries) Add(entry.first, entry.second);
    }

    // A key that is there already is a KeyError.
    V& Add(K key, V value) {
        if (Table::Contains(key)) ThrowRepeatedKey();
        return Table::Append({std::move(key), std::move(value)}).second;
    }
    bool TryAdd(K key, V value) {
        if (Table::Contains(key)) return false;
        Table::Append({std::move(key), std::move(value)});
        return true;
    }
    V& Set(K key, V value) {  // adds or replaces
        // A replaced value keeps its key's place in the walk.
        if (V* old = Find(key)) return *old = std::move(value);
        return Table::Append({std::move(key), std::move(value)}).second;
    }
    // The reference lasts only until the next entry is added, so do not hold it across another
    // GetOrAdd.
    V& GetOrAdd(K key) {  // adds a default value
        if (V* old = Find(key)) return *old;
        return Table::Append({std::move(key), V()}).second;
    }

    // A missing key is a KeyError.
    template <class Q>
    V& At(const Q& key) {
        V* value = Find(key);
        if (!value) ThrowMissingKey();
        return *value;
    }
    template <class Q>
    const V& At(const Q& key) const {
        // Casting const away is sound because the other At changes nothing; the result is constant
        // again.
        return const_cast<Dict*>(this)->At(key);
    }

    // None when the key is missing.
    template <class Q>
    V* Find(const Q& key) {
        size_t at = Table::Locate(key);
        return at == Table::None ? nullptr : &Table::_entries[at]->second;
    }
    template <class Q>
    const V* Find(const Q& key) const {
        return const_cast<Dict*>(this)->Find(key);
    }

    // A copy, so entries may be added to the table while the keys are walked.
    std::vector<K> Keys() const {
        std::vector<K> keys;
        keys.reserve(this->size());
        for (const Entry& entry : *this) keys.push_back(entry.first);
        return keys;
    }
    std::vector<V> Values() const {
        std::vector<V> values;
        values.reserve(this->size());
        for (const Entry& entry : *this) values.push_back(entry.second);
        return values;
    }

    auto begin() { return Table::Begin(); }
    auto end() { return Table::End(); }
    auto begin() const { return Table::Begin(); }
    auto end() const { return Table::End(); }
};

template <class T>
const T& KeyOfItem(const T& item) {
    return item;
}

template <class T>
class HashSet : public OrderedTable<T, T, &KeyOfItem<T>> {
    using Table = OrderedTable<T, T, &KeyOfItem<T>>;

  public:
    using value_type = T;

    HashSet() = default;
    HashSet(std::nullptr_t) {}
    explicit HashSet(PresentTag tag) : Table(tag) {}
    // Unlike in Dict, repeated items are simply dropped.
    HashSet(std::initializer_list<T> items) : Table(Present) {
        for (const T& item : items) Add(item);
    }

    bool Add(T item) {  // false when it is there already
        if (Table::Contains(item)) return false;
        Table::Append(std::move(item));
        return true;
    }

    // Only constant iterators are given out, since an item is its own key and must not change in
    // place.
    auto begin() const { return Table::Begin(); }
    auto end() const { return Table::End(); }
};

}  // namespace engine
