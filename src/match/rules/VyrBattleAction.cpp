/*
 * Fills the large records of a match, and prints, writes and reads results of any kind. On the
 * wire a result is one type byte, equal to its place in the variant, followed by its own fields;
 * reading uses that byte to pick a function from a table. The unit list is cleared, filled one
 * unit at a time and then written page by page, with Page telling which part goes out.
 */
#include "match/rules/VyrBattleAction.h"

namespace vyr {

// ---- Large records ----

void VyrBattleActionResultInitGame::Clear() {
    BattleType = vyr::BattleType::None;
    FinalSetScore = FinalScore = 0;
    PlayerArgs.clear();
    // The slots are reset in place, so the list keeps its length and a team's coach its position.
    for (VyrBattleCoachArg& coach : CoachArgs) coach = {};
}

VyrBattlePlayerArg& VyrBattleActionResultInitGame::AddPlayerArg() {
    // Without this test a third player would simply make the list grow.
    if (PlayerArgs.size() >= TeamCount) ThrowIndex(PlayerArgs.Count(), TeamCount);
    PlayerArgs.reserve(TeamCount);  // those before stay where they are
    return PlayerArgs.emplace_back();
}

// The units themselves stay as they were; AddUnitArg wipes each slot when it hands it out.
void VyrBattleActionResultInitUnit::Clear() { Page = TotalPage = UnitCount = 0; }

VyrBattleUnitArg& VyrBattleActionResultInitUnit::AddUnitArg() {
    // The room is the length of Units, which does not grow here, so references handed out earlier
    // stay good.
    if (static_cast<size_t>(UnitCount) >= Units.size())
        ThrowIndex(UnitCount, static_cast<long long>(Units.size()));
    VyrBattleUnitArg& unit = Units[static_cast<size_t>(UnitCount++)];
    unit = {};
    // The index of the last page, not the number of pages: 12 units give 11 / 12 = 0, and 13 give
    // 12 / 12 = 1.
    TotalPage = (UnitCount - 1) / PageUnitCount;
    return unit;
}

// With 30 units, page 0 has 12, page 2 has 30 - 24 = 6, and page 3 would have -6, which becomes 0.
// The product is taken in 64 bits because Page may come straight from the wire, where a large one
// would overflow 32.
int32_t VyrBattleActionResultInitUnit::GetPageUnitCount() const {
    int64_t left = UnitCount - static_cast<int64_t>(Page) * PageUnitCount;
    return static_cast<int32_t>(std::clamp<int64_t>(left, 0, PageUnitCount));
}

std::string VyrBattleActionResultInitUnit::ToString() const {
    return "Page:" + std::to_string(Page) + ", TotalPage:" + std::to_string(TotalPage) +
           ", UnitCount:" + std::to_string(UnitCount);
}

void VyrBattleActionResultInitUnit::Serialize(Bytes buffer, int32_t& index) const {
    WriteFields(buffer, index, Page, TotalPage, UnitCount);
    // A record that was read holds its own page alone, starting at place 0. Page 2 of 30 units has
    // 6 of them, so writing it again must not start at 24. With room for one page at most, the
    // start is 0 in any case.
    bool isOnePage = Units.size() <= PageUnitCount;  // it was sent itself
    size_t first = isOnePage ? 0 : static_cast<size_t>(Page) * PageUnitCount;
    for (int32_t i = 0; i < GetPageUnitCount(); i++)
        WriteFields(buffer, index, Units.at(first + static_cast<size_t>(i)));
}

void VyrBattleActionResultInitUnit::Deserialize(ConstBytes buffer, int32_t& index) {
    ReadFields(buffer, index, Page, TotalPage, UnitCount);
    // A negative UnitCount fails here too, as the product is at least 0. Equality passes, so that
    // no units at all still make a valid, empty page 0.
    bool hasPage = Page >= 0 && static_cast<int64_t>(Page) * PageUnitCount <= UnitCount;
    if (!hasPage) ThrowBadCount(UnitCount);
    size_t count = static_cast<size_t>(GetPageUnitCount());
    // A byte each, at least
    if (count > buffer.size() - static_cast<size_t>(index)) ThrowBadCount(UnitCount);
    Units = std::vector<VyrBattleUnitArg>(count);
    for (VyrBattleUnitArg& unit : Units) ReadFields(buffer, index, unit);
}

// ---- Any of them ----

namespace {

// The plain overloads below win over this template for their own types, which is how those records
// get their label in front.
template <class T>
std::string TextOf(const T& record) {
    if constexpr (HasFields<T>)
        return PairText::Of(record);
    else
        return record.ToString();
}

std::string TextOf(const VyrBattleActionResultServe& serve) {
    return "[SERVE : " + EnumName(serve.Result.Get()) + "] " + PairText::Of(serve);
}
std::string TextOf(const VyrBattleActionResultReceive& receive) {
    return "[Receive : " + EnumName(receive.Result.Get()) + "]" + PairText::Of(receive);
}
std::string TextOf(const VyrBattleActionResultToss& toss) { return "[Toss] " + PairText::Of(toss); }
std::string TextOf(const VyrBattleActionResultAttack& attack) {
    return "[Attack : " + EnumName(attack.Result.Get()) + "] " + PairText::Of(attack);
}

// An empty record of the kind that reads itself.
template <class Any, size_t Index>
IBattleActionResult::Owned ReadAs(ConstBytes buffer, int32_t& index) {
    using Held = std::variant_alternative_t<Index, Any>;
    // The variant holds only the address of a large record, so the record is made on the heap and
    // its owner is returned beside it. A small one is copied into the result and needs no owner.
    if constexpr (std::is_pointer_v<Held>) {
        auto record = std::make_shared<std::remove_const_t<std::remove_pointer_t<Held>>>();
        record->Deserialize(buffer, index);
        return {static_cast<Held>(record.get()), record};
    } else {
        Held record;
        record.Deserialize(buffer, index);
        return {record, nullptr};
    }
}

template <class Any, size_t... Kinds>
IBattleActionResult::Owned ReadKind(uint8_t type, ConstBytes buffer, int32_t& index,
                                    std::index_sequence<Kinds...>) {
    using Reader = IBattleActionResult::Owned (*)(ConstBytes, int32_t&);
    // Place 0 of the variant is the empty one and has no reader, hence the shift by one: type 1
    // uses readers[0], which reads InitGame. The type must have been checked before, as the table
    // is indexed without a test.
    static constexpr Reader readers[] = {&ReadAs<Any, Kinds + 1>...};
    return readers[type - 1](buffer, index);
}

}  // namespace

std::string IBattleActionResult::ToString() const {
    return std::visit(
        [](const auto& held) -> std::string {
            using Held = std::decay_t<decltype(held)>;
            if constexpr (std::is_same_v<Held, std::monostate>)
                return "None";
            else if constexpr (std::is_pointer_v<Held>)
                return TextOf(*held);
            else
                return TextOf(held);
        },
        _any);
}

void IBattleActionResult::Serialize(Bytes buffer, int32_t& index) const {
    *TakeBytes(buffer, index, 1) = static_cast<uint8_t>(Type());
    // An empty result has no fields to send, so writing one throws.
    std::visit(
        [&](const auto& held) {
            using Held = std::decay_t<decltype(held)>;
            if constexpr (std::is_same_v<Held, std::monostate>)
                ThrowNull("the action result");
            else if constexpr (std::is_pointer_v<Held>)
                held->Serialize(buffer, index);
            else
                held.Serialize(buffer, index);
        },
        _any);
}

IBattleActionResult::Owned IBattleActionResult::Read(ConstBytes buffer, int32_t& index) {
    constexpr size_t kinds = std::variant_size_v<Any>;
    // A kind added to the enum but not to the variant, or the other way round, stops the build
    // here. Only the number is compared; the same order in both is up to whoever adds one.
    static_assert(kinds == static_cast<size_t>(ActionResultType::UnitFan) + 1);
    uint8_t type = *TakeBytes(buffer, index, 1);
    // Keeps the index into the readers within the table: 0 would give -1, and 31 or more would lie
    // past its end.
    if (type == 0 || type >= kinds) {
        throw ArgumentError("MakeBattleAction Type Error : " + EnumName(static_cast<ActionResultType>(type)));
    }
    return ReadKind<Any>(type, buffer, index, std::make_index_sequence<kinds - 1>());
}

}  // namespace vyr
