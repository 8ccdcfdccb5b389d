// Tables for a test, out of the small frozen set in this folder:
//
//   LoadTables tables({"unit", "skill"});
//
// They are named as their documents are, loaded in the order of the full load, and linked. They go with the
// object. A second list gives documents that stand in the test itself:
//
//   LoadTables tables({"unit"}, {{"relation", "<Relation ClassId='1'/>"}});
#pragma once
#include <map>
#include <set>

#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "data/load/LoadSteps.h"
#include "data/tables/StageInfo.h"

namespace vyr {

class LoadTables {
  public:
    LoadTables(std::initializer_list<std::string_view> names,
               const std::map<std::string, std::string>& documents = {}) {
        Log::SetQuiet(true);
        InfoManager::Clear();
        InfoEnvironment environment;
        environment.BuiltInPath = "tests/tables/BuiltIn";
        environment.StreamingAssetsPath = "tests/tables";
        InfoManager::SetEnvironment(environment);
        InfoManager::SetSource(UseResourceType::Client);
        // Without the records, which work it out, all stages have power 0.
        StageInfo::SetPowerCalculator([](const StageInfo::UnitData&) { return StageInfo::Power{}; });

        std::set<std::string_view> wanted(names), found;
        for (const auto& [name, rows] : documents) wanted.insert(name);
        std::set<std::string> loaded;
        for (const LoadStep& step : LoadSteps()) {
            bool isWanted = step.Tables.empty() ? wanted.contains(step.File) : AreAllIn(loaded, step.Tables);
            if (!isWanted) continue;
            auto document = documents.find(step.File);
            if (document == documents.end() || step.File.empty())
                InfoManager::Run(step);
            else
                step.Run(step, XCategory(XDocument::Parse("<Category>" + document->second + "</Category>")));
            found.insert(step.File);
            loaded.insert(step.Name + "()");
        }
        for (std::string_view name : wanted) {
            if (!found.contains(name)) throw ArgumentError("there is no table " + std::string(name));
        }
    }
    ~LoadTables() { InfoManager::Clear(); }
    LoadTables(const LoadTables&) = delete;

  private:
    // Links name their tables as calls: "StageInfos(), ActInfos()".
    static bool AreAllIn(const std::set<std::string>& loaded, std::string_view calls) {
        while (!calls.empty()) {
            size_t end = calls.find(", ");
            if (!loaded.contains(std::string(calls.substr(0, end)))) return false;
            calls = end == std::string_view::npos ? std::string_view() : calls.substr(end + 2);
        }
        return true;
    }
};

}  // namespace vyr
