// Small records that are copied as they are and lie in place on the wire: no base class, no presence byte.
#pragma once
#include "core/common/SerializeData.h"

// One list of fields serves writing, reading and naming, so their order here is the order on the
// wire, and moving a field changes the format. __VA_OPT__ drops the comma when the list is empty,
// so a record without fields compiles too.
#define VALUE_FIELDS(...)                                             \
    void Serialize(::vyr::Bytes buffer, int32_t& index) const {       \
        ::vyr::WriteFields(buffer, index __VA_OPT__(, ) __VA_ARGS__); \
    }                                                                 \
    void Deserialize(::vyr::ConstBytes buffer, int32_t& index) {      \
        ::vyr::ReadFields(buffer, index __VA_OPT__(, ) __VA_ARGS__);  \
    }                                                                 \
    NAMED_FIELDS(__VA_ARGS__)

namespace vyr {

// A type that is a Record already is left out, even if it has both methods.
template <class T>
concept ValueRecord = !Record<T> && requires(T & record, Bytes buffer, int32_t& index) {
    record.Serialize(buffer, index);
    record.Deserialize(buffer, index);
};

template <ValueRecord T>
struct Wire<T> {
    // Zero holds for every such record, even one without fields.
    static constexpr size_t MinSize = 0;
    static void Write(Bytes buffer, int32_t& index, const T& value) { value.Serialize(buffer, index); }
    static void Read(ConstBytes buffer, int32_t& index, T& value) { value.Deserialize(buffer, index); }
};

// "UnitId:3, SkillClassId:5": what the log shows of such a record.
class PairText : public FieldVisitor {
  public:
    template <HasFields T>
    static std::string Of(const T& record) {
        PairText text;
        const_cast<T&>(record).VisitFields(text);  // it only reads
        // A member of a local is not moved out by a plain return, so without std::move the text
        // would be copied.
        return std::move(text._out);
    }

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
    bool BeginObject(bool isThere) override { return Begin(isThere); }
    void EndObject() override { End(); }
    // The count is not looked at, so the text shows the entries but not how many there are.
    bool BeginList(bool isThere, size_t&) override { return Begin(isThere); }
    void EndList() override { End(); }
    bool BeginMap(bool isThere, size_t&) override { return Begin(isThere); }
    void Key(std::string& key) override;
    void EndMap() override { End(); }

  private:
    void Put(std::string_view text);
    bool Begin(bool isThere);
    void End();

    std::string _out;
    // False at the start, after a name's colon and after an opening bracket; true after a value, a
    // closing bracket or an absent one. A field Ids of 1 and 2 before a Team of 1 thus gives
    // "Ids:(1, 2), Team:1".
    bool _needsComma = false;
};

}  // namespace vyr
