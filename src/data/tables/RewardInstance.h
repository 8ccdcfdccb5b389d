// The base of the records that a reward can create or change: units, equipment, items and others.
#pragma once
#include <memory>

#include "core/common/SerializeData.h"
#include "data/enums/GameEnums.h"

namespace vyr {

class RewardInstance : public SerializeData {
  public:
    virtual RewardInstanceType Type() const = 0;
    virtual void VisitFields(FieldVisitor& visitor) = 0;
    // Whether the tables have its class. Lists leave out the others, after they have read them.
    virtual bool IsKnown() const { return true; }

    // The records set it once at the start. It answers a new empty record, or none for a type without one.
    using Factory = std::shared_ptr<RewardInstance> (*)(RewardInstanceType type);
    static void SetFactory(Factory factory);
    static std::shared_ptr<RewardInstance> MakeInstance(RewardInstanceType type);  // none is an ArgumentError
};

template <std::derived_from<RewardInstance> T>
struct Wire<List<std::shared_ptr<T>>> : SequenceWire<std::shared_ptr<T>, List<std::shared_ptr<T>>> {
    static void Read(ConstBytes buffer, int32_t& index, List<std::shared_ptr<T>>& records) {
        SequenceWire<std::shared_ptr<T>, List<std::shared_ptr<T>>>::Read(buffer, index, records);
        auto isUnknown = [](const std::shared_ptr<T>& record) { return record && !record->IsKnown(); };
        records.erase(std::remove_if(records.begin(), records.end(), isUnknown), records.end());
    }
};

// In lists and sets of any kinds each record is written after its type.
template <>
struct Wire<std::shared_ptr<RewardInstance>> {
    static constexpr size_t MinSize = 4;
    static void Write(Bytes buffer, int32_t& index, const std::shared_ptr<RewardInstance>& instance);
    static void Read(ConstBytes buffer, int32_t& index, std::shared_ptr<RewardInstance>& instance);
};

}  // namespace vyr

template <>
struct engine::FieldKind<std::shared_ptr<vyr::RewardInstance>> {
    static void Visit(FieldVisitor& visitor, std::shared_ptr<vyr::RewardInstance>& instance);
};
