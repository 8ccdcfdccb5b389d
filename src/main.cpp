#include <algorithm>
#include <cstdio>
#include <string>
#include <vector>

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/records/Records.h"
#include "data/tables/GlobalInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/Program.h"
#include "engine/TextTable.h"
#include "engine/widgets/LayoutScene.h"
#include "engine/widgets/WidgetScene.h"
#include "match/play/LeagueMatch.h"
#include "match/rules/Simulation.h"
#include "tools/IconScene.h"
#include "tools/InfoChecker.h"
#include "tools/KitScene.h"

static void LoadTables() {
    vyr::InitRecords();
    vyr::LanguageManager::Init(vyr::LanguageManager::LanguageCode::Eng);
    vyr::InfoManager::Init(vyr::InfoManager::InitType::Normal);
    vyr::LanguageManager::UpdateExternalLanguage();
}

static std::string DefineScenes() {
    LoadTables();
    engine::Engine::Get<engine::TextTable>().Source = [](std::string_view key) {
        return vyr::LanguageManager::TryParseGetText(std::string(key));
    };
    engine::DefineWidgetScene();
    engine::DefineLayoutScene();
    vyr::DefineKitScene();
    vyr::DefineIconScene();
    vyr::LeagueMatch::DefineScenes();
    return "match";
}

static const std::string help =
    std::string(engine::ProgramOptions::Help()) +
    "  --match                play one match of the league, print its result and end\n"
    "  --simulate N [--seed S]  play N matches of the league in the terminal\n"
    "  --check                tell what is wrong with the tables in assets\n";

// --simulate N [--seed S]
static int Simulate(const std::vector<std::string>& arguments) {
    bool hasSeed = arguments.size() == 4 && arguments[2] == "--seed";
    if (arguments.size() != 2 && !hasSeed)
        throw engine::ArgumentError("--simulate needs a number, and --seed another one");
    std::optional<int32_t> count = engine::TryParseInteger<int32_t>(arguments[1]);
    std::optional<int32_t> seed = engine::TryParseInteger<int32_t>(hasSeed ? arguments[3] : "1");
    if (!count || !seed) throw engine::ArgumentError("--simulate and --seed need whole numbers");

    LoadTables();
    vyr::SimulateMatches(*count, *seed, [](const std::string& line) { std::puts(line.c_str()); });
    return 0;
}

// --check
static int CheckTables() {
    vyr::InitRecords();
    vyr::InfoManager::Init(vyr::InfoManager::InitType::Normal);
    vyr::InfoChecker checker(vyr::InfoManager::GlobalInfo().LocalResourcePath);
    checker.XmlCheck();
    checker.InfoCheck();
    return engine::Log::Count(engine::LogLevel::Warning) + engine::Log::Count(engine::LogLevel::Error) == 0
               ? 0
               : 1;
}

int main(int count, char** values) {
    std::vector<std::string> arguments(values + 1, values + count);
    if (std::ranges::count(arguments, "--help")) {
        std::fputs(help.c_str(), stdout);
        return 0;
    }
    try {
        if (!arguments.empty() && arguments[0] == "--simulate") return Simulate(arguments);
        if (!arguments.empty() && arguments[0] == "--check") return CheckTables();
        bool isMatch = std::erase(arguments, "--match") > 0;
        auto options = engine::ProgramOptions::Parse(arguments);
        if (isMatch) options.Scene = "one match";
        return engine::RunProgram(options, "Volleyball clubs", DefineScenes);
    } catch (const engine::ArgumentError& error) {
        std::fprintf(stderr, "%s\n%s", error.what(), help.c_str());
        return 2;
    } catch (const engine::Error& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
