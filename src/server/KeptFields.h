// The form of records that only the server keeps. Each is stored with its length, so that it may grow:
//
//   struct Contests : SerializeData {
//       int32_t Streak = 0;
//       int32_t Best = 0;                // new: players who have none yet keep this value
//       KEPT_FIELDS(1, Streak, Best)
//   };
//
// A new field goes to the end of the list, and no field ever leaves it or changes its type. The number stays
// as it is: so many fields had the record when files had no lengths. In a new record it is 0.
//
// Records that packets carry, too, have FIELDS: they keep their bytes, and can't grow.
#pragma once
#include "core/common/SerializeData.h"

namespace vyr {

// Before the length. No record has ever begun with it: it is neither a count nor an id nor a presence byte.
constexpr int32_t LengthFollows = -16;

template <class... Fields>
void WriteKept(Bytes buffer, int32_t& index, const Fields&... fields) {
    Wire<int32_t>::Write(buffer, index, LengthFollows);
    int32_t lengthAt = index;
    Wire<int32_t>::Write(buffer, index, 0);
    int32_t start = index;
    WriteFields(buffer, index, fields...);
    Wire<int32_t>::Write(buffer, lengthAt, index - start);
}

// Nobody who uses a record asks whether its parts are there.
template <class Field>
bool IsWhole(const Field& field) {
    auto isThere = [](const auto& value) { return IsWhole(value); };
    if constexpr (requires { field.Keys(); })
        return std::ranges::all_of(field, [&](const auto& entry) { return isThere(entry.second); });
    else if constexpr (requires { field.Items(); })
        return std::ranges::all_of(field.Items(), isThere);
    else if constexpr (requires { field.get(); })
        return field != nullptr;
    else
        return true;
}

// Into a new record: what that has from the first must come, too.
template <class Field>
void ReadWhole(ConstBytes buffer, int32_t& index, Field& field) {
    bool isOptional = !IsWhole(field);
    Wire<Field>::Read(buffer, index, field);
    if (!isOptional && !IsWhole(field)) throw DataError("a record is missing");
}

template <size_t FirstFields, class... Fields>
void ReadKept(ConstBytes buffer, int32_t& index, Fields&... fields) {
    static_assert(FirstFields <= sizeof...(Fields));
    int32_t start = index, mark = 0, length = 0;
    if (buffer.size() - static_cast<size_t>(index) >= sizeof(mark)) Wire<int32_t>::Read(buffer, index, mark);
    if (mark != LengthFollows) {
        index = start;
        size_t number = 0;
        ((number++ < FirstFields ? ReadWhole(buffer, index, fields) : void()), ...);
        return;
    }
    Wire<int32_t>::Read(buffer, index, length);
    start = index;
    TakeBytes(buffer, index, static_cast<size_t>(length));
    ConstBytes own = buffer.first(static_cast<size_t>(index));  // what a newer version has added is skipped
    ((start < index ? ReadWhole(own, start, fields) : void()), ...);
}

#define KEPT_FIELDS(FirstFields, ...)                                     \
    void Serialize(::vyr::Bytes buffer, int32_t& index) const override {  \
        ::vyr::WriteKept(buffer, index, __VA_ARGS__);                     \
    }                                                                     \
    void Deserialize(::vyr::ConstBytes buffer, int32_t& index) override { \
        ::vyr::ReadKept<FirstFields>(buffer, index, __VA_ARGS__);         \
    }                                                                     \
    NAMED_FIELDS(__VA_ARGS__)

}  // namespace vyr
