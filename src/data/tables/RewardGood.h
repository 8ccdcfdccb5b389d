// What is given or paid: a kind of good, two values that say which one of its kind, and an amount.
#pragma once
#include "core/common/QzRange.h"
#include "core/common/SerializeData.h"
#include "data/enums/GameEnums.h"

namespace vyr {

class XElement;

// Which good it is, without an amount.
struct RewardType : ISerializeData {
    GoodType type{};
    int32_t typeValue = 0;
    int32_t typeValue2 = 0;

    RewardType() = default;
    RewardType(GoodType type, int32_t typeValue, int32_t typeValue2)
        : type(type), typeValue(typeValue), typeValue2(typeValue2) {}

    void Serialize(Bytes buffer, int32_t& index) const override;
    void Deserialize(ConstBytes buffer, int32_t& index) override;
    std::string ToString() const;
    NAMED_FIELDS(type, typeValue, typeValue2)

    friend bool operator==(const RewardType& a, const RewardType& b) {
        return a.type == b.type && a.typeValue == b.typeValue && a.typeValue2 == b.typeValue2;
    }
};

// An exact amount of a good. Elements give it as "RewardType", "RewardValue", "RewardValue2", "RewardCount".
struct RewardGoodFixed : ISerializeData {
    GoodType Type{};
    int32_t TypeValue = 0;
    int32_t TypeValue2 = 0;
    int32_t Count = 0;

    RewardGoodFixed() = default;
    RewardGoodFixed(GoodType type, int32_t typeValue, int32_t typeValue2, int32_t count)
        : Type(type), TypeValue(typeValue), TypeValue2(typeValue2), Count(count) {}
    explicit RewardGoodFixed(const XElement& e);
    // One for each child element of that name.
    static std::vector<RewardGoodFixed> ParseArray(const XElement& e, const char* name);

    void Serialize(Bytes buffer, int32_t& index) const override;
    void Deserialize(ConstBytes buffer, int32_t& index) override;
    std::string ToString() const;
    NAMED_FIELDS(Type, TypeValue, TypeValue2, Count)

    bool IsSameGood(const RewardGoodFixed& other) const {  // in whatever number
        return Type == other.Type && TypeValue == other.TypeValue && TypeValue2 == other.TypeValue2;
    }
    friend bool operator==(const RewardGoodFixed& a, const RewardGoodFixed& b) {
        return a.IsSameGood(b) && a.Count == b.Count;
    }
};

// An amount between two bounds. Elements give it as "Type", "TypeValue", "TypeValue2", "CountMin",
// "CountMax".
struct RewardGood : SerializeData {
    GoodType Type{};
    int32_t TypeValue = 0;
    int32_t TypeValue2 = 0;
    QzRangeInt Count;

    RewardGood() = default;
    explicit RewardGood(const XElement& e);
    static std::vector<RewardGood> ParseArray(const XElement& e, const char* name);

    void Serialize(Bytes buffer, int32_t& index) const override;
    void Deserialize(ConstBytes buffer, int32_t& index) override;
    std::string ToString() const;
    NAMED_FIELDS(Type, TypeValue, TypeValue2, Count.Min, Count.Max)
};

// A good that is only shown.
struct RewardGoodOnlyShow : ISerializeData {
    GoodType Type{};
    int32_t TypeValue = 0;
    int32_t TypeValue2 = 0;

    RewardGoodOnlyShow() = default;
    explicit RewardGoodOnlyShow(const XElement& e);
    RewardGoodOnlyShow(GoodType type, int32_t typeValue, int32_t typeValue2)
        : Type(type), TypeValue(typeValue), TypeValue2(typeValue2) {}

    void Serialize(Bytes buffer, int32_t& index) const override;
    void Deserialize(ConstBytes buffer, int32_t& index) override;
    NAMED_FIELDS(Type, TypeValue, TypeValue2)
};

}  // namespace vyr

template <>
struct std::hash<vyr::RewardType> {
    size_t operator()(const vyr::RewardType& good) const {
        uint64_t hash = static_cast<uint32_t>(good.type);
        hash = hash * 1000003u + static_cast<uint32_t>(good.typeValue);
        return hash * 1000003u + static_cast<uint32_t>(good.typeValue2);
    }
};
