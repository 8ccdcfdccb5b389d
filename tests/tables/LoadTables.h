// Tables for a test, out of the small frozen set in this folder:
//
//   LoadTables tables({"unit", "skill"});
//
// They are named as their documents are, loaded in the order of the full load, and linked. They go with the object.
#pragma once
#include <set>

#include "data/tables/InfoManager.h"
#include "data/tables/LoadSteps.h"

namespace vyr {

class LoadTables {
  public:
    LoadTables(std::initializer_list<std::string_view> names) {
        InfoManager::Clear();
        InfoEnvironment environment;
        environment.BuiltInPath = "tests/tables/BuiltIn";
        environment.StreamingAssetsPath = "tests/tables";
        InfoManager::SetEnvironment(environment);
        InfoManager::SetSource(UseResourceType::Client);

        std::set<std::string_view> wanted(names), found;
        std::set<std::string> loaded;
        for (const LoadStep& step : LoadSteps()) {
            bool isWanted = step.Tables.empty() ? wanted.contains(step.File) : AreAllIn(loaded, step.Tables);
            if (!isWanted || !step.Run) continue;
            InfoManager::Run(step);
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
