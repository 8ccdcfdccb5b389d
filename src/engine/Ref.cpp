/*
 * Keeps the table through which references find their targets. A Referable takes a slot when it is
 * made and gives it back in Forget; an AnyRef remembers the slot and its generation, and both must
 * match for it to answer. Freed slots are used again, last one first.
 */
#include "engine/Ref.h"

#include <cxxabi.h>

#include "core/common/Errors.h"

namespace engine {

namespace {

// Outlives every program that a test makes and drops, so that references left over stay harmless.
struct Table {
    // Slot 0 has no target and generation 0, so a default AnyRef matches it and gets nullptr
    // without a test of its own.
    std::vector<RefSlot> slots{RefSlot{}};
    std::vector<uint32_t> free;
};

Table& GetTable() {
    static Table* table = new Table;
    return *table;
}

}  // namespace

RefSlot* AnyRef::_slots = GetTable().slots.data();

Referable::Referable() {
    Table& table = GetTable();
    if (table.free.empty()) {
        table.free.push_back(static_cast<uint32_t>(table.slots.size()));
        table.slots.emplace_back();
        // Growing may move the slots in memory, so the pointer that AnyRef reads through is
        // renewed.
        AnyRef::_slots = table.slots.data();
    }
    _slot = table.free.back();
    table.free.pop_back();
    RefSlot& slot = table.slots[_slot];
    slot.Target = this;
    // A reference kept from generation 1 no longer matches once the slot is taken again as 2.
    slot.Generation++;
}

void Referable::Forget() {
    // Forget may have run before the destructor calls it again; freeing the slot twice would give
    // it to two targets.
    if (_slot == 0) return;
    Table& table = GetTable();
    table.slots[_slot].Target = nullptr;
    table.free.push_back(_slot);
    _slot = 0;
}

AnyRef::AnyRef(const Referable* target) {
    if (!target || target->_slot == 0) return;
    _slot = target->_slot;
    _generation = _slots[_slot].Generation;
}

std::string TypeName(const std::type_info& type) {
    int status = 0;
    // __cxa_demangle allocates with malloc, hence free. If it fails, the raw name is used.
    std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status),
                                                std::free);
    return name ? name.get() : type.name();
}

void ThrowEmptyRef(const std::type_info& type, bool wasSet) {
    throw NullError("a reference to " + TypeName(type) +
                    (wasSet ? " was used after its target was destroyed" : " was used before it was set"));
}

}  // namespace engine
