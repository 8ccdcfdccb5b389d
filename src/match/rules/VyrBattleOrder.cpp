/*
 * Holds any order in one variant and sends it as a type byte followed by its fields. The variant's
 * index doubles as the order type, so reading first makes an empty order of the type and then lets
 * it read its own fields.
 */
#include "match/rules/VyrBattleOrder.h"

namespace vyr {

namespace {

// emplace needs its index at compile time, so the fold compares the type with each index and
// builds the one that matches.
template <size_t... Kinds>
IVyrBattleOrder MakeKind(size_t type, std::index_sequence<Kinds...>) {
    IVyrBattleOrder order;
    ((Kinds == type ? void(order.Order.emplace<Kinds>()) : void()), ...);
    return order;
}

}  // namespace

IVyrBattleOrder VyrBattleOrder::MakeOrder(OrderType type) {
    constexpr size_t kinds = std::variant_size_v<IVyrBattleOrder::Any>;
    // Catches an order added on one side only. It compares just the number, so the sequence of
    // both lists must be kept equal by hand.
    static_assert(kinds == static_cast<size_t>(OrderType::FindTarget) + 1);
    // The type may come straight from the wire: with nine orders, 8 is the last valid value and 9
    // throws.
    if (static_cast<size_t>(type) >= kinds) throw ArgumentError("type: there is no order " + EnumName(type));
    return MakeKind(static_cast<size_t>(type), std::make_index_sequence<kinds>());
}

std::string IVyrBattleOrder::ToString() const {
    return std::visit([](const auto& order) { return PairText::Of(order); }, Order);
}

void IVyrBattleOrder::Serialize(Bytes buffer, int32_t& index) const {
    *TakeBytes(buffer, index, 1) = static_cast<uint8_t>(Type());
    std::visit([&](const auto& order) { order.Serialize(buffer, index); }, Order);
}

void IVyrBattleOrder::Deserialize(ConstBytes buffer, int32_t& index) {
    *this = VyrBattleOrder::MakeOrder(static_cast<OrderType>(*TakeBytes(buffer, index, 1)));
    std::visit([&](auto& order) { order.Deserialize(buffer, index); }, Order);
}

void IVyrBattleOrder::VisitFields(FieldVisitor& visitor) {
    std::visit([&](auto& order) { order.VisitFields(visitor); }, Order);
}

}  // namespace vyr
