/*
 * Gives the reward structs their three forms: read from XML elements, written to and read from a
 * binary buffer, and, for all but the show-only good, printed as text. The binary methods go
 * through WriteGood and ReadGood, which put the type first and the other fields after it in the
 * order they are passed. That order is the whole format, so each Serialize and its Deserialize
 * must list the same fields in the same sequence.
 */
#include "data/tables/RewardGood.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

namespace {

using WireType = As<int32_t, GoodType>;

template <class... Values>
void WriteGood(Bytes buffer, int32_t& index, GoodType type, const Values&... values) {
    WriteFields(buffer, index, WireType(type), values...);
}

// The counterpart of WriteGood. The type is read into a local of the wire form and then converted,
// since the field itself is a plain GoodType.
template <class... Values>
void ReadGood(ConstBytes buffer, int32_t& index, GoodType& type, Values&... values) {
    WireType wireType;
    ReadFields(buffer, index, wireType, values...);
    type = wireType;
}

// Builds one good for each child element of that name, in document order; without such children
// the list is empty. The good's own XElement constructor decides which attributes are read.
template <class Good>
std::vector<Good> ParseGoods(const XElement& e, const char* name) {
    std::vector<Good> goods;
    for (XElement child : e.Elements(name)) goods.emplace_back(child);
    return goods;
}

std::string TextOf(GoodType type, int32_t typeValue, int32_t typeValue2) {
    return "Type:" + EnumName(type) + ", TypeValue:" + std::to_string(typeValue) +
           ", TypeValue2:" + std::to_string(typeValue2);
}

}  // namespace

void RewardType::Serialize(Bytes buffer, int32_t& index) const {
    WriteGood(buffer, index, type, typeValue, typeValue2);
}
void RewardType::Deserialize(ConstBytes buffer, int32_t& index) {
    ReadGood(buffer, index, type, typeValue, typeValue2);
}
// Uses lower-case labels, unlike TextOf, so the two texts are not interchangeable for anything
// that searches or parses them.
std::string RewardType::ToString() const {
    return "type:" + EnumName(type) + ", typeValue:" + std::to_string(typeValue) +
           ", typeValue2:" + std::to_string(typeValue2);
}

// The attribute names carry the prefix "Reward" here, while RewardGood reads "Type" and
// "TypeValue", so an element written for one does not fit the other.
RewardGoodFixed::RewardGoodFixed(const XElement& e)
    : Type(GetEnum<GoodType>(e, "RewardType")),
      TypeValue(GetInt(e, "RewardValue")),
      TypeValue2(GetInt(e, "RewardValue2")),
      Count(GetInt(e, "RewardCount")) {}
std::vector<RewardGoodFixed> RewardGoodFixed::ParseArray(const XElement& e, const char* name) {
    return ParseGoods<RewardGoodFixed>(e, name);
}
void RewardGoodFixed::Serialize(Bytes buffer, int32_t& index) const {
    WriteGood(buffer, index, Type, TypeValue, TypeValue2, Count);
}
void RewardGoodFixed::Deserialize(ConstBytes buffer, int32_t& index) {
    ReadGood(buffer, index, Type, TypeValue, TypeValue2, Count);
}
std::string RewardGoodFixed::ToString() const {
    return "[RewardGoodFixed]" + TextOf(Type, TypeValue, TypeValue2) + ", Count:" + std::to_string(Count) +
           "[/RewardGoodFixed]";
}

RewardGood::RewardGood(const XElement& e)
    : Type(GetEnum<GoodType>(e, "Type")),
      TypeValue(GetInt(e, "TypeValue")),
      TypeValue2(GetInt(e, "TypeValue2")),
      Count(QzRangeInt::Parse(e, "Count")) {}
std::vector<RewardGood> RewardGood::ParseArray(const XElement& e, const char* name) {
    return ParseGoods<RewardGood>(e, name);
}
// The range travels as two separate numbers, the lower bound before the upper one, which makes
// this form one field longer than that of RewardGoodFixed.
void RewardGood::Serialize(Bytes buffer, int32_t& index) const {
    WriteGood(buffer, index, Type, TypeValue, TypeValue2, Count.Min, Count.Max);
}
void RewardGood::Deserialize(ConstBytes buffer, int32_t& index) {
    ReadGood(buffer, index, Type, TypeValue, TypeValue2, Count.Min, Count.Max);
}
std::string RewardGood::ToString() const {
    return "[RewardGood]" + TextOf(Type, TypeValue, TypeValue2) + ", Count:" + Count.ToString() +
           "[/RewardGood]";
}

RewardGoodOnlyShow::RewardGoodOnlyShow(const XElement& e)
    : Type(GetEnum<GoodType>(e, "Type")),
      TypeValue(GetInt(e, "TypeValue")),
      TypeValue2(GetInt(e, "TypeValue2")) {}
void RewardGoodOnlyShow::Serialize(Bytes buffer, int32_t& index) const {
    WriteGood(buffer, index, Type, TypeValue, TypeValue2);
}
void RewardGoodOnlyShow::Deserialize(ConstBytes buffer, int32_t& index) {
    ReadGood(buffer, index, Type, TypeValue, TypeValue2);
}

}  // namespace vyr
