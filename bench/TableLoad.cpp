// How long the league takes to load, and tables of full size made of its rows; next to pugixml, which only
// parses the same bytes.
#include <benchmark/benchmark.h>

#include <malloc.h>

#include <chrono>
#include <filesystem>
#include <pugixml.hpp>
#include <sstream>

#include "core/common/Files.h"
#include "data/load/InfoManager.h"
#include "data/load/LoadSteps.h"
#include "data/records/Records.h"

namespace vyr {
namespace {

// The least number of rows, as FullSize repeats whole rounds of the small document.
constexpr int RowCount = 50000;
// The process id keeps two runs at the same time apart, since Load removes the whole folder when
// it is done.
const std::filesystem::path Folder =
    std::filesystem::temp_directory_path() / ("vyr-tables-" + std::to_string(getpid()));

// The path is relative: started from another directory, the program finds no documents, HasRows is
// false and no table is registered.
std::string SmallDocument(const LoadStep& step) { return "assets/Common/Xml/data_" + step.File + ".xml"; }

// FullSize counts on this check: without a row its counter would stand still and the loop would
// not end. A document that can't be read gives an empty root here, and so false.
bool HasRows(const LoadStep& step) {
    pugi::xml_document small;
    small.load_file(SmallDocument(step).c_str());
    return small.document_element().child(step.Element.c_str());
}

// Repeats the rows of a small document under new ids until it has full size.
std::string FullSize(const LoadStep& step) {
    pugi::xml_document small;
    small.load_file(SmallDocument(step).c_str());
    std::ostringstream out;
    out << "<Category>";
    // Only whole rounds are copied: 300 rows need 167 of them and give 50,100.
    for (int id = 1; id <= RowCount;) {
        for (pugi::xml_node row : small.document_element().children(step.Element.c_str())) {
            // Changes the copy in memory, not the file. The number is used up even by a row that
            // has no ClassId, so the loop still ends.
            row.attribute("ClassId").set_value(id++);
            row.print(out, "", pugi::format_raw);
        }
    }
    out << "</Category>";
    return out.str();
}

double Seconds(auto action) {
    auto start = std::chrono::steady_clock::now();
    action();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

void Load(benchmark::State& state, const LoadStep& step) {
    std::string bytes = FullSize(step);
    // Lies under Common/Xml of the folder that becomes StreamingAssetsPath below, so that the step
    // reads these bytes and not the small document.
    WriteFile(Folder / "Common/Xml" / ("data_" + step.File + ".xml"), BytesOf(bytes));
    InfoEnvironment environment;
    environment.StreamingAssetsPath = Folder;
    InfoManager::SetEnvironment(environment);
    InfoManager::SetSource(UseResourceType::Client);

    double parsing = 0, loading = 0;
    for (auto _ : state) {
        malloc_trim(0);  // both begin with fresh memory, as they do when the game starts
        parsing += Seconds([&] {
            pugi::xml_document document;
            // The buffer is copied, so the same bytes serve the next round. The document is also
            // destroyed within the measured time.
            document.load_buffer(bytes.data(), bytes.size());
        });
        malloc_trim(0);
        double seconds = Seconds([&] { InfoManager::Run(step); });
        loading += seconds;
        // Only the step's own time counts for the benchmark, which is why it is registered with
        // UseManualTime. Parsing shows up in the ratio alone.
        state.SetIterationTime(seconds);
        InfoManager::DropReplaced();
    }
    state.counters["MB"] = static_cast<double>(bytes.size()) / 1e6;
    // A ratio of the sums over all rounds: 0.3 s of loading and 0.1 s of parsing give 3.
    state.counters["TimesParsing"] = loading / parsing;
    InfoManager::Clear();
    std::filesystem::remove_all(Folder);
}

// Sets no environment of its own, and is registered before the single tables, which turn
// InfoManager to a folder that they remove afterwards.
void LoadLeague(benchmark::State& state) {
    InitRecords();
    for (auto _ : state) {
        InfoManager::Init(InfoManager::InitType::Normal);
        InfoManager::DropReplaced();
    }
    InfoManager::Clear();
}
BENCHMARK(LoadLeague)->Unit(benchmark::kMillisecond);

// Runs before main, as the benchmarks must be known by then. Each one keeps a reference to its
// step, so the steps have to live until the last benchmark has run.
[[maybe_unused]] const int registered = [] {
    for (const LoadStep& step : LoadSteps()) {
        bool isTable = !step.Element.empty() && step.Source == TableSource::Common && !step.IsOptional;
        if (!isTable || !HasRows(step)) continue;
        benchmark::RegisterBenchmark(step.File.c_str(),
                                     [&step](benchmark::State& state) { Load(state, step); })
            ->UseManualTime()
            ->Unit(benchmark::kMillisecond);
    }
    return 0;
}();

}  // namespace
}  // namespace vyr
