/*
 * Creates reward records of the right class from their type and moves them through the binary
 * format and the field visitor. The binary form is the type followed by the record's own data, so
 * reading can ask the factory for an empty record and let that record read the rest. SetFactory
 * must therefore have run before the first read.
 */
#include "data/tables/RewardInstance.h"

namespace vyr {

namespace {
RewardInstance::Factory factory = nullptr;
}

void RewardInstance::SetFactory(Factory newFactory) { factory = newFactory; }

std::shared_ptr<RewardInstance> RewardInstance::MakeInstance(RewardInstanceType type) {
    if (!factory) ThrowNull("the factory of reward records");
    std::shared_ptr<RewardInstance> instance = factory(type);
    if (!instance) throw ArgumentError("there is no reward record of the type " + EnumName(type));
    return instance;
}

using WireType = As<int32_t, RewardInstanceType>;

void Wire<std::shared_ptr<RewardInstance>>::Write(Bytes buffer, int32_t& index,
                                                  const std::shared_ptr<RewardInstance>& instance) {
    // A null record has no type to write, and the format has no mark for it, so it is refused
    // before anything reaches the buffer.
    if (!instance) ThrowNull("a reward record");
    Wire<WireType>::Write(buffer, index, instance->Type());
    instance->Serialize(buffer, index);
}

void Wire<std::shared_ptr<RewardInstance>>::Read(ConstBytes buffer, int32_t& index,
                                                 std::shared_ptr<RewardInstance>& instance) {
    WireType type;
    Wire<WireType>::Read(buffer, index, type);
    instance = RewardInstance::MakeInstance(type);
    instance->Deserialize(buffer, index);
}

}  // namespace vyr

void engine::FieldKind<std::shared_ptr<vyr::RewardInstance>>::Visit(
    FieldVisitor& visitor, std::shared_ptr<vyr::RewardInstance>& instance) {
    if (!visitor.BeginObject(instance != nullptr)) return;
    // The visitor is for output only: writing gives the type and then the record's own fields,
    // while reading throws.
    if (visitor.IsReading()) throw ArgumentError("reward records have no form but the binary one");
    vyr::RewardInstanceType type = instance->Type();
    if (visitor.Field("Type")) engine::Visit(visitor, type);
    instance->VisitFields(visitor);
    visitor.EndObject();
}
