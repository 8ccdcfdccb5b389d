// How long the records of a login take to write and read, beside Protocol Buffers (when it is installed)
// on the same contents, and arrays of numbers beside memcpy of the same bytes.
#include "core/common/SerializeData.h"

#include <benchmark/benchmark.h>

#ifdef HAS_PROTOBUF
#include "SerializeData.pb.h"
#endif

using namespace vyr;

namespace {

struct Unit : SerializeData {
    uint64_t Id = 0;
    int32_t ClassId = 0, TotalExp = 0;
    uint8_t Rank = 0, Tier = 0, Equips = 0, BestRank = 0;
    Dict<int32_t, uint8_t> SkillRankOpens{Present}, SkillLevels{Present}, CharmLevels{Present};
    Dict<uint8_t, uint16_t> FanStatLevels{Present};
    uint8_t HealthDaily = 0, HealthTournament = 0;
    int32_t Piece = 0, PieceBuyCount = 0;
    bool IsBorned = false;
    int32_t WildSkill = 0, Charm = 0, FanCoin = 0;
    uint64_t FanTotal = 0;
    bool IsLocked = false, IsFavorite = false;
    uint8_t MyRoomHealth = 0;
    int32_t ModelId = 0;

    FIELDS(Id, ClassId, TotalExp, Rank, Tier, Equips, BestRank, SkillRankOpens, SkillLevels, CharmLevels, FanStatLevels,
           HealthDaily, HealthTournament, Piece, PieceBuyCount, IsBorned, WildSkill, Charm, FanCoin, FanTotal, IsLocked,
           IsFavorite, MyRoomHealth, ModelId)
};

std::shared_ptr<Unit> MakeUnit(int32_t i) {
    auto unit = std::make_shared<Unit>();
    unit->Id = 900'000'000'000ull + static_cast<uint64_t>(i);
    unit->ClassId = 10'000 + i;
    unit->TotalExp = 123'456 + i * 100;
    unit->Rank = unit->BestRank = 5;
    unit->Tier = 3;
    for (int32_t skill = 0; skill < 6; skill++) {
        unit->SkillLevels.Set(20'000 + i * 10 + skill, static_cast<uint8_t>(skill + 1));
        if (skill < 3) unit->SkillRankOpens.Set(20'000 + i * 10 + skill, static_cast<uint8_t>(skill));
    }
    unit->CharmLevels.Set(300 + i, 2);
    for (uint8_t stat = 1; stat <= 4; stat++) unit->FanStatLevels.Set(stat, static_cast<uint16_t>(stat * 10));
    unit->HealthDaily = unit->HealthTournament = unit->MyRoomHealth = 100;
    unit->Piece = 35;
    unit->IsBorned = true;
    unit->WildSkill = 40'000 + i;
    unit->FanTotal = 5'000'000;
    return unit;
}

constexpr int32_t PageSize = 25;  // about 4 KB
using Page = List<std::shared_ptr<Unit>>;

Page MakePage() {
    Page page;
    for (int32_t i = 0; i < PageSize; i++) page.push_back(MakeUnit(i));
    return page;
}

void WritePage(benchmark::State& state) {
    Page page = MakePage();
    std::vector<uint8_t> buffer(1 << 16);
    int32_t index = 0;
    for (auto _ : state) {
        index = 0;
        SerializeData::Serialize(buffer, index, page);
        benchmark::DoNotOptimize(buffer.data());
    }
    state.SetBytesProcessed(state.iterations() * index);
}
BENCHMARK(WritePage);

void ReadPage(benchmark::State& state) {
    std::vector<uint8_t> buffer(1 << 16);
    int32_t size = 0;
    SerializeData::Serialize(buffer, size, MakePage());
    for (auto _ : state) {
        int32_t index = 0;
        Page page;
        SerializeData::Deserialize(buffer, index, page);
        benchmark::DoNotOptimize(page.data());
    }
    state.SetBytesProcessed(state.iterations() * size);
}
BENCHMARK(ReadPage);

#ifdef HAS_PROTOBUF
bench::Page MakeProtobufPage() {
    bench::Page page;
    for (const auto& unit : MakePage()) {
        bench::Unit& copy = *page.add_units();
        copy.set_id(unit->Id);
        copy.set_class_id(unit->ClassId);
        copy.set_total_exp(unit->TotalExp);
        copy.set_rank(unit->Rank);
        copy.set_tier(unit->Tier);
        copy.set_equips(unit->Equips);
        copy.set_best_rank(unit->BestRank);
        for (auto [key, value] : unit->SkillRankOpens) (*copy.mutable_skill_rank_opens())[key] = value;
        for (auto [key, value] : unit->SkillLevels) (*copy.mutable_skill_levels())[key] = value;
        for (auto [key, value] : unit->CharmLevels) (*copy.mutable_charm_levels())[key] = value;
        for (auto [key, value] : unit->FanStatLevels) (*copy.mutable_fan_stat_levels())[key] = value;
        copy.set_health_daily(unit->HealthDaily);
        copy.set_health_tournament(unit->HealthTournament);
        copy.set_piece(unit->Piece);
        copy.set_piece_buy_count(unit->PieceBuyCount);
        copy.set_is_borned(unit->IsBorned);
        copy.set_wild_skill(unit->WildSkill);
        copy.set_charm(unit->Charm);
        copy.set_fan_coin(unit->FanCoin);
        copy.set_fan_total(unit->FanTotal);
        copy.set_is_locked(unit->IsLocked);
        copy.set_is_favorite(unit->IsFavorite);
        copy.set_my_room_health(unit->MyRoomHealth);
        copy.set_model_id(unit->ModelId);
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
    state.SetBytesProcessed(state.iterations() * static_cast<int64_t>(page.ByteSizeLong()));
}
BENCHMARK(WritePageProtobuf);

void ReadPageProtobuf(benchmark::State& state) {
    std::string bytes = MakeProtobufPage().SerializeAsString();
    for (auto _ : state) {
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
    for (int64_t i = 0; i < count; i++) numbers[i] = static_cast<T>(i * 7919);
    return numbers;
}

template <class T>
void WriteNumbers(benchmark::State& state) {
    Array<T> numbers = MakeNumbers<T>(state.range(0));
    std::vector<uint8_t> buffer(numbers.size() * sizeof(T) + 4);
    for (auto _ : state) {
        int32_t index = 0;
        SerializeData::Serialize(buffer, index, numbers);
        benchmark::DoNotOptimize(buffer.data());
        benchmark::ClobberMemory();
    }
}

template <class T>
void WriteNumbersMemcpy(benchmark::State& state) {
    Array<T> numbers = MakeNumbers<T>(state.range(0));
    std::vector<uint8_t> buffer(numbers.size() * sizeof(T) + 4);
    for (auto _ : state) {
        std::memcpy(buffer.data() + 4, numbers.data(), numbers.size() * sizeof(T));
        benchmark::DoNotOptimize(buffer.data());
        benchmark::ClobberMemory();
    }
}

template <class T>
void ReadNumbers(benchmark::State& state) {
    std::vector<uint8_t> buffer(static_cast<size_t>(state.range(0)) * sizeof(T) + 4);
    int32_t size = 0;
    SerializeData::Serialize(buffer, size, MakeNumbers<T>(state.range(0)));
    for (auto _ : state) {
        int32_t index = 0;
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
        std::unique_ptr<uint8_t[]> numbers(new uint8_t[size]);
        std::memcpy(numbers.get(), buffer.data() + 4, size);
        benchmark::DoNotOptimize(numbers.get());
        benchmark::ClobberMemory();
    }
}

#define NUMBERS(T)                                             \
    BENCHMARK(WriteNumbers<T>)->Arg(1000)->Arg(100'000);       \
    BENCHMARK(WriteNumbersMemcpy<T>)->Arg(1000)->Arg(100'000); \
    BENCHMARK(ReadNumbers<T>)->Arg(1000)->Arg(100'000);        \
    BENCHMARK(ReadNumbersMemcpy<T>)->Arg(1000)->Arg(100'000);
NUMBERS(int32_t)
NUMBERS(uint64_t)
NUMBERS(uint8_t)

}  // namespace
