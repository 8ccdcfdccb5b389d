// The bases of data-table rows and of the records that are kept under an id. How a row is read stands in
// XmlDataExtension.cpp.
#pragma once
#include "core/common/SerializeData.h"

namespace vyr {

class XElement;

// A row of a data table. Its class id is read first, so that SetData may use it. Several threads read the
// rows of a large table, so SetData changes nothing but its own row.
class CommonInfo {
  public:
    virtual ~CommonInfo() = default;
    int32_t ClassId = 0;

    CommonInfo& Set(const XElement& e);  // an absent element leaves the row as it is

  protected:
    virtual void SetData(const XElement& e) = 0;
};

// A small object that a row builds from an element inside its own.
class XElementData {
  public:
    virtual ~XElementData() = default;
    virtual void SetData(const XElement& e) = 0;
};

// A record that writes its id first and then its own fields: DETAIL_FIELDS(...).
class CommonInstance : public SerializeData {
  public:
    uint32_t Id() const { return _id; }
    void SetId(uint32_t id) { _id = id; }
    void Serialize(Bytes buffer, int32_t& index) const override {
        Wire<uint32_t>::Write(buffer, index, _id);
        SerializeDetail(buffer, index);
    }
    void Deserialize(ConstBytes buffer, int32_t& index) override {
        Wire<uint32_t>::Read(buffer, index, _id);
        DeserializeDetail(buffer, index);
    }
    void VisitFields(FieldVisitor& visitor) {
        if (visitor.Field("Id")) Visit(visitor, _id);
    }

  protected:
    virtual void SerializeDetail(Bytes buffer, int32_t& index) const = 0;
    virtual void DeserializeDetail(ConstBytes buffer, int32_t& index) = 0;

  private:
    uint32_t _id = 0;
};

#define DETAIL_FIELDS(...)                                                      \
    void SerializeDetail(::vyr::Bytes buffer, int32_t& index) const override {  \
        ::vyr::WriteFields(buffer, index __VA_OPT__(, ) __VA_ARGS__);           \
    }                                                                           \
    void DeserializeDetail(::vyr::ConstBytes buffer, int32_t& index) override { \
        ::vyr::ReadFields(buffer, index __VA_OPT__(, ) __VA_ARGS__);            \
    }                                                                           \
    NAMED_FIELDS_AFTER(CommonInstance, __VA_ARGS__)

}  // namespace vyr
