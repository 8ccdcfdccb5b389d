// How long the records of a login take to write and read, beside Protocol Buffers (when it is installed)
// on the same contents, and arrays of numbers beside memcpy of the same bytes. It runs in the top folder.
#include "core/common/SerializeData.h"

#include <benchmark/benchmark.h>

#include "../tests/tables/LoadTables.h"
#include "data/records/UnitInstance.h"
#include "data/tables/UnitInfo.h"

#ifdef HAS_PROTOBUF
#include "SerializeData.pb.h"
#endif

using namespace vyr;

namespace {

constexpr int32_t PageSize = 25;  // about 4 KB
using Page = std::vector<UnitInstance>;

// Fills each unit with maps and large numbers, so that a page is more than default values. The
// same input always gives the same page, which both formats then write.
Page MakePage() {
    // Must come before UnitInfos() is asked for its keys. Being static, the tables are loaded on
    // the first call only.
    static LoadTables tables(
        {"constant", "unit", "skill", "skillgoodtarget", "unitskill", "school", "exptable", "levelstat"});
    Page page(PageSize);
    std::vector<int32_t> classIds = InfoManager::UnitInfos().Keys();
    for (int32_t i = 0; i < PageSize; i++) {
        UnitInstance& unit = page[static_cast<size_t>(i)];
        // These ids do not fit in 32 bits. Classes repeat when there are fewer of them than units
        // on the page.
        unit.Set(900'000'000'000ull + static_cast<uint64_t>(i),
                 classIds[static_cast<size_t>(i) % classIds.size()]);
        unit.SetRank(5);
        unit.SetTier(3);
        unit.SetTotalExp(1'234 + i * 100);
        for (int32_t skill = 0; skill < 6; skill++) {
            // Ten keys are set aside for each unit, so no two units share a skill: unit 3 with
            // skill 5 gets 20,035 at level 6. Only the first three skills get a rank opened, 0 to
            // 2.
            unit.SetSkillLevel(20'000 + i * 10 + skill, static_cast<uint8_t>(skill + 1));
            if (skill < 3) unit.SkillRankOpens.Set(20'000 + i * 10 + skill, static_cast<uint8_t>(skill));
        }
        unit.SetCharmLevel(300 + i, 2);
        for (uint8_t stat = 1; stat <= 4; stat++)
            unit.SetFanStatLevel(stat, static_cast<uint16_t>(stat * 10));
        unit.Piece = 35;
        unit.SetBorned(true);
        unit.WildSkill = 40'000 + i;
        unit.FanTotal = 5'000'000;
    }
    return page;
}

// Writes the count and then the units one after another; ReadPage must read in the same order.
// Every call moves index on, and since it starts at 0, the result is the number of bytes written.
// The buffer must be large enough for the page.
int32_t Write(const Page& page, Bytes buffer) {
    int32_t index = 0;
    SerializeData::Serialize(buffer, index, PageSize);
    for (const UnitInstance& unit : page) unit.Serialize(buffer, index);
    return index;
}

void WritePage(benchmark::State& state) {
    Page page = MakePage();
    // 65,536 bytes, far above the 4 KB or so of a page, and made once so that its allocation is
    // not timed.
    std::vector<uint8_t> buffer(1 << 16);
    for (auto _ : state) {
        Write(page, buffer);
        benchmark::DoNotOptimize(buffer.data());
    }
    // Writes once more, after the timing, to learn the bytes in a page.
    state.SetBytesProcessed(state.iterations() * Write(page, buffer));
}
BENCHMARK(WritePage);

// Times what a reader has to do in full: every unit is allocated anew, and the vector of pointers
// grows as it is filled.
void ReadPage(benchmark::State& state) {
    std::vector<uint8_t> buffer(1 << 16);
    int32_t size = Write(MakePage(), buffer);
    for (auto _ : state) {
        // Index goes back to 0 for every pass, as the same bytes are read again. Deserialize sets
        // count.
        int32_t index = 0, count;
        SerializeData::Deserialize(buffer, index, count);
        std::vector<std::shared_ptr<UnitInstance>> page;
        for (int32_t i = 0; i < count; i++) {
            page.push_back(std::make_shared<UnitInstance>());
            page.back()->Deserialize(buffer, index);
        }
        benchmark::DoNotOptimize(page.data());
    }
    state.SetBytesProcessed(state.iterations() * size);
}
BENCHMARK(ReadPage);

#ifdef HAS_PROTOBUF
// Copies the units of MakePage field by field, so both formats carry the same values. A field
// added here or there must be added on the other side too, or the times no longer compare.
bench::Page MakeProtobufPage() {
    bench::Page page;
    for (const UnitInstance& unit : MakePage()) {
        bench::Unit& copy = *page.add_units();
        copy.set_id(unit.Id());
        copy.set_class_id(unit.ClassId());
        copy.set_total_exp(unit.TotalExp);
        copy.set_rank(unit.Rank());
        copy.set_tier(unit.Tier());
        copy.set_equips(unit.Equips);
        copy.set_best_rank(unit.BestRank);
        // Protobuf hands out its maps through mutable_ calls; the index operator adds the key when
        // it is new.
        for (auto [key, value] : unit.SkillRankOpens) (*copy.mutable_skill_rank_opens())[key] = value;
        for (auto [key, value] : unit.SkillLevels) (*copy.mutable_skill_levels())[key] = value;
        for (auto [key, value] : unit.CharmLevels) (*copy.mutable_charm_levels())[key] = value;
        for (auto [key, value] : unit.FanStatLevels) (*copy.mutable_fan_stat_levels())[key] = value;
        copy.set_health_daily(unit.HealthDaily);
        copy.set_health_tournament(unit.HealthTournament);
        copy.set_piece(unit.Piece);
        copy.set_piece_buy_count(unit.PieceBuyCount());
        copy.set_is_borned(unit.IsBorned());
        copy.set_wild_skill(unit.WildSkill);
        copy.set_charm(unit.Charm);
        copy.set_fan_coin(unit.FanCoin);
        copy.set_fan_total(unit.FanTotal);
        copy.set_is_locked(unit.IsLocked);
        copy.set_is_favorite(unit.IsFavorite);
        copy.set_my_room_health(unit.MyRoomHealth());
        copy.set_model_id(unit.ModelId);
    }
    return page;
}

void WritePageProtobuf(benchmark::State& state) {
    bench::Page page = MakeProtobufPage();
    std::vector<uint8_t> buffer(1 << 16);
    for (auto _ : state) {
        page.SerializeToArray(buffer.data(), static_cast<int>(buffer.size()));
        benchmark::DoNotOptimize(buffer.data());
    }
    // Counts bytes in protobuf's own encoding, which need not be as long as the other format's.
    // Compare the time per page rather than the bytes per second.
    state.SetBytesProcessed(state.iterations() * static_cast<int64_t>(page.ByteSizeLong()));
}
BENCHMARK(WritePageProtobuf);

void ReadPageProtobuf(benchmark::State& state) {
    std::string bytes = MakeProtobufPage().SerializeAsString();
    for (auto _ : state) {
        // A new page every time, so that its allocations count, as those of the units do in
        // ReadPage.
        bench::Page page;
        page.ParseFromString(bytes);
        benchmark::DoNotOptimize(&page);
    }
    state.SetBytesProcessed(state.iterations() * static_cast<int64_t>(bytes.size()));
}
BENCHMARK(ReadPageProtobuf);
#endif

// ---- arrays of numbers: into a buffer, and into an array that is made anew ----

template <class T>
Array<T> MakeNumbers(int64_t count) {
    Array<T> numbers(static_cast<size_t>(count));
    // The product is made in 64 bits and then cut down to T. For int32_t the largest, 99,999 *
    // 7,919 = 791,892,081, still fits; uint8_t keeps the low byte, so 1 gives 239 and 2 gives 222.
    for (int64_t i = 0; i < count; i++) numbers[i] = static_cast<T>(i * 7919);
    return numbers;
}

template <class T>
void WriteNumbers(benchmark::State& state) {
    Array<T> numbers = MakeNumbers<T>(state.range(0));
    // Four bytes more than the numbers take: 1000 of int32_t need 4,004.
    std::vector<uint8_t> buffer(numbers.size() * sizeof(T) + 4);
    for (auto _ : state) {
        int32_t index = 0;
        SerializeData::Serialize(buffer, index, numbers);
        benchmark::DoNotOptimize(buffer.data());
        // Makes the compiler treat the buffer as read by others, so it cannot drop writes that the
        // next pass would repeat.
        benchmark::ClobberMemory();
    }
}

template <class T>
void WriteNumbersMemcpy(benchmark::State& state) {
    Array<T> numbers = MakeNumbers<T>(state.range(0));
    std::vector<uint8_t> buffer(numbers.size() * sizeof(T) + 4);
    for (auto _ : state) {
        // Leaves the first four bytes alone, in a buffer of the same size as in WriteNumbers.
        std::memcpy(buffer.data() + 4, numbers.data(), numbers.size() * sizeof(T));
        benchmark::DoNotOptimize(buffer.data());
        benchmark::ClobberMemory();
    }
}

template <class T>
void ReadNumbers(benchmark::State& state) {
    std::vector<uint8_t> buffer(static_cast<size_t>(state.range(0)) * sizeof(T) + 4);
    int32_t size = 0;
    // Fills the buffer once, before the timing starts.
    SerializeData::Serialize(buffer, size, MakeNumbers<T>(state.range(0)));
    for (auto _ : state) {
        int32_t index = 0;
        // Declared inside the loop, so each pass pays for making and freeing the array.
        Array<T> numbers;
        SerializeData::Deserialize(buffer, index, numbers);
        benchmark::DoNotOptimize(numbers.data());
        benchmark::ClobberMemory();
    }
}

template <class T>
void ReadNumbersMemcpy(benchmark::State& state) {
    size_t size = static_cast<size_t>(state.range(0)) * sizeof(T);
    std::vector<uint8_t> buffer(size + 4, 7);
    for (auto _ : state) {
        // Plain new leaves the bytes unset. std::make_unique would zero them first and add a
        // second pass over the memory to the time.
        std::unique_ptr<uint8_t[]> numbers(new uint8_t[size]);
        std::memcpy(numbers.get(), buffer.data() + 4, size);
        benchmark::DoNotOptimize(numbers.get());
        benchmark::ClobberMemory();
    }
}

// Four benchmarks at two counts give eight runs for each type. The count is of numbers and not of
// bytes: 100,000 is 800,000 bytes for uint64_t but 100,000 for uint8_t.
#define NUMBERS(T)                                             \
    BENCHMARK(WriteNumbers<T>)->Arg(1000)->Arg(100'000);       \
    BENCHMARK(WriteNumbersMemcpy<T>)->Arg(1000)->Arg(100'000); \
    BENCHMARK(ReadNumbers<T>)->Arg(1000)->Arg(100'000);        \
    BENCHMARK(ReadNumbersMemcpy<T>)->Arg(1000)->Arg(100'000);
NUMBERS(int32_t)
NUMBERS(uint64_t)
NUMBERS(uint8_t)

}  // namespace
